namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>The key of a <see cref="HiddenDoor_MGF"/>.</summary>
public sealed class HiddenKey_MGF : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.HIDDEN_SHELF);
    }
}
