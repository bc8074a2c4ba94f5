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

    /// <summary>Where it runs from, in the race that it takes part in. Until that is over no finger moves the board.</summary>
    public Vector3? Start
    {
        get;
        set
        {
            isStatic = (field = value) != null;
            if (value == null) Rider?.ToggleAllColliders(true);
        }
    }

    public bool isChild => Rider != null;

    /// <summary>The ramp that it is on, so that each crossing counts once.</summary>
    public Link<StuntPlace_SSA> Ramp { get; set; }

    public override bool IsLoose => true;

    /// <summary>Nobody steps onto one in the rack.</summary>
    public override bool IsHolder => CanBeRidden;

    Vector3 IComesHome.WayHome => Start is { } place ? place - Position : default;

    protected override bool CanBeRidden => base.CanBeRidden || Parent is RaceGame_SSA;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.BAG, ID.GROUND, ID.WALL);
        ShowHeld(false);
    }

    public override void OnSelected()
    {
        ShowHeld(true);
        base.OnSelected();
    }

    /// <summary>Before the ground below them, the gate and the rack are asked.</summary>
    public override bool OnHoverEnter(IEntity interactor) => IsForBoards(interactor) || base.OnHoverEnter(interactor);

    public override void OnReleased()
    {
        ShowHeld(false);
        base.OnReleased();
    }

    /// <summary>It runs. Whoever taps the rider now must not lift her off, or the board would win alone.</summary>
    public void HoldRider() => Rider?.ToggleAllColliders(false);

    /// <summary>The rider, on a ramp or for joy.</summary>
    public void DoTrick(string? clip)
    {
        const float Seconds = 1;
        if (!string.IsNullOrEmpty(clip) && Rider is Characters.CharacterBehaviour rider) rider.SetCharacterAnimation(clip, Seconds);
    }

    static bool IsForBoards(IEntity entity) => entity is RaceGame_SSA or RandomSpawner_SSA;

    void ShowHeld(bool isHeld)
    {
        if (holdingState == null || releaseState == null) return;
        holdingState.Show(isHeld);
        releaseState.Show(!isHeld);
    }
}
