/*
 * Draws a scripted run tick by tick and holds it to real time. Seat must come before Watch, for it
 * opens the window, makes the label and drops finger nodes that hang in the former stage's
 * overlay. The window is kept from town to town until Dispose.
 */
using System.Diagnostics;
using Wuvi.Engine.Host;

namespace Wuvi.Playing;

/// <summary>Shows a script in a window at the pace of life, with its fingers and the step that it is at.</summary>
sealed class Audience : IDisposable
{
    const float Nearest = -90;

    readonly List<Node> fingers = [];
    Window? window;
    Label label = null!;
    long lastPicture;

    public string Caption { get; set; } = "";

    public void Seat(Town town)
    {
        if (window == null) (window = new Window("Wuvi", new WindowPlace(FullScreen: false), town)).Open();
        window.Show(town);
        fingers.Clear();
        label = new Node("caption", town.Stage.Overlay) { Position = new(0, 5.45f, Nearest) }.Add(new Label { bold = true, size = 40 });
    }

    public void Watch(Stage stage)
    {
        if (stage.IsHurrying) return;
        label.text = Caption;
        var down = stage.Pointers.Down;
        while (fingers.Count < down.Count) fingers.Add(stage.Content.FindTemplate("shell/finger")!.Instantiate(stage.Overlay));
        // Nodes are reused: after three pointers, a single one leaves nodes 1 and 2 hidden.
        foreach (var (index, finger) in fingers.Index())
        {
            finger.Visible = index < down.Count;
            if (finger.Visible) finger.Position = new(Camera.ViewToOverlay(down[index].Position), Nearest);
        }
        window!.ShowPicture();
        while (Stopwatch.GetElapsedTime(lastPicture).TotalSeconds < Stage.TickSeconds) Thread.Sleep(1);
        // Taken after the wait, so the next tick's work counts towards its own wait.
        lastPicture = Stopwatch.GetTimestamp();
    }

    public void Dispose() => window?.Dispose();
}
