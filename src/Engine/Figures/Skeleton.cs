using System.Collections.Concurrent;

namespace Wuvi.Engine.Figures;

/// <summary>One node of a skeleton. Places are in the space that all drawings of a figure share: drawing units, y down.</summary>
/// <param name="Parent">The place of the bone that it hangs on; -1 for none.</param>
/// <param name="Part">The part of the body whose proportions it has.</param>
/// <param name="Turn">Degrees by which it is always turned.</param>
/// <param name="IsAnchor">It carries things, which grow and shrink with the body but are never distorted by it.</param>
/// <param name="IsCentred">Its sprites have their own pivot on it, so that one drawing serves left and right.</param>
/// <param name="HiddenBy">It is not drawn while a clip has swapped that bone's sprite.</param>
/// <param name="PaintedOn">Its skin is painted onto that bone's, and ends inside the outline of that.</param>
public sealed record Bone(
    string Name, int Parent, Vector2 Pivot, float Order, string Part, float Turn,
    bool IsAnchor, bool IsCentred, string? HiddenBy, string? PaintedOn);

/// <summary>The bones of one side, by their places.</summary>
sealed record Side(bool IsRight, int UpperArm, int Forearm, int Fist, int Glove, int Hold, int Thigh, int Shin, int Foot);

/// <summary>The bones, builds and clips of a figure with two arms and two legs; docs/people.md describes the file.</summary>
public sealed class Skeleton
{
    /// <summary>The point between the soles, and the pivot of drawings that name none.</summary>
    public static readonly Vector2 Ground = new(200, 460), DrawingPivot = new(200, 480);

    readonly Dictionary<string, int> places = [];

    /// <summary>Each takes a moment to work out, and a room needs only a few.</summary>
    readonly Dictionary<string, Lazy<Build>> builds = [];

    readonly ConcurrentDictionary<string, Score> scores = [];
    readonly List<Bone> bones = [];
    readonly List<string> mistakes = [];

    internal Skeleton(ContentLibrary library, Value json)
    {
        json.AllowOnly(["clips", "bones", "builds"]);
        foreach (var (name, entry) in json.Required("bones").Entries) Add(name, entry);
        (Hips, Torso, Head) = (places["hips"], places["Torso"], places["head"]);
        Sides = [SideOf("L"), SideOf("R")];
        Tail = (places[Figure.TailBones[0]], places[Figure.TailBones[1]], places[Figure.TailBones[2]]);

        var clips = json.Required("clips");
        var file = library.Files.Find(AssetKind.Clips, clips.Guid) ?? throw clips.Mistake($"there is no file \"{clips.Guid}.clips.json\"");
        Clips = ReadClips(library, file, json);
        foreach (var (name, parts) in json.Required("builds").Entries)
            builds[name] = new(() => new Build(this, name, parts, parts["like"] is { } like ? BuildNamed(like.Text) : null));
    }

    /// <summary>Parents come before their children.</summary>
    public IReadOnlyList<Bone> Bones => bones;

    public ClipSet Clips { get; }

    /// <summary>Why a package's clips were left out. They are logged when a figure comes onto a stage.</summary>
    public IReadOnlyList<string> Mistakes => mistakes;

    internal int Hips { get; }

    internal int Torso { get; }

    internal int Head { get; }

    /// <summary>The bones of a tail, from the hips to the tip.</summary>
    internal (int Upper, int Lower, int Fluke) Tail { get; }

    /// <summary>Clips move the whole figure as a bone after the last.</summary>
    internal int Root => bones.Count;

    /// <summary>Left, then right.</summary>
    internal Side[] Sides { get; }

    public FigureClip this[string clip] => (FigureClip)Clips.Clips[clip];

    /// <summary>The clips of a list, each under its first name.</summary>
    public List<FigureClip> Listed(string list) =>
        [.. Clips.Clips.Values.Cast<FigureClip>().Where(clip => clip.List == list).DistinctBy(clip => clip.Tracks)];

    internal int? PlaceOf(string bone) => bone == "root" ? Root : places.TryGetValue(bone, out int place) ? place : null;

    internal Build BuildNamed(string name) =>
        builds.GetValueOrDefault(name)?.Value ?? throw new ArgumentException($"there is no build \"{name}\"");

    /// <summary>Few clips have a form of their own for a build, so most builds share their scores.</summary>
    internal Score ScoreOf(List<FigureClip> layers) =>
        scores.GetOrAdd(string.Join('\n', layers.Select(clip => clip.Name)), _ => new Score(this, layers));

    /// <summary>Every other package may bring a file of the same name; its clips are called "package/name".</summary>
    ClipSet ReadClips(ContentLibrary library, Asset file, Value rig)
    {
        var shared = file.ReadJson();
        List<Value> brought = [];
        foreach (var other in library.Files.InEveryPackage(AssetKind.Clips, file.Name).Where(other => other != file))
            try
            {
                brought.Add(other.ReadJson().WithGuidKeys());
            }
            catch (ContentException mistake)
            {
                mistakes.Add(mistake.Message);
            }
        while (true)
        {
            var reader = new FigureClipReader(library, brought.Aggregate(shared, (all, more) => more.Over(all)), this, rig);
            try
            {
                return reader.Read();
            }
            catch (Exception failure) when (brought.Find(clips => clips[reader.Reading.Name] != null) is { } broken)
            {
                brought.Remove(broken);
                mistakes.Add((failure as ContentException ?? reader.Reading.Entry.Mistake(failure.Message)).Message);
            }
        }
    }

    void Add(string name, Value entry)
    {
        entry.AllowOnly(["on", "pivot", "order", "part", "turn", "anchor", "centred", "hiddenBy", "paintedOn"]);
        int parent = entry["on"] is { } on ? PlaceOf(on.Text) ?? throw on.Mistake($"\"{on.Text}\" must be named before \"{name}\"") : -1;
        places[name] = bones.Count;
        bones.Add(new(
            name, parent, entry["pivot"]?.Pair ?? bones[parent].Pivot, entry.Required("order").Number,
            entry["part"]?.Text ?? bones[parent].Part,
            entry["turn"]?.Number ?? 0, entry["anchor"]?.Flag ?? false, entry["centred"]?.Flag ?? false, entry["hiddenBy"]?.Text,
            entry["paintedOn"]?.Text));
    }

    Side SideOf(string side) => new(
        side == "R", places[side + "UHand"], places[side + "LHand"], places[side + "Fist"], places[side + "Glove"], places[side + "Hold"],
        places[side + "ULeg"], places[side + "LLeg"], places[side + "Foot"]);
}
