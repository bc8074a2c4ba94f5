namespace Wuvi.Worlds.Daycare;

/// <summary>A castle to be built: each piece has a place of its own, and finds it from wherever it is let go on the castle.</summary>
public sealed class Castle : IOTapTarget
{
    /// <summary>With so many offered it sounds like a castle.</summary>
    const int PiecesOfACastle = 3;

    /// <summary>The places, in the order of the pieces' numbers.</summary>
    [Own] public List<Node> slot = [];

    /// <summary>Heard with the third piece, and with each one after that.</summary>
    [SoundKey] public string? medivalSound;

    /// <summary>Flies when the last place is filled.</summary>
    [Own] public Particles? sparkle;

    /// <summary>How many pieces the child has offered it in this visit.</summary>
    public int counter { get; private set; }

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.CASTLE, true);
    }

    public override bool Suits(IObject thing) => thing is Castle_pieces;

    public override bool Accepts(IObject thing) => FreePlaceOf((Castle_pieces)thing) != null;

    protected override void Receive(IObject thing)
    {
        CountOffer();
        Hold(thing, atOnce: false);
        if (slot.TrueForAll(full => full.HeldObjects().Count > 0)) sparkle?.Burst(30);
    }

    public override void PutBack(IObject thing) => Hold(thing, atOnce: true);

    /// <summary>A piece whose place is taken has been offered as well.</summary>
    public override void ShowRefusal()
    {
        CountOffer();
        base.ShowRefusal();
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = slot.SelectMany(place => place.HeldObjects()).ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, piece =>
            {
                if (!OnHandleInteractee(piece)) piece.OnReleased();
            });
    }

    void CountOffer()
    {
        if (++counter >= PiecesOfACastle) iSystem.Audio.PlayOneShot(medivalSound);
    }

    void Hold(IObject piece, bool atOnce)
    {
        piece.SetParent(this, FreePlaceOf((Castle_pieces)piece));
        piece.GlideOnto(default, atOnce);
    }

    Node? FreePlaceOf(Castle_pieces piece) =>
        slot.ElementAtOrDefault(piece.piecenumber) is { } place && place.HeldObjects().Count == 0 ? place : null;
}
