namespace Wuvi.Engine.Animation;

/// <summary>Makes an animator's layers seen.</summary>
interface IPoser
{
    void FadeFromHere(float seconds);

    /// <summary>Shows the layers, and says whether a fade is still going on.</summary>
    bool Pose(List<AnimatorLayer> layers, double ownClock, float offset, float seconds);
}

/// <summary>
/// Brings the values of an animator's layers onto its nodes. Only what has changed is written,
/// so that several animators can share a node.
/// </summary>
sealed class Puppet : IPoser
{
    /// <summary>A clip that begins so far away does so on purpose: what has left the room at one side comes back from the other.</summary>
    const float Elsewhere = 1000;

    static readonly Vector2 AsDrawn = new(-1000);

    readonly ClipSet clips;
    readonly Node[] nodes;
    readonly Vector2[] rest, shown, fadingFrom;
    readonly Sprite?[] drawnSprites;
    float fadeSeconds, fadeLeft;

    public Puppet(ClipSet clips, Node[] nodes)
    {
        this.clips = clips;
        this.nodes = nodes;
        rest = [.. nodes.Select((node, i) => RestOf(node, clips.Channels[i].Aspect))];
        shown = [.. rest];
        fadingFrom = [.. rest];
        drawnSprites = [.. nodes.Select(node => node.Get<SpriteRenderer>()?.sprite)];
    }

    public void FadeFromHere(float seconds)
    {
        shown.CopyTo(fadingFrom, 0);
        fadeLeft = fadeSeconds = seconds;
    }

    public bool Pose(List<AnimatorLayer> layers, double ownClock, float offset, float seconds)
    {
        fadeLeft = Math.Max(0, fadeLeft - seconds);
        for (int i = 0; i < nodes.Length; i++)
        {
            bool jumps = clips.Channels[i].Jumps;
            var value = rest[i];
            foreach (var layer in layers)
                if (layer.Clip?.Sample(i, layer.Time, ownClock, offset) is { } wanted)
                    value = Vector2.Lerp(value, wanted, jumps ? MathF.Round(layer.Weight) : layer.Weight);
            if (fadeLeft > 0 && !jumps && (clips.Channels[i].Aspect != Aspect.Alpha || layers[0].Clip?.Switches(i) != true))
            {
                // What has spun does not whirl back.
                var from = fadingFrom[i];
                if (clips.Channels[i].Aspect == Aspect.Turn) from.X = value.X + MathF.IEEERemainder(from.X - value.X, 360);
                if (Vector2.Distance(value, from) < Elsewhere)
                    value = Vector2.Lerp(value, from, Easing.At(Ease.EaseInOutQuad, fadeLeft / fadeSeconds));
            }
            if (value != shown[i]) Write(i, shown[i] = value);
        }
        return fadeLeft > 0;
    }

    static Vector2 RestOf(Node node, Aspect aspect) => aspect switch
    {
        Aspect.Stretch or Aspect.Alpha => Vector2.One,
        Aspect.Hidden => new(node.Visible ? 0 : 1),
        Aspect.Emit => new(node.Get<Particles>()!.playing ? 1 : 0),
        Aspect.Order or Aspect.Swap => AsDrawn,
        _ => Vector2.Zero,
    };

    void Write(int channel, Vector2 value)
    {
        var node = nodes[channel];
        switch (clips.Channels[channel].Aspect)
        {
            case Aspect.Turn: node.Pose.Turn = -value.X; break;
            case Aspect.Move: node.Pose.Move = Units.ToWorld(value); break;
            case Aspect.Stretch: node.Pose.Stretch = value; break;
            case Aspect.Alpha: node.Pose.Alpha = Math.Clamp(value.X, 0, 1); break;
            case Aspect.Order: node.Pose.Depth = value == AsDrawn ? 0 : -(value.X + 0.1f) * Units.LayerDepth - node.LocalPosition.Z; break;
            case Aspect.Hidden: node.Visible = value.X == 0; break;
            case Aspect.Emit: node.Get<Particles>()!.playing = value.X != 0; break;
            case Aspect.Swap:
                node.Get<SpriteRenderer>()!.sprite = value == AsDrawn ? drawnSprites[channel] : clips.Sprites[(int)value.X];
                break;
        }
    }
}
