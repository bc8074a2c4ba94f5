using Wuvi.Characters;

namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>A puddle, on which people slip. It dries up by itself, or under a mop.</summary>
public sealed class IOSpilledWaterHC : IOSimple, INoticesHover
{
    /// <summary>Behind all that stands on the floor.</summary>
    internal const float Depth = 3;

    /// <summary>It lies flat, so that its middle is this far from the wall at least.</summary>
    internal const float FromWall = 0.9f;

    /// <summary>How far above or beside it feet may be that are meant for it.</summary>
    const float Near = 0.7f;

    const int Drops = 14;
    const float FadingPerSecond = 0.3f, Gone = 0.1f, SecondsOfSlide = 2, SecondsOfRecovery = 2.4f, SecondsDry = 10;

    /// <summary>What somebody does who slips on it.</summary>
    public string animName = "slip";

    /// <summary>Heard when somebody slips.</summary>
    [SoundKey] public string? slideSound;

    /// <summary>Water that flies up when somebody slips.</summary>
    [Own] public Particles? splash;

    /// <summary>How long it stays before it dries up; 0 is for ever, and after a mop the water slowly comes back.</summary>
    public float secondsWet = 10;

    /// <summary>How much of it is left.</summary>
    public float foamAlpha { get; private set; } = 1;

    public override Aim Aim => Aim.Into;

    /// <summary>It is flat, and throws no shadow.</summary>
    protected override bool Stands => false;

    /// <summary>Whoever is let go above it falls onto it.</summary>
    public override float CatchHeight => LiftHeight + Near;

    public override void Init()
    {
        base.Init();
        id = ID.MAGICAL_POND;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.PRINCESS_BRUSH);
    }

    /// <summary>However it has come here: from a bottle, or from the last visit.</summary>
    public override void OnRegistered()
    {
        base.OnRegistered();
        if (secondsWet > 0) Run(StartToVanish());
    }

    /// <summary>It does not count among the things, and so it is not missed.</summary>
    public override void DestroySceneObject() => Node.Destroy();

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsWet) return false;
        Squash(-2);
        splash?.Burst(Drops / 3);
        iSystem.Audio.PlayOneShot(dropSound);
        return true;
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => IsWet;

    public override bool SeemsToTake(IObject thing) => false;

    bool INoticesHover.OnHoverInteractee(IObject thing) => IsUnderFeetOf(thing);

    bool INoticesHover.Wants(IObject thing) => IsUnderFeetOf(thing);

    void INoticesHover.OnHoverInteracteeExit() { }

    /// <summary>Whoever is put down on it lands there, and slips.</summary>
    protected override void Receive(IObject thing)
    {
        var someone = (CharacterBehaviour)thing;
        Log.Info($"On foam{someone.Name}");
        if (someone.Bottom > Top) OwnFloor.LetFall(someone, Position.Y);
        else OwnFloor.OnHandleInteractee(someone);
        someone.Run(Slide(someone));
    }

    /// <summary>Whoever stood there stands there again.</summary>
    public override void PutBack(IObject thing) => OwnFloor.PutBack(thing);

    public Steps StartToVanish()
    {
        yield return Wait.Seconds(secondsWet);
        for (; foamAlpha > Gone; foamAlpha -= FadingPerSecond * Stage.TickSeconds)
        {
            _renderer!.tint = _renderer.tint with { A = foamAlpha };
            yield return Wait.Frame;
        }
        ParentBottleOntap();
    }

    /// <summary>It is gone, if it does not come back out of the floor.</summary>
    public void ParentBottleOntap()
    {
        if (secondsWet > 0) DestroySceneObject();
        else if (IsWet) Run(SeepBack());
    }

    bool IsWet => foamAlpha > Gone;

    Steps SeepBack()
    {
        for (foamAlpha = 0; foamAlpha < 1; foamAlpha = Math.Min(1, foamAlpha + FadingPerSecond * Stage.TickSeconds))
        {
            _renderer!.tint = _renderer.tint with { A = foamAlpha };
            yield return foamAlpha == 0 ? Wait.Seconds(SecondsDry) : Wait.Frame;
        }
        _renderer!.tint = _renderer.tint with { A = 1 };
    }

    bool IsUnderFeetOf(IObject thing) => thing is CharacterBehaviour && IsWet && thing.Bottom > Bottom - Near && thing.Bottom < Top + Near
        && thing.Position.X > Left - Near && thing.Position.X < Right + Near;

    Steps Slide(CharacterBehaviour someone)
    {
        iSystem.Audio.PlayOneShot(slideSound);
        splash?.Burst(Drops);
        someone.SetCharacterAnimation(animName, SecondsOfSlide);
        // Whoever is picked up and put down again slips anew.
        yield return Wait.Until(() => someone.IsSelected, SecondsOfSlide);
        if (someone is { IsSelected: false, Parent: null }) someone.SetCharacterAnimation("idle_2", SecondsOfRecovery);
    }
}
