/*
 * Reads the clips of a figure on top of what ClipReader does for plain ones. ChannelOf checks
 * entry names against the skeleton, ReadTracks adds the face and the mirrored second half, and
 * Finish wraps the plain clip in a FigureClip. The skeleton's bones must be in place before
 * reading, as it does in its constructor. A mistake is thrown, and Skeleton.ReadClips then drops
 * the package that brought the clip and reads again with a new reader, or lets the exception pass.
 */
using System.Globalization;

namespace Wuvi.Engine.Figures;

/// <summary>Reads a figure's clips, which may say more than a thing's; docs/people.md describes what.</summary>
sealed class FigureClipReader(ContentLibrary library, Value source, Skeleton skeleton, Value rig) : ClipReader(library, source)
{
    /// <summary>
    /// It gives no sprite, so the joint shows its own skin again.
    /// </summary>
    const string OwnFace = "idle";
    const float UsualFade = 0.15f;

    static readonly string[] Settings = ["mirror", "face", "pose", "wear", "list", "thumb", "sound"];
    static readonly string[] Face = ["mouth", "rightEyeBall", "leftEyeBall", "eyebrow"];

    protected override bool IsSetting(string entry) => base.IsSetting(entry) || Settings.Contains(entry);

    protected override Channel ChannelOf(string entry, Value where)
    {
        var channel = entry.Contains('@') ? new Channel(entry, Aspect.Reach)
            : entry.Split('.') is [var bone, "bend"] ? new Channel(bone, Aspect.Bend)
            : base.ChannelOf(entry, where);
        if (channel.Aspect is Aspect.Alpha or Aspect.Emit) throw where.Mistake($"a figure has no \"{entry}\"");
        // Score.LineOf later takes these places without a check, so an unknown name must stop
        // here. "root" passes as the whole figure.
        foreach (string name in channel.Node.Split('@')) BoneOf(name, where);
        return channel;
    }

    /// <summary>"sad" is the same part of face-sad.svg, beside the clip or else beside the rig.</summary>
    protected override Sprite? SpriteOf(Channel channel, Value name) => name.Text == OwnFace
        ? null
        : Library.FindSprite($"{name.GuidOf("face-" + name.Text)}#{channel.Node}")
            ?? Library.FindSprite($"{rig.GuidOf("face-" + name.Text)}#{channel.Node}")
            ?? throw name.Mistake($"there is no face \"{name.Text}\"");

    protected override Dictionary<Channel, Keyframe[]> ReadTracks(Value clip)
    {
        var tracks = base.ReadTracks(clip);
        // TryAdd lets a part's own track win; the face only fills the others.
        if (clip["face"] is { } face)
            foreach (var channel in Face.Select(part => Enlist(new(part, Aspect.Swap), face)))
                tracks.TryAdd(channel, ReadKeys(channel, face));
        if (!IsMirrored(clip)) return tracks;

        // The file gives the length of one half, and Finish doubles it.
        float half = clip.Required("length").Number;
        // The second half is the other side's first half, mirrored. If that begins at 0, its first
        // key lands exactly on the half, so own keys from there on give way to it. A bone without
        // a side is its own other side.
        return tracks.ToDictionary(track => track.Key, track => tracks.GetValueOrDefault(OtherSideOf(track.Key)) is { } other
            ? [.. track.Value.Where(key => key.Time < half || other[0].Time > 0), .. other.Select(key => Mirrored(key, track.Key, half))]
            : track.Value);
    }

    protected override Clip Finish(Clip plain, Value clip) => new FigureClip(plain)
    {
        Length = plain.Length * (IsMirrored(clip) ? 2 : 1),
        Events = [.. plain.Events, .. IsMirrored(clip) ? plain.Events.Select(one => one with { Time = one.Time + plain.Length }) : []],
        FadeIn = clip["in"]?.Number ?? UsualFade,
        Pose = clip["pose"] is { } pose ? Named(pose).Name : null,
        List = clip["list"]?.Text,
        Thumb = clip["thumb"]?.Number ?? 0,
        Sound = clip["sound"] is { } sound ? Library.Sound(sound) : null,
        Props = clip["wear"] is { } wear ? [.. wear.Items.Select(ReadProp)] : (plain.Base as FigureClip)?.Props ?? [],
    };

    static bool IsMirrored(Value clip) => clip["mirror"]?.Flag ?? false;

    static Channel OtherSideOf(Channel channel) => channel with { Node = string.Join('@', channel.Node.Split('@').Select(OtherSideOf)) };

    /// <summary>
    /// The capital after L or R is needed: "LFoot" becomes "RFoot", but "Lfoot" stays.
    /// </summary>
    static string OtherSideOf(string bone) => bone switch
    {
        ['L', >= 'A' and <= 'Z', ..] => "R" + bone[1..],
        ['R', >= 'A' and <= 'Z', ..] => "L" + bone[1..],
        ['l', 'e', 'f', 't', .. var rest] => "right" + rest,
        ['r', 'i', 'g', 'h', 't', .. var rest] => "left" + rest,
        _ => bone,
    };

    /// <summary>
    /// Reach is mirrored about the ground's X of 200, so 150 becomes 250. Bend stays as it is,
    /// because Posture picks its sign by side.
    /// </summary>
    static Keyframe Mirrored(Keyframe key, Channel channel, float later) => key with
    {
        Time = key.Time + later,
        Value = channel.Aspect switch
        {
            Aspect.Turn => -key.Value,
            Aspect.Move => key.Value with { X = -key.Value.X },
            Aspect.Reach => key.Value with { X = 2 * Skeleton.Ground.X - key.Value.X },
            _ => key.Value,
        },
    };

    int BoneOf(string name, Value where) => skeleton.PlaceOf(name) ?? throw where.Mistake($"there is no bone \"{name}\"");

    /// <summary>"bone drawing", then dx, dy and degrees if needed. Of a "drawing#layer" it is that layer alone.</summary>
    Prop ReadProp(Value entry)
    {
        if (entry.Text.Split(' ') is not [var bone, var name, .. var rest] || Library.FindSprite(entry.GuidOf(name)) is not { } sprite)
            throw entry.Mistake("a thing to wear is \"bone drawing dx dy degrees\", and its drawing must exist");
        // The zeros fill in what is left out: "5" alone gives the offset (5, 0) and no turn.
        float[] numbers = [.. rest.Select(word => float.Parse(word, CultureInfo.InvariantCulture)), 0, 0, 0];
        Keep(sprite);
        return new(BoneOf(bone, entry), sprite, new(numbers), numbers[2],
            Library.FindDrawing(entry.GuidOf(name))?.Layers[0].TintedAs == "skin", bone == "head");
    }
}
