using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bakery;

/// <summary>Packs every cake that is put onto it into a gift box, which waits there until it is taken.</summary>
public sealed class IOCakeWrapper : IOTapTarget
{
    const float MovingStep = 0.1f, WrappingSeconds = 2;
    const int Puffs = 9;

    /// <summary>Where the foot of the cake comes to stand; a third number is its depth.</summary>
    [Place] public Vector3 holdPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>The boxes, each an <see cref="IOCakeBox"/>. One is taken by chance.</summary>
    public List<Template> boxes = [];

    /// <summary>Puffs when the cake is wrapped.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when the cake is wrapped.</summary>
    [SoundKey] public string? poofSound;

    /// <summary>Its clips, if it has any, are "wrapping", and "tapped".</summary>
    [Own] Animator? animator;

    Link<IOCakeBox> box;

    /// <summary>The box that waits on it.</summary>
    public IOCakeBox? child => box;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        (id, animator) = (ID.CAKEWRAPPER, Get<Animator>());
    }

    public override bool Suits(IObject thing) => thing is IOCake;

    /// <summary>Only from a finger: a cake that comes out of its box here would be wrapped again at once.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null && child == null;

    protected override void Receive(IObject thing)
    {
        var cake = (IOCake)thing;
        cake.SetParent(this);
        cake.BeginWork();
        cake.LocalRotationLerped = 0;
        cake.LocalScaleLerped = Vector2.One;
        cake.MoveTo(holdPoint, new(Easing.Linear, MovingStep) { OnFinish = _ => Run(Wrap(cake)) }, isLocal: true);
    }

    /// <summary>What was not yet wrapped is wrapped now.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.GlideOnto(holdPoint, atOnce: true);
        if (thing is IOCakeBox saved) box = saved;
        else if (thing is IOCake cake)
        {
            cake.BeginWork();
            Run(Wrap(cake));
        }
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver == child) box = null;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2);
        animator?.RestartIfItHas("tapped");
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (boxes.Count == 0 || boxes.Exists(template => template.Get<IOCakeBox>() == null))
            check.Mistake(nameof(boxes), "it needs boxes, and each has to be an IOCakeBox");
    }

    /// <summary>There is room for one box: another that was ready before hops to the floor.</summary>
    Steps Wrap(Link<IOCake> wrapped)
    {
        animator?.RestartIfItHas("wrapping");
        yield return Wait.Seconds(WrappingSeconds);
        if (wrapped.Value is not { } cake || cake.Parent != this) yield break;
        poof?.Burst(Puffs);
        iSystem.Audio.PlayOneShot(poofSound);
        if (child is { } before) this.LetFallBefore(before);
        var made = (IOCakeBox)this.Produce(boxes.GetRandomElement(), cake.Position);
        made.Pack(cake);
        made.SetParent(this);
        made.Squash(-4);
        box = made;
        cake.EndWork(made);
    }
}
