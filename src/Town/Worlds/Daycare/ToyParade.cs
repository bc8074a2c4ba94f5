using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Daycare;

/// <summary>Outlines on which toys have come alive. When the music is over the toys hop off, and look for their outlines again.</summary>
public sealed class ToyParade : Component
{
    /// <summary>The outlines on which the toys come alive.</summary>
    [Own] public List<AnimatedToy> outlines = [];

    /// <summary>Without a toy there the outlines say what is missing.</summary>
    public void LetGo()
    {
        bool isEmpty = true;
        foreach (var outline in outlines)
            if (outline.Release() is { } toy)
            {
                isEmpty = false;
                outline.LetFallBefore(toy);
            }
        if (isEmpty) outlines.ForEach(outline => outline.silvet.Node.SayNo());
    }
}
