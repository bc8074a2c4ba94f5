namespace Wuvi.Kit.Pets;

/// <summary>An aquarium. Fish swim to and fro between its walls, each at the height at which it was let go.</summary>
public class IOFishTank : IObject
{
    /// <summary>Fish that nobody has put there take these heights in turn; 0 is the sand, 1 the surface.</summary>
    static readonly float[] heights = [0.85f, 0.1f, 0.48f];

    /// <summary>Where the fish swim.</summary>
    [Own] public Collider areaLimit = null!;

    /// <summary>The depth at which the fish swim, before the water and behind the glass.</summary>
    public float localZ;

    /// <summary>Half the seconds from one wall to the other and on to the way back; 0 leaves it to chance.</summary>
    public float time;

    /// <summary>What <see cref="ChangeColor"/> dyes.</summary>
    [Own] public List<SpriteRenderer> waterSprites = [];

    readonly Links<IOFishes> child = new();

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.FISHTANK;

    public override bool Suits(IObject thing) => thing is IOFishes;

    public override bool Accepts(IObject thing) => thing.FinalBox.Size.X <= Width;

    public override float LowestFootOf(IObject thing) => Bottom;

    public override bool IsReachedBy(IObject thing) => base.IsReachedBy(thing) && thing.Left >= Left && thing.Right <= Right;

    protected override void Receive(IObject thing)
    {
        var water = areaLimit.Bounds;
        thing.Position = thing.Position.SetX(thing.XWithin(water.Left, water.Right));
        float y = thing.HeldAt == null ? water.Bottom + water.Size.Y * heights[child.Count % heights.Length] : thing.Position.Y;
        LetSwim((IOFishes)thing, y);
    }

    /// <summary>
    /// What was meant for it and cannot swim there lands on the floor in front. So does everything where it stands out in the room,
    /// for through its glass no finger could reach what lies behind.
    /// </summary>
    public override bool Obstructs(IObject thing) => (thing.onReleaseFilter.IsMatch(id) || Position.Z < 0) && !thing.ReachesBelow(Bottom);

    public void StartFloating(IOFishes fish)
    {
        if (time == 0) time = Stage.RandomBetween(2.5f, 5);
        fish.StartFloating(this);
    }

    /// <summary>For clips' events: all fish take fright, or leap.</summary>
    public void StartAnimation() => Play("anim1");

    /// <summary>For clips' events: the fish swim on quietly.</summary>
    public void StopAnimation() => Play("anim0");

    /// <summary>A small step of the water towards that colour; called in every tick it is a slow change.</summary>
    public void ChangeColor(Tint colour)
    {
        foreach (var water in waterSprites) water.tint = Tint.Lerp(water.tint, colour, Stage.TickSeconds / 2);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is not IOFishes fish) return;
        child.Remove(fish);
        // It may have been turning round just then.
        fish.LocalScale = Vector2.One;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = child.Where(fish => fish.Parent == this).ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, thing =>
            {
                if (thing is IOFishes fish) LetSwim(fish, fish.Position.Y);
                else thing.OnReleased();
            });
    }

    void LetSwim(IOFishes fish, float y)
    {
        var water = areaLimit.Bounds;
        fish.SetParent(this);
        (fish.LocalScale, fish.LocalRotation) = (Vector2.One, 0);
        var box = fish.FinalBox;
        fish.Node.Position = new(fish.Position.X, Holding.Between(y, water.Bottom - box.Bottom, water.Top - box.Top), 0);
        child.Add(fish);
        StartFloating(fish);
    }

    void Play(string clip)
    {
        foreach (var fish in child) fish.Get<Animator>()?.RestartIfItHas(clip);
    }
}
