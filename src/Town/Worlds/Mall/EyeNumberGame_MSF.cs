using Wuvi.Characters.Wearables;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Mall;

/// <summary>
/// An optician's machine: whoever gives it a lens or glasses sees its numbers, each time in another place. It keeps what it was given
/// until it gets another, or a tap.
/// </summary>
public sealed class EyeNumberGame_MSF : IOTapTarget, IStartsAnew
{
    const float ChartSpeed = 5, FadeSpeed = 0.5f;

    /// <summary>The chart.</summary>
    [Own] public SpriteRenderer moveObject = null!;

    /// <summary>Where it may be.</summary>
    [Own] public List<Node> MovePositions = [];

    /// <summary>What is seen only with a lens, and only without one.</summary>
    [Own] public List<Node> toActivate = [], toDiactivate = [];

    /// <summary>Heard when it takes a lens, and when it gives one back.</summary>
    [SoundKey] public string? takeSound, giveSound;

    Link<IObject> lens;
    TimedTask? move, fade;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.LENS_EYEWEAR;
        (takeSound, giveSound) = (iSystem.Audio.GetAudioKey(takeSound), iSystem.Audio.GetAudioKey(giveSound));
        Activate(toDiactivate, toActivate);
    }

    public override bool Suits(IObject thing) => thing is EyeWear or Lens_MSF;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!Suits(interactee)) return false;
        var place = interactee.Position;
        if (lens.Value is { } old) GiveBack(old, place);
        Keep(interactee);
        iSystem.Audio.PlayOneShot(takeSound);
        Change();
        return true;
    }

    /// <summary>Nobody loses glasses in it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-1);
        if (lens.Value is not { } kept) return true;
        iSystem.Audio.PlayOneShot(giveSound);
        GiveBack(kept, kept.Position);
        Activate(toDiactivate, toActivate);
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
        move = Run(Approaching._LocalPosLerp(moveObject.Node, MovePositions.GetRandomElement().LocalPosition, ChartSpeed));
        fade = Run(FadeIn(moveObject));
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(lens.Value);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, Keep);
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

    void Keep(IObject thing)
    {
        Activate(toActivate, toDiactivate);
        lens = thing;
        thing.SetParent(this);
        thing.LocalPosition = MainCollider.shape.Bounds.Centre.AsVector3();
        thing.Node.SetActive(false);
    }

    void GiveBack(IObject thing, Vector3 place)
    {
        lens = null;
        thing.Node.SetActive(true);
        thing.Position = place;
        if (thing.Get<LoosePart>() is { } part) part.GoHome();
        else this.LetFallBefore(thing);
    }
}

/// <summary>A lens for that machine, and for nothing else.</summary>
public sealed class Lens_MSF : IObject
{
    public override void Init()
    {
        id = ID.EYE_WEAR;
        onReleaseFilter.AddInteractors(ID.LENS_EYEWEAR);
    }
}
