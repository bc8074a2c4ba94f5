namespace Wuvi.Kit.Machines.Vending;

/// <summary>A dispenser: a tap makes one thing, and the next comes only when that has been taken.</summary>
public class BottleGenerator : IOTapTarget
{
    /// <summary>What it can make.</summary>
    public List<Template> bottles = [];

    /// <summary>Where the thing comes out.</summary>
    [Own] public OutputSlot bottleParent = null!;

    /// <summary>A dial or chooser whose state says which one is made; left out, chance does.</summary>
    public Link<IOSimpleTap> simpleTap;

    /// <summary>For kinds that make a certain one where there is no dial.</summary>
    public int index;

    /// <summary>Seconds for which the new thing cannot be taken.</summary>
    public float delay;

    /// <summary>Plays "anim1" while it is ready and "anim0" from the tap on; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when it begins to work.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>Heard where there is no "tapSound".</summary>
    [SoundKey] public string defaultTapSound = "vendingmachine";

    Link<IObject> taken;

    /// <summary>The last thing has been taken.</summary>
    public bool bottleRemoved => bottleParent.Thing == null;

    public override void Init()
    {
        base.Init();
        (animator ??= Get<Animator>())?.Play("anim1");
        simpleTap.Value?.SetISystem(iSystem);
        int choices = simpleTap.Value?.totalStates ?? 1;
        if (bottles.Count < choices) Complain($"it has {bottles.Count} \"bottles\" and needs {choices}", nameof(bottles));
    }

    /// <summary>A tap that has just taken the thing out does not fill the slot again.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => taken.Value?.TouchCollider.Reaches(point) != true && Dispense();

    /// <summary>What a tap does; also for buttons. False, and a shake, while it is busy or full.</summary>
    public virtual bool Dispense() => bottleParent.TryStart(Work());

    /// <summary>For a button that shows one of the things: turns the dial to that state, and gives it.</summary>
    public void Choose(int state)
    {
        simpleTap.Value?.ChangeTo(state);
        Dispense();
    }

    /// <summary>The making, which ends in <see cref="Give"/>. Kinds choose another thing, or wait first.</summary>
    public virtual Steps GenerateObject() => Give(simpleTap.Value?.CurrentState ?? Stage.Random.Next(bottles.Count));

    public override void OnChildAttached(IEntity child)
    {
        if (iSystem.IsRestoring) animator?.PlayToEnd("anim0");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child.Node.LocalTurn, child.Node.LocalScale) = (0, Vector2.One);
        if (child is not IObject thing) return;
        taken = thing;
        this.HopOutIfOnlyTapped(thing);
        animator?.Play("anim1");
    }

    /// <summary>Puts that one of the bottles into the slot, and waits until it can be taken.</summary>
    protected Steps Give(int which)
    {
        if (bottles.Count == 0) yield break;
        bottleParent.Give(bottles[which % bottles.Count], untouchableFor: delay);
        if (delay > 0) yield return Wait.Seconds(delay);
    }

    Steps Work()
    {
        animator?.Restart("anim0");
        iSystem.Audio.PlayOneShot(tapSound ?? defaultTapSound);
        yield return Wait.For(GenerateObject());
    }
}
