using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// The new bone. It stays on its panel, and over a break it melts into the old one. (A skeleton is made of the other Bone, in
/// Engine/Figures.)
/// </summary>
public sealed class Bone : IOSimple
{
    const float KeptPerTick = 0.97f, Gone = 0.1f, SecondsToHeal = 0.5f;

    /// <summary>Where it can be carried.</summary>
    [Own] public Collider? scrollingarea;

    /// <summary>Where it lies at first; left out, where it was drawn.</summary>
    [Own] public Node? boneposition;

    TimedTask? healing;

    public override void Init()
    {
        base.Init();
        id = ID.BONE;
        onReleaseFilter.AddInteractors(ID.BROKEN_BONES);
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (scrollingarea is { } area) position = area.Bounds.Nearest(position);
        return base.OnPositionUpdate(position);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) =>
        healing is { IsRunning: true } ? null : base.OnPointerDown(point, pointerId);

    public override bool GoesTo(IEntity holder) => false;

    public override bool ActsOn(IEntity target) => target is Brokenbones;

    protected override void ActOn(IEntity target) => healing = Run(Healing());

    /// <summary>Back to where it lies at first, at its full size.</summary>
    public void Positioning()
    {
        healing?.Stop();
        LocalScale = Vector2.One;
        Node.Visible = true;
        if (boneposition != null) Get<LoosePart>()!.Home = Node.Parent!.ToLocal(boneposition.Position).SetZ(LocalPosition.Z);
        Get<LoosePart>()!.GoHome();
    }

    Steps Healing()
    {
        PlaySound("pipe click");
        for (; LocalScale.X > Gone; LocalScale *= KeptPerTick) yield return Wait.Frame;
        Node.Visible = false;
        yield return Wait.Seconds(SecondsToHeal);
        Node.GetAbove<Bones_minigame>()?.Healedhandleg();
    }
}
