namespace Wuvi.Engine.Figures;

/// <summary>A thing that is there while a clip plays: a guitar, a rope, hair that stands up. <paramref name="Turn"/> is clockwise.</summary>
sealed record Prop(int Bone, Sprite Sprite, Vector2 Offset, float Turn, bool IsSkin, bool IsOnHead);

/// <summary>A clip for a figure, with what only those have.</summary>
public sealed record FigureClip : Clip
{
    internal FigureClip(Clip plain) : base(plain) { }

    /// <summary>The list that offers it to be chosen; none for a clip that only code asks for.</summary>
    public string? List { get; init; }

    /// <summary>The time at which it is clearest.</summary>
    public float Thumb { get; init; }

    /// <summary>What goes with it when it is chosen from its list.</summary>
    public SoundClip? Sound { get; init; }

    /// <summary>The clip that lies between its base and its own tracks, in the form of the figure's build.</summary>
    internal string? Pose { get; init; }

    internal Prop[] Props { get; init; } = [];

    /// <summary>While it plays there is a guitar or a rope in the hands.</summary>
    public bool BringsThings => Array.Exists(Props, prop => prop is { IsSkin: false, IsOnHead: false });
}
