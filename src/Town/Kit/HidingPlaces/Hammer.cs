/*
 * Breaks a rock open with a timed task while the hammer hovers over it, and knocks once at a stone
 * on which it is let go. Leaving the rock stops the task, and the layers broken so far stay
 * broken.
 */
namespace Wuvi.Kit.HidingPlaces;

/// <summary>A hammer. Held over a rock, it breaks one layer after the other off.</summary>
public sealed class Hammer : IOSimple
{
    const float SecondsToBegin = 1.5f, SecondsForEach = 1, SecondsToKnock = 0.5f;

    /// <summary>Heard as it begins.</summary>
    [SoundKey] public string? hammeringSound;

    [Own] Animator? anim;
    /// <summary>
    /// Either the breaking or the delayed end of a knock, so one Stop reaches whichever is pending.
    /// </summary>
    TimedTask? cutting;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.HIDDEN_DAIMOND);
        anim = Get<Animator>();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IODaimond hiddendaimond) return base.OnHoverEnter(interactor);
        RunAnew(ref cutting, Cut(hiddendaimond));
        anim?.Play("anim0");
        iSystem.Audio.PlayOneShot(hammeringSound);
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is IODaimond || base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        cutting?.Stop();
        anim?.Play("anim1");
    }

    /// <summary>Merely laid on a stone, it knocks at it once.</summary>
    public override void OnReleased()
    {
        // Union keeps order: what lies under the finger counts only if no cast interactor answers
        // knocks.
        if (HeldAt != null && GetCastedInteractors().Union(UnderFinger()).OfType<IAnswersKnocks>().FirstOrDefault() is { } stone)
        {
            iSystem.Audio.PlayOneShot(hammeringSound);
            stone.AnswerKnock();
            anim?.Play("anim0");
            cutting?.Stop();
            cutting = LateExec(() => anim?.Play("anim1"), Wait.Seconds(SecondsToKnock));
        }
        base.OnReleased();
    }

    Steps Cut(Link<IODaimond> rock)
    {
        yield return Wait.Seconds(SecondsToBegin);
        // The link is read anew each round, so a rock that is gone ends the loop like an open one.
        // Four layers take three blows, at 1.5, 2.5 and 3.5 seconds; "anim1" follows at 4.5.
        while (rock.Value is { IsOpen: false } shut)
        {
            shut.BreakLayer();
            iSystem.Audio.PlayOneShot(hammeringSound);
            yield return Wait.Seconds(SecondsForEach);
        }
        anim?.Play("anim1");
    }
}

/// <summary>Something hard, on which a hammer has been laid.</summary>
interface IAnswersKnocks
{
    void AnswerKnock();
}
