using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Snow;

/// <summary>
/// A board for the snow, for one rider. It can be put onto the starting gate and into the rack; anywhere else it stays on the ground.
/// In a race it is saved as if it were still at the start, with its rider.
/// </summary>
public sealed class SkateBoard_SSA : IOSkateBoard, IComesHome
{
    /// <summary>How it looks in a child's hand, and how otherwise.</summary>
    [Own] public Node? holdingState, releaseState;

    /// <summary>Where it runs from, in the race that it takes part in.</summary>
    public Vector3? Start { get; set; }

    public bool isChild => Rider != null;

    Vector3 IComesHome.WayHome => Start is { } place ? place - Position : default;

    protected override bool CanBeRidden => base.CanBeRidden || Parent is RaceGame_SSA;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.BAG, ID.GROUND, ID.WALL);
        ShowHeld(false);
    }

    /// <summary>At the start and in a race it is out of reach; its rider is not.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => Start == null ? base.OnPointerDown(point, pointerId) : null;

    public override void OnSelected()
    {
        ShowHeld(true);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        ShowHeld(false);
        base.OnReleased();
    }

    /// <summary>The rider, on a ramp or for joy.</summary>
    public void DoTrick(string? clip)
    {
        const float Seconds = 1;
        if (!string.IsNullOrEmpty(clip) && Rider is Characters.CharacterBehaviour rider) rider.SetCharacterAnimation(clip, Seconds);
    }

    void ShowHeld(bool isHeld)
    {
        if (holdingState == null || releaseState == null) return;
        holdingState.Show(isHeld);
        releaseState.Show(!isHeld);
    }
}
