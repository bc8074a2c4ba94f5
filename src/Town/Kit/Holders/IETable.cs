namespace Wuvi.Kit.Holders;

/// <summary>
/// A table seen from the side. What is let go low before it comes down at its foot; higher up its <see cref="IETableTop"/>s take it, and it
/// saves those in their order.
/// </summary>
public sealed class IETable : IEWall
{
    /// <summary>How near before its foot a thing may land: nearer, what stands on the table would be seen before somebody's face.</summary>
    const float RightBefore = 0.1f;

    /// <summary>The height above its pivot below which things are set down at its foot.</summary>
    [Span] public float tableHalf;

    [Own] List<IETableTop> tops = [];

    public IETable() => isTable = true;

    public override bool SavesItsParts => true;

    public override void Init()
    {
        base.Init();
        tops = [.. Node.GetAllBelow<IETableTop>(includeInactive: true)];
        foreach (var top in tops) top.SetISystem(iSystem);
    }

    public override bool Accepts(IObject thing) => thing.Node != Node.Parent && (IsAtFoot(thing) || TopFor(thing) != null);

    public override float LowestFootOf(IObject thing) => Bottom - (thing.HeldAt != null ? RightBefore : 0);

    protected override void Receive(IObject thing)
    {
        if (IsAtFoot(thing)) ComeDownAt(thing, Bottom);
        else thing.StepsOnto(TopFor(thing)!);
    }

    /// <summary>Somebody who is held before its picture, and is too large for its tops, is not meant to stand behind it.</summary>
    bool IsAtFoot(IObject thing) => thing.ReachesBelow(Node.Position.Y + tableHalf)
        || (thing is { HeldAt: not null } and IInhabitant && TopFor(thing) == null);

    /// <summary>What is let go a little too low for a top was meant for that, and not for the floor behind the table.</summary>
    IETableTop? TopFor(IObject thing)
    {
        float middle = thing.MainCollider.Bounds.Centre.X;
        return !thing.IsCarried ? null : tops.Find(top => middle >= top.Left && middle <= top.Right && thing.ReachesBelow(top.Bottom)
            && thing.GoesTo(top) && top.Suits(thing) && top.Accepts(thing));
    }

    public override JsonNode ToJSON(JsonNode? node = null) =>
        new JsonObject { ["name"] = Name, ["children"] = new JsonArray([.. tops.Select(top => top.ToJSONSafely())]) };

    public override void FromJSON(JsonNode? node)
    {
        foreach (var (top, item) in tops.Zip(node.Items("children"))) Log.Guard(top, top => top.FromJSON(item));
    }

    protected override void Check(SettingsCheck check)
    {
        if (Node.GetBelow<IETableTop>(includeInactive: true) == null)
            check.Mistake(nameof(tableHalf), "it has no IETableTop, which takes what is put on it");
    }
}
