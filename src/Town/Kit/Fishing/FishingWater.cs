namespace Wuvi.Kit.Fishing;

/// <summary>
/// The water behind all that swims. A press anywhere in it brings the hook there, and a hook let go in it comes up empty.
/// </summary>
public sealed class FishingWater : IOTapTarget
{
    /// <summary>The hook that comes to a press in the water.</summary>
    [Own] public Hook_MiniGame hook = null!;

    public override void Init()
    {
        base.Init();
        id = ID.GROUND;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => hook.OnPointerDown(point, pointerId);

    public override bool Suits(IObject thing) => thing is Hook_MiniGame;

    public override bool Accepts(IObject thing) => true;
}
