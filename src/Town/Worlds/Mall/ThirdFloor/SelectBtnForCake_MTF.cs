/*
 * Looks up the cake machine above its node once, in Init, and starts a bake there with each tap.
 */
namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>The button of a <see cref="CakeMachiene_MTF"/> that bakes.</summary>
public sealed class SelectBtnForCake_MTF : IOTapTarget
{
    [Own] CakeMachiene_MTF? machiene;

    public override void Init()
    {
        base.Init();
        machiene = Node.GetAbove<CakeMachiene_MTF>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        // A tap during a bake adds another; with no machine above, nothing bakes.
        machiene?.Selected();
        return base.OnTap(point, pointerId);
    }
}
