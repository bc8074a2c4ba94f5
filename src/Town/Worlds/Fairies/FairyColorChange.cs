using Wuvi.Kit.Magic;

namespace Wuvi.Worlds.Fairies;

/// <summary>
/// The fairies' river. It takes the colour of whatever bottle is poured into it, and keeps that. Its clip "anim1" plays at a tap.
/// </summary>
public sealed class FairyColorChange : IOTapTarget
{
    /// <summary>Its water, drawn in white.</summary>
    [Own] public List<SpriteRenderer> WaterSprites = [];

    /// <summary>Heard when it changes.</summary>
    [SoundKey] public string? ColourChangeSound;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.FAIRY_RIVER;
    }

    public override bool Suits(IObject thing) => thing is FairyColorBottle;

    public override bool SeemsToTake(IObject thing) => false;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()?.RestartIfItHas("anim1");
        return true;
    }

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        iSystem.Audio.PlayOneShot(ColourChangeSound);
        Get<Animator>()?.RestartIfItHas("anim1");
        Dye(((FairyColorBottle)thing).BottleColor);
        thing.OnDump();
    }

    [Saved("colour", OnlyIfSet = true)]
    Tint? Colour
    {
        get => WaterSprites.FirstOrDefault()?.tint;
        set => Dye(value!.Value);
    }

    void Dye(Tint colour)
    {
        foreach (var water in WaterSprites) water.tint = colour;
    }
}
