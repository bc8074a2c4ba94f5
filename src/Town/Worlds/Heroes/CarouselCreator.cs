using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Heroes;

/// <summary>
/// A machine that shows one choice at a time in its window and makes it at a tap. Until the thing has been taken, its buttons are away.
/// </summary>
public abstract class CarouselCreator : IOTapTarget, IStartsAnew
{
    /// <summary>Heard at each step of the window, and when it begins to make something.</summary>
    [SoundKey] public string? sound;

    /// <summary>Where a thing is made, and waits.</summary>
    [Own] public OutputSlot restPoint = null!;

    [Own] protected Animator animator = null!;

    bool isOccupied, isDue;

    public override bool IsAtRest => !isDue && base.IsAtRest;

    protected abstract Template Chosen { get; }

    protected abstract Node[] Buttons { get; }

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>()!;
        Settle();
    }

    /// <summary>Whatever became of the thing or of the work: when the slot is free, the machine is ready.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (!isOccupied || !restPoint.IsFree) return;
        isOccupied = isDue = false;
        ShowButtons(true);
        Reopen();
    }

    /// <summary>While a thing waits to be taken it says no.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (restPoint.WasEmptiedAt(point)) return false;
        if (restPoint.TryStart(Make())) iSystem.Audio.PlayOneShot(sound);
        return true;
    }

    /// <summary>What waited there at the last visit waits there still.</summary>
    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        if (!iSystem.IsRestoring) return;
        Occupy();
        animator.PlayToEnd("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IOSimple taken) return;
        taken.LocalRotationLerped = 0;
        this.HopOutIfOnlyTapped(taken);
    }

    /// <summary>Makes what the last tap has asked for, once.</summary>
    protected IObject? Deliver()
    {
        if (!isDue) return null;
        isDue = false;
        return restPoint.Give(Chosen);
    }

    /// <summary>The window shows the choice and stands still, wherever it was.</summary>
    protected abstract void Settle();

    /// <summary>Goes on until the thing is there.</summary>
    protected abstract Steps Making();

    /// <summary>The thing has been taken.</summary>
    protected abstract void Reopen();

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake("clips", "it needs clips on the same node");
        else check.NeedsClip("clips", player, ClipsItNeeds);
    }

    protected abstract string[] ClipsItNeeds { get; }

    protected static Sprite? PictureOf(Template thing) => thing.Get<IOSimple>()?.GetSprite();

    Steps Make()
    {
        isDue = true;
        Occupy();
        Settle();
        animator.Restart("anim1");
        yield return Wait.For(Making());
    }

    void Occupy()
    {
        isOccupied = true;
        ShowButtons(false);
    }

    void ShowButtons(bool shown)
    {
        foreach (var button in Buttons) button.Show(shown);
    }
}
