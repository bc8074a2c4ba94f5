using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Paints one part after the other.</summary>
public abstract class PaintTool(int kind, params int[] takers) : HoverTool(kind, [.. takers, ID.COLORABLE])
{
    /// <summary>What it paints with.</summary>
    public Tint colour = Tint.White;

    /// <summary>The cloud of paint.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>Painted parts lie on each other: the foremost one before its nozzle is meant.</summary>
    IOColourChange? Aimed
    {
        get
        {
            var reach = InteracteeCollider.Bounds;
            var middle = Bounds.Around(reach.Centre, reach.Size / 2);
            return GetCastedInteractors().OfType<IOColourChange>().Where(part => part.MainCollider.Bounds.Overlaps(middle))
                .MinBy(part => part.Position.Z);
        }
    }

    public override bool OnHoverEnter(IEntity interactor) => !IsBesideAim(interactor) && base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => !IsBesideAim(interactor) && base.OnHover(interactor);

    protected override bool WorksOn(IObject thing) => thing is IOColourChange;

    protected override Steps WorkOn(IObject thing)
    {
        var part = (IOColourChange)thing;
        part.ResetColour();
        particleEffect?.tint = colour;
        particleEffect?.playing = true;
        try
        {
            yield return Wait.For(part.ColourChange(colour));
            // The can goes on for as long as it is held there.
            yield return Wait.Until(() => false);
        }
        finally
        {
            particleEffect?.playing = false;
        }
    }

    bool IsBesideAim(IEntity entity) => entity is IOColourChange && Aimed is { } aimed && aimed != entity;
}
