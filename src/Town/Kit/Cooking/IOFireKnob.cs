namespace Wuvi.Kit.Cooking;

/// <summary>A place over a fire.</summary>
public interface IHeated
{
    bool NeedsFire { get; }

    /// <summary>The fire has been lit or has gone out.</summary>
    void FollowFire();
}

/// <summary>
/// The knob of a hob or grill: state 1 burns. Food that is put over the fire lights it, and when the last is gone it goes out.
/// </summary>
public class IOFireKnob : IOSimpleTap, IRunsUntilStopped
{
    [Own] readonly List<IHeated> places = [];

    public bool Burns => CurrentState == 1;

    /// <summary>There is something over it.</summary>
    protected bool IsNeeded => places.Exists(place => place.NeedsFire);

    public void Heat(IHeated place) => places.Add(place);

    public void Light() => Turn(1);

    /// <summary>Waits a moment, for one food may just be giving way to another.</summary>
    public void GoOutIfUnused() => this.After(Wait.Frame, () =>
    {
        if (!IsNeeded) Turn(0);
    });

    void IRunsUntilStopped.Stop() => Turn(0);

    protected override void AnnounceState()
    {
        base.AnnounceState();
        places.ForEach(place => place.FollowFire());
    }

    /// <summary>A room that is being restored brings its own fires.</summary>
    void Turn(int state)
    {
        if (currentState != state && !iSystem.IsRestoring) SwitchTo(state);
    }
}
