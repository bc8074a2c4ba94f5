namespace Wuvi.Kit.Machines;

/// <summary>
/// A packing table: a tap packs whatever lies on its tray into a box, which stands there in the tray's place until it is taken.
/// </summary>
public sealed class BoxPacking : IOSimple
{
    const int Puffs = 7;

    /// <summary>The tray whose things are packed.</summary>
    [Own] public IOBasket items = null!;

    /// <summary>The box that it packs into, a <see cref="PackedBox"/>.</summary>
    public Template box = null!;

    /// <summary>Where the foot of the box stands.</summary>
    [Own] public Node boxpos = null!;

    /// <summary>Puffs while it packs.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard while it packs.</summary>
    [SoundKey] public string? packingsound;

    Link<PackedBox> instantiatedbox;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        List<IObject> packed = items.Node.ActiveSelf ? [.. items.Child.Where(thing => !thing.IsSavedByPalette)] : [];
        if (packed.Count == 0)
        {
            Node.SayNo();
            return false;
        }
        poof?.Burst(Puffs);
        iSystem.Audio.PlayOneShot(packingsound);
        Get<Animator>()?.Restart("pack");
        // Not marked as made: thrown into a bin, it comes back with all that is in it.
        var made = iSystem.Make(box.Get<PackedBox>()!, boxpos.Position);
        foreach (var thing in packed) made.Pack(thing);
        SetOut(made);
        made.Squash(-3);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != instantiatedbox.Value) return;
        instantiatedbox = null;
        items.Node.Show(true);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(instantiatedbox.Value);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is not { } item) return;
        iSystem.RestoreHeld(item, thing =>
        {
            if (thing is PackedBox packed) SetOut(packed);
            else thing.OnReleased();
        });
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (box.Get<PackedBox>() == null) check.Mistake(nameof(box), "it has to be a PackedBox");
        check.NeedsClip(nameof(box), Get<Animator>(), "pack");
    }

    void SetOut(PackedBox packed)
    {
        instantiatedbox = packed;
        packed.SetParent(this);
        packed.Node.Position = boxpos.Position;
        items.Node.Show(false);
    }
}
