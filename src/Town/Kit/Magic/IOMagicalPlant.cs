using Wuvi.Kit.Food;

namespace Wuvi.Kit.Magic;

/// <summary>
/// An enchanted plant. It opens its mouth for whoever carries a fruit, eats that, and grows a magical one of the same kind. A wand in its
/// mouth begins to glow. The clip "anim0" shuts the mouth and "anim1" opens it; "chew" and "wants" may be there too.
/// </summary>
public sealed class IOMagicalPlant : IOTapTarget
{
    const float SecondsOfChewing = 2, SecondsOfGrowing = 1, RoomInMouth = 1.25f;

    /// <summary>Where a fruit's pivot is in its mouth; a third number is the depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>What it can grow.</summary>
    public List<Template> magicalFruits = [];

    /// <summary>Heard while it eats, and when the magical fruit is there.</summary>
    [SoundKey] public string? PlantEatingSound, MagicalFruitAppearSound;

    /// <summary>What it puts around a wand: a template with particles.</summary>
    public Template? glow;

    Link<IObject> fruit, magicalFruit;
    TimedTask? task;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    /// <summary>0 is shut, 1 is open.</summary>
    public int state { get; private set; }

    [field: Own]
    Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        (id, isStatic) = (ID.MAGICAL_PLANT, true);
        Show(0);
    }

    public override bool Suits(IObject thing) => thing is IOFruits or IOSimpleTapLimited;

    /// <summary>It would like a fruit.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (task == null) animator.RestartIfItHas("wants");
        return true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        bool isEmpty = fruit.Value == null && magicalFruit.Value == null;
        if (isEmpty && SomebodyCarries<IOFruits>() || task == null && SomebodyCarries<IOSimpleTapLimited>()) Show(1);
        else if (magicalFruit.Value == null && task == null && state == 1) Show(0);
    }

    public override bool Accepts(IObject thing) => fruit.Value == null && magicalFruit.Value == null && state != 0;

    protected override void Receive(IObject thing) => Take(thing, atOnce: false);

    /// <summary>What it was chewing it begins to chew again.</summary>
    public override void PutBack(IObject thing)
    {
        if (thing is IOMagicalFruits) Bear(thing);
        else Take(thing, atOnce: true);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != magicalFruit.Value && child is not IOSimpleTapLimited) return;
        task?.Stop();
        (fruit, magicalFruit, task, state) = (null, null, null, 0);
        animator.Play("anim0");
    }

    /// <summary>The first that grows from that kind; without one, a copy of the fruit itself.</summary>
    public IObject GetMagicalfruit(IObject eaten) =>
        magicalFruits.Select(each => each.Get<IOMagicalFruits>())
            .FirstOrDefault(each => each?.fruitSelected == (eaten as IOFruits)?.fruitSelected)
        ?? eaten;

    public void AddGlowEffect(IObject thing)
    {
        if (glow != null) (thing as IOSimpleTapLimited)?.ShineWith(glow);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(magicalFruit.Value ?? fruit.Value);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
    }

    bool SomebodyCarries<T>() where T : IObject
    {
        foreach (var thing in iSystem.Node.All<T>())
            if (thing.IsSelected && thing.IsCarried) return true;
        return false;
    }

    void Show(int shown)
    {
        if (state != shown || animator.CurrentClip == null) animator.Play($"anim{shown}");
        state = shown;
    }

    void Take(IObject thing, bool atOnce)
    {
        fruit = thing;
        Hold(thing, atOnce);
        task = Run(thing is IOSimpleTapLimited ? Glow(thing) : Grow());
    }

    /// <summary>What is taller than its mouth, such as a wand, sinks into the throat.</summary>
    void Hold(IObject thing, bool atOnce)
    {
        thing.SetParent(this);
        thing.GlideOnto(restPoint - Vector3.UnitY * Math.Max(0, thing.FinalBox.Size.Y - RoomInMouth), atOnce);
    }

    void Bear(IObject grown)
    {
        Hold(grown, atOnce: true);
        (magicalFruit, state) = (grown, 1);
        animator.Play("anim1");
    }

    Steps Glow(IObject wand)
    {
        animator.Play("anim0");
        AddGlowEffect(wand);
        state = 1;
        yield return Wait.Seconds(SecondsOfChewing);
        animator.Play("anim1");
    }

    Steps Grow()
    {
        Show(0);
        animator.PlayIfItHas("chew");
        // What is in a shut mouth cannot be pulled out again.
        fruit.Value?.ToggleAllColliders(false);
        iSystem.Audio.PlayOneShot(PlantEatingSound);
        yield return Wait.Seconds(SecondsOfChewing);
        if (fruit.Value is not { } eaten) yield break;
        // Before it may be copied.
        eaten.ToggleAllColliders(true);
        var grown = iSystem.Make(GetMagicalfruit(eaten), Node.ToWorld(restPoint));
        (grown as IOSimple)?.MarkAsMade();
        eaten.SetParent(null);
        iSystem.Trash.Dump(eaten);
        fruit = null;
        Hold(grown, atOnce: false);
        magicalFruit = grown;
        yield return Wait.Seconds(SecondsOfGrowing);
        animator.Play("anim1");
        state = 1;
        iSystem.Audio.PlayOneShot(MagicalFruitAppearSound);
    }
}
