namespace Wuvi.Shell.Boards;

/// <summary>Drives or drifts through the view, however long the street is: once out of sight, it comes round again.</summary>
public sealed class Passing : Component, IUpdates
{
    /// <summary>Its way to the right in a second.</summary>
    [Span] public float speed = 1;

    /// <summary>How far beyond the view's edge it goes before it comes in at the other.</summary>
    [Span] public float beyond = 4;

    public void Update()
    {
        if (Stage.Camera.Value is not { } camera) return;
        float middle = camera.Node.Position.X, round = camera.Size.X + 2 * beyond;
        float offset = Node.Position.X + speed * Stage.TickSeconds - middle;
        Node.Position = Node.Position.SetX(middle + MathF.IEEERemainder(offset, round));
    }
}
