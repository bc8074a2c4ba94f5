namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>Whatever else answers taps there. It is picked up without a sound.</summary>
public sealed class IOTap_Princess : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF);
    }

    public override void PlayPickSound() { }
}
