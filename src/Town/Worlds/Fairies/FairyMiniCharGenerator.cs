using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Fairies;

/// <summary>
/// A nest that hatches eggs, one at a time: the egg sinks into it, and a little creature, nobody knows which, comes up and hops out. The
/// clip "anim1" plays while it broods, and "wants" when it is tapped without an egg. Fairies are made elsewhere:
/// <see cref="Creator.FairyCharacterCreator"/>.
/// </summary>
public sealed class FairyMiniCharGenerator : IOTapTarget
{
    const float SinkingSpeed = 1.4f, RisingSpeed = 1.8f, SecondsOfBrooding = 1, SecondsAloft = 0.6f;

    /// <summary>Where an egg arrives, and how deep it sinks.</summary>
    [Own] public Node EggSlot = null!, EggFinalSlot = null!;

    /// <summary>Where a creature is born, and how high it rises.</summary>
    [Own] public Node CharSlot = null!, CharFinalSlot = null!;

    /// <summary>The little creatures that may hatch.</summary>
    public List<Template> MiniCharList = [];

    /// <summary>Heard when an egg sinks, and when somebody hatches.</summary>
    [SoundKey] public string? EggSound, CharSound;

    Link<EGG> brooded;
    Link<IObject> hatched;
    TimedTask? hatching;

    /// <summary>What is in the nest.</summary>
    public EGG? egg => brooded;

    /// <summary>The creature that hatched last.</summary>
    public IObject? character => hatched;

    /// <summary>Raised with each creature.</summary>
    public event Action<IObject>? OnObjectInstantiated;

    public override Aim Aim => Aim.Into;

    public override bool IsAtRest => hatching is not { IsRunning: true } && base.IsAtRest;

    public override void Init()
    {
        base.Init();
        id = ID.EGG_CREATOR;
    }

    public override bool Suits(IObject thing) => thing is EGG;

    public override bool Accepts(IObject thing) => hatching is not { IsRunning: true } && !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.GlideOnto(Node.ToLocal(EggSlot.Position), atOnce: true);
        brooded = (EGG)thing;
        hatching = Run(GenerateEgg());
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (hatching is not { IsRunning: true }) Get<Animator>()?.RestartIfItHas("wants");
        return true;
    }

    /// <summary>Somebody has thought better of it and taken the egg out again.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != egg) return;
        brooded = null;
        hatching?.Stop();
        Get<Animator>()?.PlayIfItHas("anim0");
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(egg) ?? new JsonObject();
        node["name"] = Name;
        return node;
    }

    /// <summary>An egg that was left in the nest is hatched now.</summary>
    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (MiniCharList.Count == 0) check.Mistake(nameof(MiniCharList), "somebody has to hatch");
    }

    /// <summary>Lets the egg in the nest sink, and its creature come out.</summary>
    public Steps GenerateEgg()
    {
        iSystem.Audio.PlayOneShot(EggSound);
        Get<Animator>()?.PlayIfItHas("anim1");
        egg?.MoveTo(Node.ToLocal(EggFinalSlot.Position), new(Easing.EaseInOutQuad, SinkingSpeed * Stage.TickSeconds), isLocal: true);
        while (egg is { IsMoving: true }) yield return Wait.Frame;
        yield return Wait.Seconds(SecondsOfBrooding);
        if (egg is not { } open) yield break;
        brooded = null;
        open.SetParent(null);
        this.Swallow(open);

        iSystem.Audio.PlayOneShot(CharSound);
        Get<Animator>()?.PlayIfItHas("anim0");
        this.MakeRoomAmong(thing => MiniCharList.Exists(kind => kind.Guid == thing.PrefabGuid));
        var newborn = this.Produce(MiniCharList.GetRandomElement(), CharSlot.Position);
        hatched = newborn;
        OnObjectInstantiated?.Invoke(newborn);
        newborn.MoveTo(CharFinalSlot.Position, new(Easing.EaseOutCubic, RisingSpeed * Stage.TickSeconds));
        yield return Wait.Until(() => character is not { IsMoving: true });
        yield return Wait.Seconds(SecondsAloft);
        // Unless a child was quicker.
        if (character is not { IsSelected: false, Parent: null } risen || risen.Position != CharFinalSlot.Position) yield break;
        this.LetFallBefore(risen);
        (risen as IOSimple)?.IsFresh = true;
    }
}
