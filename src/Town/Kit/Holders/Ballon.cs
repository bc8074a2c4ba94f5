namespace Wuvi.Kit.Holders;

/// <summary>A balloon that sticks to a car or to a stand for balloons.</summary>
public sealed class Ballon : StickyNotes
{
    const float SinkingSpeed = 2.2f, Sway = 0.3f;

    /// <summary>Painted on it, for puzzles that ask for it.</summary>
    public int ballNumber;

    public override void Init()
    {
        base.Init();
        id = ID.BALLOON;
        onReleaseFilter.AddInteractors(ID.BALLON_STAND);
        onReleaseFilter.RemoveInteractors(ID.STICKYNOTES_HANDLER);
    }

    /// <summary>It sinks slowly, from side to side.</summary>
    public override Steps FallFromAbove(Vector3 target)
    {
        var start = Position;
        float height = Math.Abs(start.Y - target.Y);
        return Tween(Stage.TickSeconds * SinkingSpeed / height, part =>
            Position = Vector3.Lerp(start, target, part).SetZ(target.Z)
                + Vector3.UnitX * Sway * (1 - part) * MathF.Sin(part * height * 1.5f));
    }
}
