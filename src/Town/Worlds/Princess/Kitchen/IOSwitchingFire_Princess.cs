namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A knob of the stove: in state 0 its fire burns.</summary>
public class IOSwitchingFire_Princess : IOSimpleTap, IRunsUntilStopped
{
    /// <summary>The burners that it lights.</summary>
    [Own] public List<IEBurnerShelf_Princess> forSteamEffect = [];

    /// <summary>It lights no burner, but shows its "steam".</summary>
    public bool onlySteam;

    /// <summary>Shown while the fire burns, if that is all it does.</summary>
    [Own] public Node? steam;

    public bool shouldSmokeCome => CurrentState == 0;

    void IRunsUntilStopped.Stop() => ChangeTo(1);

    protected override void AnnounceState()
    {
        base.AnnounceState();
        if (onlySteam) steam?.Show(shouldSmokeCome);
        else forSteamEffect.ForEach(burner => burner.FollowFire());
    }
}
