using Wuvi.Characters.Wearables.Eyes;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>
/// An optician's machine: whoever gives it a lens or glasses sees its numbers, each time in another place. It wears what it was given
/// until that is taken off, or until it gets another.
/// </summary>
public sealed class EyeNumberGame_MSF : IOTapTarget, IStartsAnew
{
    const float ChartSpeed = 5, FadeSpeed = 0.5f, BeforeFace = -1.2f, SizeOnFace = 1.4f;

    /// <summary>The chart with the numbers.</summary>
    [Own] public SpriteRenderer moveObject = null!;

    /// <summary>Where it may be.</summary>
    [Own] public List<Node> MovePositions = [];

    /// <summary>What is seen only with a lens, and only without one.</summary>
    [Own] public List<Node> toActivate = [], toDiactivate = [];

    /// <summary>Where it wears glasses, and where a single lens.</summary>
    [Own] public Node face = null!, monocle = null!;

    /// <summary>Heard when it takes a lens, and at a tap.</summary>
    [SoundKey] public string? takeSound, tapSound;

    Link<IObject> lens;
    TimedTask? move, fade;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.LENS_EYEWEAR;
        Activate(toDiactivate, toActivate);
    }

    public override bool Suits(IObject thing) => thing is EyeWear or Lens_MSF;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        if (lens.Value is { } old) GiveBack(old, thing.Position);
        thing.MoveTo(Wear(thing), isLocal: true);
        iSystem.Audio.PlayOneShot(takeSound);
        Change();
    }

    public override void PutBack(IObject thing) => thing.LocalPosition = Wear(thing);

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IObject thing || thing != lens.Value) return;
        lens = null;
        thing.LocalScaleLerped = Vector2.One;
        Activate(toDiactivate, toActivate);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(tapSound);
        Squash(-1);
        if (lens.Value != null) Change();
        return true;
    }

    public void Activate(List<Node> show, List<Node> hide)
    {
        foreach (var node in hide) node.Show(false);
        foreach (var node in show) node.Show(true);
    }

    /// <summary>The chart goes to another place and fades in.</summary>
    public void Change()
    {
        move?.Stop();
        fade?.Stop();
        move = Run(Gliding._LocalPosLerp(moveObject.Node, MovePositions.GetRandomElement().LocalPosition, ChartSpeed));
        fade = Run(FadeIn(moveObject));
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(lens.Value);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
    }

    static Steps FadeIn(SpriteRenderer sprite)
    {
        for (float alpha = 0; alpha <= 1; alpha += FadeSpeed * Stage.TickSeconds)
        {
            sprite.tint = sprite.tint with { A = alpha };
            yield return Wait.Frame;
        }
        sprite.tint = sprite.tint with { A = 1 };
    }

    /// <summary>Answers where on its face the thing belongs.</summary>
    Vector3 Wear(IObject thing)
    {
        thing.SetParent(this);
        lens = thing;
        Activate(toActivate, toDiactivate);
        thing.LocalRotation = 0;
        thing.LocalScale = new(SizeOnFace);
        return Node.ToLocal((thing is Lens_MSF ? monocle : face).Position).SetZ(BeforeFace);
    }

    void GiveBack(IObject thing, Vector3 place)
    {
        thing.SetParent(null);
        thing.Position = place;
        if (thing.Get<LoosePart>() is { } part) part.GoHome();
        else this.LetFallBefore(thing);
    }
}
