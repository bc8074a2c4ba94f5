using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>A tap that fills flasks and test tubes: whatever is held under it, and at a tap whatever stands there.</summary>
public sealed class LabTap : IObject, ILiquidFiller, INoticesHover
{
    const float Spurt = 0.6f;

    /// <summary>The colour of what comes out.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The drops that fall from it.</summary>
    [Own] public Particles stream = null!;

    /// <summary>Heard while it runs.</summary>
    [SoundKey] public string? tapSound;

    [Own] AudioSource audioS = null!;
    Link<IOLiquidFiller> vessel;
    TimedTask? running;

    public override void Init()
    {
        (id, isStatic) = (ID.WATER_TAP, true);
        audioS = Node.Add<AudioSource>();
        tapSound = iSystem.Audio.GetAudioKey(tapSound);
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquidColor;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()?.RestartIfItHas("tapped");
        RunInto(this.EntitiesUnder(MainCollider).OfType<IOLiquidFiller>().FirstOrDefault(Wants));
        return true;
    }

    public bool OnHoverInteractee(IObject thing)
    {
        if (!Wants(thing)) return false;
        RunInto((IOLiquidFiller)thing);
        return true;
    }

    public bool Wants(IObject thing) => thing is OpenVessel { IsCarrierFull: false };

    public void OnHoverInteracteeExit() => vessel = null;

    void RunInto(IOLiquidFiller? below)
    {
        vessel = below;
        if (running is not { IsRunning: true }) running = Run(Running());
    }

    Steps Running()
    {
        if (iSystem.Audio.GetAudioClip(tapSound) is { } clip) audioS.Play(clip, 1, endlessly: true);
        (stream.tint, stream.playing) = (liquidColor, true);
        try
        {
            for (float seconds = 0; seconds < Spurt || vessel.Value != null; seconds += Stage.TickSeconds)
            {
                // What stood there may have been carried off.
                if (vessel.Value is { } below && (!IsOverlapAABB(below) && !below.IsSelected || below.FillCarrier(liquidColor))) vessel = null;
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
