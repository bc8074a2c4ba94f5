namespace Wuvi.Kit.Toys;

/// <summary>Holds a robot for all to see.</summary>
public sealed class IORobot_Stand : IOBasket
{
    /// <summary>Shows whether it is empty, "anim0", or not, "anim1"; left out, its own.</summary>
    [Own] public Animator? anim;

    /// <summary>How many it holds.</summary>
    public int numberOfChild = 1;

    public override void Init()
    {
        base.Init();
        anim ??= Get<Animator>();
    }

    public override bool Accepts(IObject thing) => Child.Count < numberOfChild && base.Accepts(thing);

    public override void OnChildAttached(IEntity child) => anim?.Play("anim1");

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        anim?.Play("anim0");
    }
}
