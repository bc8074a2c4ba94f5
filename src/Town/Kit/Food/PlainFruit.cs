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
