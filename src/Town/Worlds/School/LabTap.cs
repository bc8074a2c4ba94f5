using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>A tap that fills flasks, test tubes and glasses: whatever is held under it, and at a tap whatever stands there.</summary>
public sealed class LabTap : IObject, ILiquidFiller, INoticesHover
{
    const float Spurt = 0.6f, Passing = 0.3f;

    /// <summary>The colour of what comes out.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The drops that fall from it.</summary>
    [Own] public Particles stream = null!;

    /// <summary>Heard while it runs.</summary>
    [SoundKey] public string? tapSound;

    [Own] AudioSource audioS = null!;
    Link<IObject> vessel;
    bool isHeldHere;
    TimedTask? running;

    public override void Init()
    {
        (id, isStatic) = (ID.WATER_TAP, true);
        audioS = Node.Add<AudioSource>();
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquidColor;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()?.RestartIfItHas("tapped");
        if (vessel.Value == null
            && this.EntitiesUnder(MainCollider).OfType<IObject>().FirstOrDefault(thing => thing is OpenVessel or IOGlass) is { } below)
        {
            if (Wants(below)) vessel = below;
            // Its neck comes under the tap, unless it has yet to land or has its place in a rack or a hand.
            if (below is { IsSelected: false, IsMoving: false, Parent: null or IEGroundSurface })
                below.MoveTo(below.Position.SetX(below.Position.X + stream.Node.Position.X - below.MainCollider.Bounds.Centre.X));
        }
        if (running is not { IsRunning: true }) running = Run(Running());
        return true;
    }

    /// <summary>One after the other: a second vessel that is held there waits for its turn.</summary>
    public bool OnHoverInteractee(IObject thing)
    {
        if ((vessel.Value != null && vessel.Value != thing) || !Wants(thing)) return false;
        (vessel, isHeldHere) = (thing, true);
        if (running is not { IsRunning: true }) running = Run(RunIfItStays());
        return true;
    }

    public bool Wants(IObject thing) => thing is OpenVessel { IsCarrierFull: false } or IOGlass { isFilled: false };

    public void OnHoverInteracteeExit() => (vessel, isHeldHere) = (null, false);

    /// <summary>What is only carried past gets nothing.</summary>
    Steps RunIfItStays()
    {
        yield return Wait.Seconds(Passing);
        if (vessel.Value != null) yield return Wait.For(Running());
    }

    Steps Running()
    {
        iSystem.Audio.PlayOn(audioS, tapSound, endlessly: true);
        (stream.tint, stream.playing) = (liquidColor, true);
        Link<IOGlass> filling = null;
        try
        {
            for (float seconds = 0; seconds < Spurt || vessel.Value != null; seconds += Stage.TickSeconds)
            {
                (vessel.Value as OpenVessel)?.FillCarrier(liquidColor);
                if (vessel.Value is IOGlass glass && glass != filling.Value)
                {
                    filling = glass;
                    glass.FillFrom(this);
                }
                // What stood there may have been carried off.
                if (!isHeldHere && vessel.Value is { } below && !(Wants(below) && IsOverlapAABB(below))) vessel = null;
                yield return Wait.Frame;
            }
        }
        finally
        {
            stream.playing = false;
            audioS.Stop();
        }
    }
}
