using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>
/// A surprise box: a tap makes it burst, and what was hidden in it stands in its place. Its scene lists that as a thing "in" it.
/// </summary>
public sealed class GiftBox : IOSimpleTap
{
    const string Content = "giftObj";
    const float SecondsUntilPoof = 0.5f, SecondsUntilShown = 0.1f, SecondsUntilGone = 0.3f;

    /// <summary>Plays "anim0" while it bursts.</summary>
    [Own] public Animator? PoofAnim;

    /// <summary>Heard when it bursts.</summary>
    [SoundKey] public string? poofSound;

    /// <summary>Keeps what is in the box out of sight.</summary>
    [Own] Node inside = null!;

    TimedTask? opening;
    bool isOpened;

    public override bool IsAtRest => base.IsAtRest && opening is not { IsRunning: true };

    /// <summary>What is hidden in it.</summary>
    public IObject? giftObj => inside.HeldObjects().FirstOrDefault();

    public override void Init()
    {
        base.Init();
        id = ID.FOOD;
        inside = new("inside");
        inside.SetParent(Node, keepPlace: false);
        inside.SetActive(false);
    }

    public override bool Accepts(IObject thing) => giftObj == null;

    /// <summary>It is filled before the child comes: whatever is let go over it only stands before it.</summary>
    public override float LowestFootOf(IObject thing) => float.PositiveInfinity;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this, inside);
        thing.GlideOnto(default, atOnce: true);
    }

    /// <summary>In a suitcase the box is small, and what comes out of it grows.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject thing) thing.LocalScaleLerped = Vector2.One;
    }

    /// <summary>It opens once, however often it is tapped.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpened || opening is { IsRunning: true }) return true;
        if (giftObj == null) Node.SayNo();
        else opening = Run(DelayAnim());
        return true;
    }

    public Steps DelayAnim()
    {
        Squash(-3);
        yield return Wait.Seconds(SecondsUntilPoof);
        PoofAnim?.Restart("anim0");
        iSystem.Audio.PlayOneShot(poofSound);
        yield return Wait.For(ShowObject());
    }

    /// <summary>Box and content change places in one tick, so that no file has both or neither.</summary>
    public Steps ShowObject()
    {
        yield return Wait.Seconds(SecondsUntilShown);
        if (giftObj is not { } thing) yield break;
        thing.SetParent(null);
        isOpened = true;
        this.BecomePicture();
        moveTask?.Stop();
        SetParent(null);
        ToggleAllColliders(false);
        Node.Position = Position.SetZ(InteractiveSystem.DRAG_Z_ORDER);
        this.Invoke(DestroySceneObject, SecondsUntilGone);
        thing.Position = thing.StartPosition = thing.PositionAfterSettingBottom(Bottom);
        thing.OnReleased();
        thing.Squash(-3);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node[Content] = giftObj?.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry(Content) is { } item) this.RestoreItem(item, inside, PutBack);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(PoofAnim), PoofAnim, "anim0");
    }
}
