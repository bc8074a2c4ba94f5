namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A bottle of paint with a colour and a sound of its own.</summary>
public sealed class IOColorBottle() : PaintTool(ID.COLORBOTTLE, IFilter.Everyday)
{
    /// <summary>Heard while it sprays.</summary>
    public AudioObject coloringSound = new();

    protected override string? WorkSound => coloringSound.Key;

    protected override void StartSound(AudioSource source) => coloringSound.PlayOn(source, iSystem.Audio);
}
