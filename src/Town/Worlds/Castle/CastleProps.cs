using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Magic;

namespace Wuvi.Worlds.Castle;

/// <summary>
/// The beam of the castle's balance. It tips to the pan with more weights in it: "anim1" and "anim2", and back with "anim3" and "anim4".
/// </summary>
public sealed class IEWeighingMachine : IOTapTarget
{
    /// <summary>Heard whenever it moves.</summary>
    [SoundKey] public string? sound;

    [Own] Animator? animator;

    /// <summary>How many weights are in each pan. The pans say so.</summary>
    public int leftWeightCount { get; set; }

    /// <inheritdoc cref="leftWeightCount"/>
    public int rightWeightCount { get; set; }

    /// <summary>The side that was down before the last change.</summary>
    public bool leftDown { get; set; }

    /// <inheritdoc cref="leftDown"/>
    public bool rightDown { get; set; }

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
    }

    /// <summary>It rocks, and comes to rest as it was.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle();
        return true;
    }

    public void CheckWeight()
    {
        if (leftWeightCount == rightWeightCount) Balance();
        else if (leftWeightCount > rightWeightCount) LeftWeighDown();
        else RightWeighDown();
    }

    public void Balance()
    {
        if (leftDown)
        {
            Move("anim3");
            Log.Info("Left to balance");
            leftDown = false;
        }
        if (!rightDown) return;
        Move("anim4");
        Log.Info("Right to balance");
        rightDown = false;
    }

    public void LeftWeighDown() => Move("anim1");

    public void RightWeighDown() => Move("anim2");

    /// <summary>Weights that have been there all along: it stands as it must, and nothing is heard.</summary>
    public void Settle()
    {
        // The pans are filled one after the other, so that it may have tipped to the first.
        bool isLevel = leftWeightCount == rightWeightCount;
        if (isLevel && animator?.CurrentClip is not ("anim1" or "anim2")) return;
        animator?.PlayToEnd(isLevel ? "anim3" : leftWeightCount > rightWeightCount ? "anim1" : "anim2");
    }

    void Move(string clip)
    {
        animator?.Play(clip);
        iSystem.Audio.PlayOneShot(sound);
    }
}

/// <summary>A curtain that a burning candle sets on fire: "anim1", at whose end there is a new one.</summary>
public sealed class IOCastleParda : IOTapTarget
{
    /// <summary>Heard when it catches fire.</summary>
    [SoundKey] public string? pardafire;

    [Own] Animator? animator;

    public override void Init()
    {
        base.Init();
        id = ID.Castle_Parada;
        animator = Get<Animator>();
    }

    /// <summary>It sways.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        PlaySound("curtain");
        return true;
    }

    public void PlayAnimation()
    {
        Log.Info("pardafire");
        iSystem.Audio.PlayOneShot(pardafire);
        animator?.Restart("anim1");
    }
}

/// <summary>The king's staff. In a hand it flourishes, and waved over something that answers taps, it sets that going.</summary>
public sealed class IOKIngStaff : IOSimple
{
    /// <summary>Heard when somebody takes it into a hand.</summary>
    [SoundKey] public string? soundOnhandle;

    [Own] Animator? anim;

    public override void Init()
    {
        anim = Get<Animator>();
        base.Init();
        onReleaseFilter.AddInteractors(ID.SIMPLE);
    }

    protected override void OnTakenBy(IEntity holder)
    {
        if (holder is not CharacterHand || iSystem.IsRestoring) return;
        iSystem.Audio.PlayOneShot(soundOnhandle);
        anim?.Restart("anim1");
    }

    /// <summary>The other shows it at once: a door that is open but looks shut would be found open at the next visit.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        // Carried past the open visor, it must not shut that, nor a chest that has given its reward: that would give it again.
        // And a hidden door waits for its puzzle.
        if (interactor is IOSimpleTap tap
            and not (IOSlidingDoor { isdoorclosed: false } or IOSimpleTapLimited { IsFinished: true } or IOSewerDoor)) tap.ChangeTo(1);
        return base.OnHoverEnter(interactor);
    }
}

/// <summary>Pastry in the shape of a horn.</summary>
public sealed class IOHornOnEatableitem : IOEatableItem;
