namespace Wuvi.Kit.Holders;

/// <summary>
/// A table seen from the side. What is let go low before it comes down at its foot; higher up its <see cref="IETableTop"/>s take it, and it saves
/// those in their order.
/// </summary>
public sealed class IETable : IEWall
{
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

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.Node == Node.Parent || interactee.ReachesBelow(Bottom)) return false;
        if (!interactee.ReachesBelow(Node.Position.Y + tableHalf))
            return interactee.IsCarried && tops.Exists(top => HangsBelow(top, interactee) && interactee.StepsOnto(top));
        interactee.DropTo(Bottom, FootZ);
        return true;
    }

    /// <summary>What is let go a little too low for a top was meant for that, and not for the floor behind the table.</summary>
    static bool HangsBelow(IETableTop top, IObject thing)
    {
        float middle = thing.MainCollider.Bounds.Centre.X;
        return middle >= top.Left && middle <= top.Right && thing.ReachesBelow(top.Bottom);
    }

    public override JsonNode ToJSON(JsonNode? node = null) =>
        new JsonObject { ["name"] = Name, ["children"] = new JsonArray([.. tops.Select(top => top.ToJSONSafely())]) };

    public override void FromJSON(JsonNode? node)
    {
        foreach (var (top, item) in tops.Zip(node.Items("children"))) Log.Guard(top, top => top.FromJSON(item));
    }

    protected override void Check(SettingsCheck check)
    {
        if (Node.GetBelow<IETableTop>(includeInactive: true) == null) check.Mistake(nameof(tableHalf), "it has no IETableTop, which takes what is put on it");
    }
}
