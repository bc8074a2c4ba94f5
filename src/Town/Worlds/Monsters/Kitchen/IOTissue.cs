namespace Wuvi.Worlds.Monsters.Kitchen;

/// <summary>A monster's napkin. Thrown away or flushed it is gone for good.</summary>
public sealed class IOTissue : Kit.Bath.IOTissue
{
    public override void Init()
    {
        base.Init();
        id = ID.TISSUE_PAPER;
    }
}
