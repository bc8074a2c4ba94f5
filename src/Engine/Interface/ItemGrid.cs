namespace Wuvi.Engine.Interface;

/// <summary>Lays out whatever hangs under its node in rows, as large as fits. Who comes in grows into place.</summary>
public sealed class ItemGrid : Component, ILateUpdates
{
    const float Softness = 0.3f;

    /// <summary>The room that they have, centred on the node.</summary>
    [Size] public Vector2 size = Vector2.One;

    /// <summary>The room of one at its own size.</summary>
    [Size] public Vector2 itemSize = Vector2.One;

    /// <summary>How many stand side by side at the most; 0 for any number.</summary>
    public int mostColumns;

    /// <summary>What is taken from the room at the left and at the bottom.</summary>
    public Vector2 Inset { get; set; }

    public void LateUpdate()
    {
        // By index, for this runs in every tick and may allocate nothing.
        int count = 0;
        for (int i = 0; i < Node.Children.Count; i++)
            if (Node.Children[i].ActiveSelf) count++;
        if (count == 0) return;

        var (room, columns, scale) = (size - Inset, 1, 0f);
        for (int tried = 1; tried <= (mostColumns > 0 ? mostColumns : count); tried++)
        {
            float fitting = Math.Min(room.X / tried / itemSize.X, room.Y / ((count + tried - 1) / tried) / itemSize.Y);
            if (Math.Min(fitting, 1) >= scale) (columns, scale) = (tried, Math.Min(fitting, 1));
        }
        int rows = (count + columns - 1) / columns, index = 0;
        var first = Inset / 2 + new Vector2(1 - columns, rows - 1) / 2 * itemSize * scale;
        for (int i = 0; i < Node.Children.Count; i++)
        {
            if (Node.Children[i] is not { ActiveSelf: true } child) continue;
            var place = first + new Vector2(index % columns, -(index / columns)) * itemSize * scale;
            // What has just come in begins at its place, small.
            bool isNew = child.LocalPosition == default;
            child.LocalScale = new(isNew ? scale / 2 : float.Lerp(child.LocalScale.X, scale, Softness));
            child.LocalPosition = new(isNew ? place : Vector2.Lerp(child.LocalPosition.AsVector2(), place, Softness), -0.01f);
            index++;
        }
    }
}
