namespace Wuvi.Core.Assets;

/// <summary>What a thing looks like, where the thing itself is not: on a button, in a window, falling in a game.</summary>
public static class Portraits
{
    /// <summary>Adds all layers that are seen of the thing below that node, as they lie about its pivot.</summary>
    public static void Portray(this Node picture, Template thing)
    {
        foreach (var part in SpriteRenderer.ShownBelow(thing.Root))
            new Node(part.Name, picture) { LocalPosition = part.Node.Position, LocalScale = part.Node.Scale, LocalTurn = part.Node.Turn }
                .Add(new SpriteRenderer { sprite = part.sprite, tint = part.tint, fill = part.fill });
    }
}
