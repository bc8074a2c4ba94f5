using Wuvi.Characters.Parts;
using Wuvi.Core.Recipes;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>
/// A bowl. A moment after noodles were dropped on it, a meal stands in place of both, and they come back for the next one. With the bowl
/// comes what else was in it.
/// </summary>
public sealed class IOBowl : IOSimple
{
    const float SecondsToSoak = 1;

    /// <summary>Holds whatever is no noodles.</summary>
    [Own] public BowlInside inside = null!;

    /// <summary>The noodles that it makes.</summary>
    public Template Noodle = null!;

    TimedTask? making;

    public bool IsMaking => making is { IsRunning: true };

    public override bool SavesItsParts => true;

    public override void Init()
    {
        base.Init();
        id = ID.FOOD_BOWL;
        onReleaseFilter.AddInteractors(ID.NOODLE);
        inside.SetISystem(iSystem);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (node != null) node["children"] = inside.ToJSONSafely().Entry("children")?.DeepClone() ?? new JsonArray();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        inside.FromJSON(node);
        base.FromJSON(node);
    }

    /// <summary>Noodles have been let go over it.</summary>
    public void Soak(IONoodle noodles)
    {
        if (IsAway || IsMaking) return;
        Log.Info("Noodle");
        making = Run(MakeNoodle(noodles));
    }

    /// <summary>Not when the child has taken one of them away again. A bowl that has only just come back may come down meanwhile.</summary>
    Steps MakeNoodle(Link<IONoodle> noodles)
    {
        var holder = Parent;
        yield return Wait.Seconds(SecondsToSoak);
        bool isTakenAway = IsSelected || (Parent != holder && !IsComingBack);
        if (isTakenAway || noodles.Value is not { IsSelected: false, IsAway: false, Parent: not CharacterHand } pack) yield break;
        var meal = this.Produce(Noodle, pack.Position);
        var (board, foot) = (pack.Parent, pack.Bottom);
        Log.Info("noodles made");
        pack.OnDump();
        OnDump();
        meal.TakePlace(board, foot);
    }
}
