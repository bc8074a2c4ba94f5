namespace Wuvi.Worlds.Beach;

/// <summary>The key of a treasure chest.</summary>
public sealed class IOTreasureBoxKey : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.TREASURE_BOX_KEY;
        onReleaseFilter.AddInteractors(ID.TREASURE_BOX);
    }
}
