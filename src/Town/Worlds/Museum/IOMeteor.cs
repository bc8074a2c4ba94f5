namespace Wuvi.Worlds.Museum;

/// <summary>A meteor that turns without end. Each tap cracks a gem out of it: each of its gems once in a visit.</summary>
public sealed class IOMeteor : IObject, IStartsAnew
{
    const float DegreesPerSecond = 45;
    const int Crumbs = 10;

    /// <summary>The gems that are in the meteor.</summary>
    public List<Template> gems = [];

    /// <summary>Where on it they can come out.</summary>
    [Own] public List<Node> gemPosition = [];

    /// <summary>Crumbs that fly when a gem comes out.</summary>
    [Own] public Particles? blastEffect;

    /// <summary>Heard when a gem comes out.</summary>
    [SoundKey] public string? gemSpawnedSound;

    readonly Links<IObject> removedGems = new();
    List<Template> availableGems = [];

    public override void Init() => (id, isStatic, availableGems) = (ID.MYSTERY_BOX, true, [.. gems]);

    public override void IUpdate()
    {
        base.IUpdate();
        Node.LocalTurn = float.Ieee754Remainder(Node.LocalTurn - DegreesPerSecond * Stage.TickSeconds, 360);
        for (int i = 0; i < removedGems.Count; i++) removedGems[i].Node.LocalTurn = -Node.LocalTurn;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Stage.Random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(gemPosition));
        if (availableGems.Count == 0 || gemPosition.Find(place => place.HeldObjects().Count == 0) is not { } spot)
        {
            Node.SayNo();
            return true;
        }
        for (int i = 0; i < Crumbs; i++) blastEffect?.Emit(spot.Position.AsVector2());
        iSystem.Audio.PlayOneShot(gemSpawnedSound);
        var template = availableGems.GetRandomElement();
        availableGems.Remove(template);
        var gem = template.Instantiate(iSystem.Node, spot.Position).Get<IObject>()!;
        gem.SetISystem(iSystem);
        gem.SetParent(this, spot);
        gem.LocalPosition = new(0, 0, -Units.LayerDepth);
        gem.Node.LocalTurn = -Node.LocalTurn;
        gem.LocalScale = Vector2.Zero;
        gem.LocalScaleLerped = Vector2.One;
        removedGems.Add(gem);
        Squash(-1.5f);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject gem) return;
        removedGems.Remove(gem);
        (gem.LocalScale, gem.LocalRotation) = (Vector2.One, 0);
    }
}
