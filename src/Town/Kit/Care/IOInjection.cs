using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Care;

/// <summary>
/// A syringe, drawn lying on its side with the needle to the right. It is filled in a vial, and empties while it is held over a hand.
/// </summary>
public sealed class IOInjection : IOSimple
{
    const float NeedleDown = -90, Slanted = -60, SharePerSecond = 0.6f, NearEnough = 0.04f, RefillPerSecond = 1, NearlyFull = 0.95f;

    /// <summary>The liquid; it is stretched from its pivot, which is at the needle.</summary>
    [Own] public SpriteRenderer liquid = null!;

    /// <summary>Moves with the liquid's end.</summary>
    [Own] public Node plunger = null!;

    /// <summary>Where the liquid ends when it is full, and when it is empty.</summary>
    [Place] public Vector2 starts, ends;

    /// <summary>Heard while it empties.</summary>
    [SoundKey] public string? sound;

    bool isHovering;
    TimedTask? injecting;
    [Own] AudioSource? voice;
    float level, turnedTo;

    /// <summary>From 0 to 1.</summary>
    [Saved("level", OnlyIfSet = true)]
    public float Level
    {
        get => level;
        set
        {
            level = Math.Clamp(value, 0, 1);
            plunger.LocalPosition = new(Vector2.Lerp(ends, starts, level), plunger.LocalPosition.Z);
            liquid.Node.LocalScale = new(level, 1);
        }
    }

    public override void Init()
    {
        base.Init();
        id = ID.INJECTION;
        onReleaseFilter.AddInteractors(ID.SYRINGEBOTTLE);
        Level = 0;
    }

    public override void IUpdate()
    {
        if (IsCarried) TurnTo(isHovering ? Slanted : NeedleDown);
        if (IsCarried && isHovering && Level > 0) injecting ??= Run(InjectingSyringe(hoverInteractor.Value as CharacterHand));
        base.IUpdate();
    }

    /// <summary>One tick of being filled. Answers how much higher the liquid stands.</summary>
    public float Refilling()
    {
        float before = Level;
        Level = before > NearlyFull ? 1 : float.Lerp(before, 1, RefillPerSecond * Stage.TickSeconds);
        return Level - before;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) Rest();
        return base.OnPointerUp(point, pointerId);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        isHovering = interactor is CharacterHand;
        return isHovering || base.OnHoverEnter(interactor);
    }

    public override bool OnHover(IEntity interactor) => interactor is CharacterHand || base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        StopInjecting();
    }

    [Saved("colour", OnlyIfSet = true)]
    Tint? Colour
    {
        get => Level > 0 ? liquid.tint : null;
        set => liquid.tint = value!.Value;
    }

    /// <summary>It rides above the finger, and a small child aims with either.</summary>
    protected override bool HoversByFinger(IEntity entity) => entity is CharacterHand;

    /// <summary>Lies on its side again.</summary>
    void Rest()
    {
        StopInjecting();
        TurnTo(0);
    }

    void StopInjecting()
    {
        isHovering = false;
        injecting?.Stop();
        injecting = null;
        voice?.Stop();
    }

    void TurnTo(float degrees)
    {
        if (turnedTo != degrees) LocalRotationLerped = turnedTo = degrees;
    }

    /// <summary>It leaves a smile.</summary>
    Steps InjectingSyringe(Link<CharacterHand> hand)
    {
        iSystem.Audio.PlayOn(voice ??= Node.Add<AudioSource>(), sound, endlessly: true);
        for (; Level > NearEnough; Level *= 1 - SharePerSecond * Stage.TickSeconds) yield return Wait.Frame;
        Level = 0;
        voice?.Stop();
        hand.Value?.character.ShowEmotions(Emoji.Happy);
    }
}
