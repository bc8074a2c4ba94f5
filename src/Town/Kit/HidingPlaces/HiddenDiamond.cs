using Wuvi.Kit.Machines;

namespace Wuvi.Kit.HidingPlaces;

/// <summary>A hammer. Held over a rock, it breaks one layer after the other off.</summary>
public sealed class Hammer : IOSimple
{
    const float SecondsToBegin = 1.5f, SecondsForEach = 1, SecondsToKnock = 0.5f;

    /// <summary>Heard as it begins.</summary>
    [SoundKey] public string? hammeringSound;

    [Own] Animator? anim;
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

    Steps Cut(IODaimond rock)
    {
        yield return Wait.Seconds(SecondsToBegin);
        while (!rock.IsOpen)
        {
            rock.BreakLayer();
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

/// <summary>A rock with a diamond in it. It is whole again at each visit.</summary>
public sealed class IODaimond : IOSimple, IStartsAnew, IAnswersKnocks
{
    /// <summary>Its layers, in the order in which they break. The last one stays.</summary>
    [Own] public List<Node> sprites = [];

    /// <summary>What falls out when only the last layer is left.</summary>
    public Template diamond = null!;

    /// <summary>Plays "anim1" when the diamond falls out.</summary>
    [Own] public Animator anim = null!;

    int broken;

    public bool IsOpen => broken >= sprites.Count - 1;

    public override void Init()
    {
        id = ID.HIDDEN_DAIMOND;
        ShowLayer();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    /// <summary>A finger alone does nothing to it, and it says so.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsOpen) Node.SayNo();
        return !IsOpen;
    }

    /// <summary>A hammer that is let go over it would lie behind it, where nobody finds it again.</summary>
    public override bool Obstructs(IObject thing) => isStatic && !thing.ReachesBelow(Bottom);

    protected override void SendAway(IObject thing) => this.SendInFront(thing);

    /// <summary>Open, it has nothing more to give but sparks.</summary>
    void IAnswersKnocks.AnswerKnock()
    {
        Squash(2);
        if (IsOpen) anim.Restart("anim1");
    }

    public void BreakLayer()
    {
        if (IsOpen) return;
        broken++;
        ShowLayer();
        Squash();
        if (!IsOpen) return;
        anim.Play("anim1");
        // In front of the rock, so that it does not lie hidden behind it.
        var prize = this.Produce(diamond, new(MainCollider.Bounds.Centre, Position.Z - 1));
        if (!this.SendInFront(prize)) prize.OnReleased();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (sprites.Count == 0) check.Mistake(nameof(sprites), "it needs one layer at least");
        check.NeedsClip(nameof(anim), anim, "anim1");
    }

    void ShowLayer() => sprites.ShowOnly(broken);
}

/// <summary>
/// A stone with a number: somewhere a skull of stone has a socket for it. Tapped, it plays its clip "tapped", if it has that.
/// </summary>
public sealed class IOStone : IOSimple, IAnswersKnocks
{
    /// <summary>The number of the socket that it fits.</summary>
    public int stonenumber;

    public override void Init()
    {
        base.Init();
        id = ID.STONE;
        onReleaseFilter.AddInteractors(ID.SKULL);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        AnswerKnock();
        return true;
    }

    public void AnswerKnock() => Get<Animator>()?.RestartIfItHas("tapped");
}
