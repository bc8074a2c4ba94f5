namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A glass, which is carried as it stands.</summary>
public class IOGlassObject_Princess : CastleVessel
{
    public override void Init()
    {
        base.Init();
        id = ID.GLASS;
        onReleaseFilter.AddInteractors(ID.WATER_TAP);
    }

    public override void SetObjectRotation() { }
}
