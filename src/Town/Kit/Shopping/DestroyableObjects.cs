using Wuvi.Kit.Puzzles;

namespace Wuvi.Kit.Shopping;

/// <summary>
/// A prop that belongs to its room: it can be carried about, and is back at its place at the next visit. It stands among the "fixed", with
/// a <see cref="StrayPart"/> beside it.
/// </summary>
public sealed class DestroyableObjects : IOSimple
{
    public override JsonNode? ToJSON(JsonNode? node = null) => null;

    public override void FromJSON(JsonNode? node) { }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<StrayPart>() == null) check.Mistake(nameof(StrayPart), "it has to stand beside it");
    }
}
