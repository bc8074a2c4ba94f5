namespace Wuvi.Kit.Light;

/// <summary>
/// Something that has colours of its own for day and night, such as stars. All else just gets dark. Its node's pictures, or without any
/// those of its parts, go over from one to the other.
/// </summary>
public sealed class TransitionEffector : Component, IUpdates
{
    /// <summary>What its pictures are multiplied by; with no opacity they are away.</summary>
    public Tint dayColor = Tint.White, nightColor = Tint.White;

    [Own] List<Renderer> pictures = [];
    bool isNight;
    float way;

    public void ChangeToNight() => Turn(true, atOnce: false);

    public void ChangeToDay() => Turn(false, atOnce: false);

    public void Update()
    {
        float wanted = isNight ? 1 : 0, step = Stage.TickSeconds / Nightfall.Seconds;
        if (way != wanted) Show(way + Math.Clamp(wanted - way, -step, step));
    }

    internal void Turn(bool toNight, bool atOnce)
    {
        isNight = toNight;
        if (atOnce) Show(toNight ? 1 : 0);
    }

    protected override void Awake()
    {
        pictures = [.. Node.Components.OfType<Renderer>()];
        if (pictures.Count == 0) pictures = Node.GetAllBelow<Renderer>(includeInactive: true);
        Turn(Node.GetAbove<Nightfall>() is { IsNight: true }, atOnce: true);
    }

    void Show(float to)
    {
        way = to;
        foreach (var picture in pictures) picture.tint = Tint.Lerp(dayColor, nightColor, way);
    }
}
