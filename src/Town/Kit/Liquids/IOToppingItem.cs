using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Liquids;

/// <summary>A topping to choose. With a <see cref="LoosePart"/> it can also be carried to whatever that names.</summary>
public class IOToppingItem : IObject
{
    /// <summary>What comes into the glass.</summary>
    public Template toppingItem = null!;

    [Own] IOToppingMachine? _toppingMachine;

    public override void Init()
    {
        isStatic = AsLoosePart == null;
        _toppingMachine = Node.GetAbove<IOToppingMachine>();
        Log.Info($"{_toppingMachine?.Name}");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2);
        return Add();
    }

    public override bool ActsOn(IEntity target) => true;

    /// <summary>The machine puts in one like it, and this one goes home.</summary>
    protected override void ActOn(IEntity target)
    {
        Get<LoosePart>()?.GoHome();
        Add();
    }

    bool Add()
    {
        _toppingMachine?.Run(_toppingMachine.AddTopping(toppingItem));
        return _toppingMachine != null;
    }
}
