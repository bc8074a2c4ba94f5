using Wuvi.Characters;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Hotel;

/// <summary>A bottle that spills five puddles when it is carried over a floor, and five more when it comes back there.</summary>
public sealed class IOBottleTapHC : IOSimple
{
    public const string defaultWaterDropSound = "water drop sound";

    const int Puddles = 5;
    const float SecondsBetween = 0.5f;

    /// <summary>What it spills.</summary>
    public Template puddle = null!;

    /// <summary>Pours in its clip "anim1"; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? liquidDropSound;

    [Own] AudioSource audioS = null!;
    SoundClip? dropClip;
    TimedTask? cor;

    /// <summary>It is over a floor, and has spilled or spills.</summary>
    public bool isHovering { get; private set; }

    /// <summary>How many puddles it has made.</summary>
    public int timeCount { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.WATERBOTTLE;
        animator ??= Get<Animator>();
        dropClip = iSystem.Audio.GetAudioClip(liquidDropSound, defaultWaterDropSound);
        audioS = Node.Add<AudioSource>();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor.id != ID.GROUNDSURFACE) return base.OnHoverEnter(interactor);
        cor ??= Run(Spill());
        return isHovering = true;
    }

    public override bool OnHover(IEntity interactor) => interactor.id == ID.GROUNDSURFACE || base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        Log.Info($"Exited {interactor.Name}");
        base.OnHoverExit(interactor);
        if (interactor.id != ID.GROUNDSURFACE || cor == null) return;
        cor.Stop();
        (cor, isHovering) = (null, false);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "anim1");
    }

    Steps Spill()
    {
        try
        {
            animator?.Play("anim1");
            if (dropClip != null) audioS.Play(dropClip, 1, endlessly: true);
            for (int made = 0; made < Puddles; made++)
            {
                yield return Wait.Seconds(SecondsBetween);
                var spilled = this.Produce(puddle, new(Position.X, FloorBelow, IOSpilledWaterHC.Depth));
                // Nobody can take it: it does not count among the things.
                iSystem.Ledger.UsedUp(spilled);
                timeCount++;
            }
        }
        finally
        {
            animator?.Play("anim0");
            audioS.Stop();
        }
    }

    /// <summary>Water from a bottle that is held high comes down too, in front of what stands at the wall.</summary>
    float FloorBelow => Math.Clamp(Bottom, OwnFloor.bottomLimit, OwnFloor.Top - IOSpilledWaterHC.FromWall);
}

/// <summary>The stretch of floor on which bottles spill. No finger notices it.</summary>
public sealed class IOBottleHoverZoneHC : IOSimple
{
    public override void Init()
    {
        base.Init();
        (id, isStatic, TouchCollider.Enabled) = (ID.GROUNDSURFACE, true, false);
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.WATERBOTTLE);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;
}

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

/// <summary>A mop, which wipes up the puddles that it is carried over.</summary>
public sealed class IOMopHC : IOBroom
{
    /// <summary>How it is held, and how it stands: degrees, against the clock.</summary>
    public float toRotate, fromRotate;

    public override void Init()
    {
        base.Init();
        id = ID.PRINCESS_BRUSH;
    }

    public override void OnSelected()
    {
        base.OnSelected();
        RotateMop(true);
    }

    /// <summary>It turns back first, so that it finds its place as it will stand.</summary>
    public override void OnReleased()
    {
        RotateMop(false);
        base.OnReleased();
    }

    /// <summary>Turns the mop as it is held, or as it stands. Clips' events may call it.</summary>
    public void RotateMop(bool isHeld) => LocalRotationLerped = isHeld ? toRotate : fromRotate;

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOSpilledWaterHC puddle) return base.OnHoverEnter(interactor);
        Log.Info($"entered {interactor.id}");
        puddle.ParentBottleOntap();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        Log.Info($"exited {interactor.id}");
        base.OnHoverExit(interactor);
    }

    /// <summary>It rides above the finger, and a child aims with either.</summary>
    protected override bool HoversByFinger(IEntity entity) => entity is IOSpilledWaterHC;

    /// <summary>Wherever other things go, too.</summary>
    protected override void ChooseTakers() => onReleaseFilter.AddInteractors(ID.MAGICAL_POND);
}
