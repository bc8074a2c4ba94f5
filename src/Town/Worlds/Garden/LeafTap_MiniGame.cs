namespace Wuvi.Worlds.Garden;

/// <summary>A leaf on the pond: a tap shows its next look.</summary>
public sealed class LeafTap_MiniGame : IOSimpleTap
{
    const string BareKey = "bare", DueKey = "due";

    /// <summary>The number of the look that is the leaf's own.</summary>
    public int correctLeafNo;

    /// <summary>Rings on the water, when the leaf goes and when its flower comes.</summary>
    [Own] public Particles? ripple;

    /// <summary>Heard when its flower opens.</summary>
    [SoundKey] public string? bloomSound;

    Link<LotusBloom_MiniGame> main;

    public bool isCorrect { get; private set; }

    /// <summary>It has made room for its flower, also when that is taken.</summary>
    internal bool IsBare { get; private set; }

    /// <summary>Its flower has not come yet. It does, even if the child leaves meanwhile.</summary>
    internal bool IsDue { get; set; }

    internal bool HasFlower => Node.GetAllBelow<IOSimple>().Count > 1;

    public void checkState() => isCorrect = currentState == correctLeafNo;

    public void StartGame(LotusBloom_MiniGame puzzle)
    {
        main = puzzle;
        checkState();
    }

    public override void OnRoomReady() => main.Value?.Resume();

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        if (main.Value is not { IsFrozen: false } puzzle) return true;
        base.OnTap(point, pointerId);
        checkState();
        puzzle.CheckCompletion();
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        main.Value?.CheckRestart();
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this);
        if (IsBare) node[BareKey] = true;
        if (IsDue) node[DueKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        checkState();
        ShowPictures(!node.Flag(BareKey));
        IsDue = node.Flag(DueKey);
        this.RestoreChildren(node, PutBack);
    }

    internal void ShowPictures(bool shown)
    {
        if (IsBare == shown) ripple?.Emit(Position.AsVector2());
        IsBare = !shown;
        foreach (var picture in Node.GetAllBelow<SpriteRenderer>(includeInactive: true)
            .Where(picture => picture.Node.GetAbove<IOSimple>() == this))
            picture.Enabled = shown;
    }

    internal void Carry(IObject flower)
    {
        PutBack(flower);
        IsDue = false;
        flower.Squash(-3);
        ripple?.Emit(Position.AsVector2());
        iSystem.Audio.PlayOneShot(bloomSound);
    }

    public override void PutBack(IObject flower)
    {
        flower.SetParent(this);
        flower.LocalPosition = new(0, 0, -Units.LayerDepth);
    }
}
