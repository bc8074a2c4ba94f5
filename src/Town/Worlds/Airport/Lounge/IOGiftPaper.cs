using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Machines;
using Wuvi.Services;

namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>
/// The paper on a gift table: what is dropped on it disappears in a puff, and a moment later a present comes down there.
/// A tap on the present gives that very thing back.
/// </summary>
public sealed class IOGiftPaper : IOSimple
{
    const float SecondsInSight = 0.5f, SecondsOfWrapping = 1, Fall = 2;

    /// <summary>How far above its own point things are laid on it.</summary>
    [Span] public float localY;

    /// <summary>The depth at which things and presents lie.</summary>
    public float localZ = -Units.LayerDepth / 2;

    /// <summary>Plays "anim0" when a thing disappears.</summary>
    [Own] public Animator? PoofAnim;

    /// <summary>Heard when a thing disappears.</summary>
    [SoundKey] public string? PoofSound;

    /// <summary>The presents, which take turns: templates with a <see cref="NewGift"/>.</summary>
    public List<Template> GiftBox = [];

    int countImg, wrappings;

    public override Aim Aim => Aim.Into;

    public override bool IsAtRest => base.IsAtRest && wrappings == 0;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.GIFTPAPER, true);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>Without anything on it there is nothing to wrap, and it only rustles.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlayPickSound();
        Squash(-2);
        return true;
    }

    /// <summary>Nobody is wrapped, not even in a wheelchair.</summary>
    public override bool Suits(IObject thing) => thing is not IOWrapper && thing.Passengers().Count == 0;

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>
    /// What the child has carried there is wrapped. What comes out of a present there, or is only touched, stays as it is.
    /// </summary>
    protected override void Receive(IObject thing)
    {
        MakeRoom();
        thing.SetParent(this);
        LayDown(thing, thing.ReachesBelow(Top) ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction());
        if (!thing.IsCarried) return;
        thing.TouchCollider.Enabled = false;
        Run(DelayAnim(thing));
    }

    /// <summary>What was being wrapped when the game was killed lies there unwrapped.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        LayDown(thing);
    }

    public Steps DelayAnim(Link<IObject> laid)
    {
        wrappings++;
        try
        {
            yield return Wait.Seconds(SecondsInSight);
            if (laid.Value is not { } thing || thing.Parent != this) yield break;
            thing.ToggleAllColliders(false);
            thing.Node.Visible = false;
            PoofAnim?.Restart("anim0");
            iSystem.Audio.PlayOneShot(PoofSound);
            yield return Wait.For(FadeOut(SecondsOfWrapping, thing));
        }
        finally
        {
            wrappings--;
        }
    }

    public Steps FadeOut(float duration, Link<IObject> hidden)
    {
        yield return Wait.Seconds(duration);
        if (hidden.Value is { } thing && thing.Parent == this) CreateGiftBox(thing);
    }

    /// <summary>Thing and present change places in one tick, so that no file has half of it.</summary>
    public void CreateGiftBox(IObject thing)
    {
        countImg = (countImg + 1) % GiftBox.Count;
        MakeRoom();
        // Not marked as made: thrown into a bin, it comes back with what is in it.
        var present = iSystem.Make(GiftBox[countImg].Get<NewGift>()!, Position);
        thing.Node.Visible = true;
        thing.ToggleAllColliders(true);
        present.Pack(thing);
        new AnalyticsManager.Builder("GiftBoxCreated").Add("Gift", $"{present.Name} created for {thing.Name}").Send();
        present.SetParent(this);
        present.Node.Position = Position + Fall * Vector3.UnitY;
        LayDown(present, LerpFunction.GetGroundHitFunction());
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (GiftBox.Count == 0 || GiftBox.Exists(box => box.Get<NewGift>() == null))
            check.Mistake(nameof(GiftBox), "it has to name presents, each with a NewGift");
        check.NeedsClip(nameof(PoofAnim), PoofAnim, "anim0");
    }

    /// <summary>What lies there, and is not being wrapped, hops to the floor.</summary>
    void MakeRoom()
    {
        foreach (var before in Node.HeldObjects().Where(thing => thing.TouchCollider.Enabled)) this.LetFallBefore(before);
    }

    /// <summary>Its foot on the paper, and no part of it beside that.</summary>
    void LayDown(IObject thing, LerpFunction? landing = null)
    {
        var seat = Node.ToLocal(thing.PositionAfterSettingBottom(Position.Y + localY).SetX(thing.XWithin(Left, Right))).SetZ(localZ);
        if (landing == null) thing.LocalPosition = seat;
        else thing.MoveTo(seat, landing, isLocal: true);
    }
}
