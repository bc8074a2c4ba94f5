namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A sponge. It drips for as long as it is carried.</summary>
public class IOSpounge() : StainTool(ID.SPOUNGE, [.. IFilter.Everyday, ID.BUCKET])
{
    /// <summary>The drops that fall from it; a dry one has none.</summary>
    [Own] public Particles? liquid;

    /// <summary>Heard while it rubs.</summary>
    [SoundKey] public string? rubbingSound;

    protected override string? WorkSound => rubbingSound;

    public override void IUpdate()
    {
        base.IUpdate();
        liquid?.playing = IsSelected;
    }
}
