namespace Wuvi.Characters.Skin;

/// <summary>The hair styles that a tool or machine of the salon offers.</summary>
public sealed class HairStyleAssetManager : Component
{
    /// <summary>Drawings of hair, in the order in which they are offered.</summary>
    [OnDemand] public SvgDrawing[] styles = [];

    public IReadOnlyList<HairStyle> hairStyles => field ??= [.. styles.Select(drawing => new HairStyle(drawing))];

    public HairStyle? GetHairStyle(int index) => hairStyles.ElementAtOrDefault(index);

    protected override void Awake() => this.PaintAhead(needs => needs.Add(styles));
}
