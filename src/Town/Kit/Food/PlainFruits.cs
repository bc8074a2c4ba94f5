namespace Wuvi.Kit.Food;

/// <summary>A fruit that stands for itself: whoever wants one asks for its kind. Nobody else takes it, and let go it falls.</summary>
public abstract class PlainFruit(int kind) : IOEatable
{
    public override void Init()
    {
        id = kind;
        onReleaseFilter.AddInteractors(ID.WALL);
    }
}

/// <summary>A fruit known by its kind.</summary>
public sealed class Apple() : PlainFruit(ID.APPLE);

/// <summary>A fruit known by its kind.</summary>
public sealed class Banana() : PlainFruit(ID.BANANA);

/// <summary>A fruit known by its kind. It is offered to apples.</summary>
public sealed class PineApple() : PlainFruit(ID.PINEAPPLE)
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.APPLE);
    }
}
