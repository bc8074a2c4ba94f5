/*
 * Adds collider outlines and lines of text to a picture that Screen has already taken from the
 * stage, so they come after the stage's own stamps. Each call of DrawOn also notes the time since
 * the last one. Outlines are stamps of one stretched sprite, and all texts go through a single pen
 * node that Write moves and rewrites.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Wuvi.Engine.Host;

/// <summary>What those who build the game can lay over its picture: shapes and names, frame times and collections.</summary>
public sealed class Inspector
{
    const float LineWidth = 0.025f;

    static readonly Sprite Stroke =
        Sprite.Record("stroke", SKRect.Create(100, 100), new(0, 50), canvas => canvas.DrawColor(SKColors.White));
    static readonly Tint[] LayerColours = [new(0.4f, 0.4f, 0.4f, 0.7f), new(0.9f, 0.1f, 0.3f, 0.8f), new(0.1f, 0.4f, 0.9f, 0.8f)];

    readonly double[] milliseconds = new double[Stage.TicksPerSecond];
    Node? pen;
    long lastPicture = Stopwatch.GetTimestamp();
    int pictures;

    public bool ShowsShapes { get; set; }

    public bool ShowsTimes { get; set; }

    /// <summary>What is written at a node's foot, if there is more to tell about it.</summary>
    public Func<Node, string?>? Remark { get; init; }

    internal void DrawOn(Picture picture, Stage stage)
    {
        // Times are noted even while hidden, in a ring where the newest replaces the oldest. A
        // capture with an inspector counts as a picture too.
        milliseconds[pictures++ % milliseconds.Length] = Stopwatch.GetElapsedTime(lastPicture).TotalMilliseconds;
        lastPicture = Stopwatch.GetTimestamp();
        // The pen has entered one stage, so another stage needs a new pen.
        if (pen?.Stage != stage)
        {
            (pen = new Node("inspector")).Add(new Label { flushLeft = true, size = 22, bold = true });
            pen.Enter(stage);
        }

        if (ShowsShapes && stage.Camera.Value is { } camera)
            foreach (var collider in stage.Colliders.Live)
                if (collider.Node.IsWithin(stage.Root)) Outline(picture, collider, camera.WorldToView);
        if (!ShowsTimes) return;
        string times = FormattableString.Invariant($"picture {milliseconds.Average():0.0} ms, worst {milliseconds.Max():0.0}");
        // Both counts run from the start of the process, and the first includes the collections of
        // the second.
        Write(picture, Camera.OverlayToView, new(-6, 5.5f), $"{times}   collections {GC.CollectionCount(0)} / {GC.CollectionCount(2)}");
    }

    void Outline(Picture picture, Collider collider, Matrix3x2 view)
    {
        bool isNamed = collider.Node.Components.Count > 1;
        Write(picture, view, new(collider.Bounds.Left, collider.Bounds.Top + 0.12f), isNamed ? collider.Name : "");
        if (Remark?.Invoke(collider.Node) is { } remark)
            Write(picture, view, new(collider.Bounds.Left, collider.Bounds.Bottom - 0.12f), remark);
        var outline = collider.Outline;
        for (int i = 0; i < outline.Length; i++)
        {
            // The remainder joins the last corner to the first. A side from (0, 0) to (0, 2) gives
            // length 2 and 90 degrees.
            var way = outline[(i + 1) % outline.Length] - outline[i];
            var place = Pose.Compose(new(way.Length(), LineWidth), float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)), outline[i]);
            picture.Stamp(Stroke, place, LayerColours[collider.layer % LayerColours.Length]);
        }
    }

    void Write(Picture picture, Matrix3x2 view, Vector2 at, string text)
    {
        // One label serves all texts, so the picture must have recorded each before the next call
        // overwrites it.
        pen!.Position = new(at, 0);
        pen.Get<Label>()!.text = text;
        picture.Add(pen, view);
    }
}
