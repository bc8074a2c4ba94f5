namespace Wuvi.Kit.Machines;

/// <summary>Makes the label on its node a count that calls change, and that is found again as it was left.</summary>
public sealed class IETally : IEntity
{
    const int Most = 99;

    [field: Own] Label Label => field ??= Get<Label>()!;

    [Saved("count")]
    public int Count
    {
        get => (int)Label.Number;
        set => Label.Number = Math.Clamp(value, 0, Most);
    }

    public override void Init() => (MainCollider.Enabled, Count) = (false, Count);

    public void Increase() => Count = Count % Most + 1;
}
