using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Beach;

/// <summary>A bottle of paint of the boat's panel.</summary>
public sealed class IOGameColorBottle() : HoverTool(ID.COLORBOTTLE, ID.BOAT)
{
    /// <summary>The colour of its paint.</summary>
    public Tint colour = Tint.White;

    /// <summary>The paint that runs out of it while it works.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>Heard while it paints.</summary>
    [SoundKey] public string? coloringSound;

    protected override string? WorkSound => coloringSound;

    public override void Init()
    {
        base.Init();
        particleEffect?.playing = false;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        particleEffect?.playing = isHovering;
    }

    protected override bool WorksOn(IObject thing) => thing is IORepairBoat;

    protected override Steps WorkOn(IObject thing)
    {
        var boat = (IORepairBoat)thing;
        boat.ResetColour();
        return boat.ColourChange(colour);
    }
}
