/*
 * Turns a JSON object of clips into a ClipSet, refusing mistakes with the place where they were
 * written. Read goes through the entries in order, but a clip that another one rests on is read at
 * that moment and then found in the set. ReadClip takes the tracks first, then settings and
 * events, and lets Finish have the last word. Channels and sprites are pooled for the whole set,
 * and tracks and swap keys refer to them by index. Subclasses can change which entries are tracks,
 * what they mean and how a clip is completed.
 */
namespace Wuvi.Engine.Content;

/// <summary>Reads an object of clips; docs/motion.md describes the format.</summary>
class ClipReader(ContentLibrary library, Value source)
{
    /// <summary>The event whose argument is a sound's key.</summary>
    public const string PlaySound = "PlaySound";

    static readonly string[] Settings = ["length", "loop", "offset", "in", "next", "base", "events"];
    static readonly string[] Aspects = ["turn", "move", "stretch", "alpha", "order", "hidden", "emit", "swap"];

    readonly ClipSet set = new();
    /// <summary>
    /// Names whose reading has started. One that is here but not yet in the set is still being read
    /// further up the call stack.
    /// </summary>
    readonly HashSet<string> begun = [];
    /// <summary>
    /// One set of sprites for each clip being read, the innermost on top, since a base is read in
    /// the middle of its clip.
    /// </summary>
    readonly Stack<HashSet<Sprite>> shown = [];

    /// <summary>The clip that it has come to: after a failure, the one that could not be read.</summary>
    public (string Name, Value Entry) Reading { get; private set; }

    protected ContentLibrary Library => library;

    public ClipSet Read()
    {
        foreach (var (name, value) in source.Entries)
        {
            // Set before reading, so that it still names the entry when an exception ends the
            // loop. A base read on the way does not change it.
            Reading = (name, value);
            Named(name, value);
        }
        return set;
    }

    protected Clip Named(Value name)
    {
        var clip = Named(NameOf(name), name);
        // What a base can show, the clip above it can show too. For an alias at the top level the
        // stack is empty and there is nothing to add to.
        if (shown.TryPeek(out var sprites)) sprites.UnionWith(clip.Sprites);
        return clip;
    }

    /// <summary>Where several packages bring clips, the own one's go first.</summary>
    string NameOf(Value name) => source[name.Guid] != null ? name.Guid : name.Text;

    Clip Named(string name, Value where)
    {
        if (set.Clips.TryGetValue(name, out var known)) return known;
        var value = source[name] ?? throw where.Mistake($"there is no clip \"{name}\"");
        // If "a" has the base "b" and "b" the base "a", the second call for "a" finds it begun but
        // not in the set, and stops here instead of recursing without end.
        if (!begun.Add(name)) throw where.Mistake($"\"{name}\" rests on itself");
        return set.Clips[name] = value.IsText ? Named(value) with { Name = name } : ReadClip(name, value);
    }

    Clip ReadClip(string name, Value value)
    {
        shown.Push([]);
        bool loops = value["loop"]?.Flag ?? false;
        var tracks = ReadTracks(value);
        // The next clip is only looked up, not read, so two clips may follow each other in a
        // circle, which a base may not.
        if (value["next"] is { } next && source[NameOf(next)] == null) throw next.Mistake($"there is no clip \"{next.Text}\"");
        if (value["length"] is { Number: <= 0 } empty) throw empty.Mistake("a clip's length must be above 0");
        // Without a length the last key of the longest track decides, but never less than one
        // tick, which also covers a clip without tracks. The tracks' keys are places in
        // set.Channels, so ReadTracks must have enlisted every channel by now.
        var clip = new Clip(name)
        {
            Length = value["length"]?.Number ?? tracks.Values.Select(keys => keys[^1].Time).Append(Stage.TickSeconds).Max(),
            Loops = loops,
            IsOffset = value["offset"]?.Flag ?? false,
            FadeIn = value["in"]?.Number ?? 0,
            Next = value["next"] is { } then ? NameOf(then) : null,
            Base = value["base"] is { } beneath ? Named(beneath) : null,
            Events = [.. (value["events"]?.Items ?? []).Select(ReadEvent)],
            Tracks = tracks.ToDictionary(track => set.Channels.IndexOf(track.Key), track => new Track(track.Value, track.Key.Jumps, loops)),
        };
        // Finish runs before the pop, so sprites that it keeps still count for this clip.
        return Finish(clip, value) with { Sprites = [.. shown.Pop()] };
    }

    protected virtual bool IsSetting(string entry) => Settings.Contains(entry);

    protected virtual Clip Finish(Clip plain, Value clip) => plain;

    /// <summary>The sprite that a swap names; none is the one that the node has by itself.</summary>
    protected virtual Sprite? SpriteOf(Channel channel, Value name) => library.Sprite(name);

    /// <summary>
    /// "arm.turn" becomes the node "arm" and Aspect.Turn. Bend and Reach are not among the accepted
    /// words, so they are refused here unless a subclass takes them.
    /// </summary>
    protected virtual Channel ChannelOf(string entry, Value where) => entry.Split('.') is [var node, var what] && Aspects.Contains(what)
        ? new Channel(node, Enum.Parse<Aspect>(what, ignoreCase: true))
        : throw where.Mistake($"unknown entry \"{entry}\"; a track is \"node.what\" with {string.Join(", ", Aspects)}");

    protected virtual Dictionary<Channel, Keyframe[]> ReadTracks(Value clip) => clip.Entries.Where(entry => !IsSetting(entry.Key))
        .Select(entry => (Channel: Enlist(ChannelOf(entry.Key, entry.Value), entry.Value), Keys: entry.Value))
        .ToDictionary(track => track.Channel, track => ReadKeys(track.Channel, track.Keys));

    /// <summary>Answers its place among the sprites that the clips may show.</summary>
    protected int Keep(Sprite sprite)
    {
        // Needs a clip in the course of being read, as Peek throws on an empty stack. The index
        // stays valid because sprites are only appended.
        shown.Peek().Add(sprite);
        if (!set.Sprites.Contains(sprite)) set.Sprites.Add(sprite);
        return set.Sprites.IndexOf(sprite);
    }

    /// <summary>
    /// Channels and Sources grow together, so one index fits both; the source is the entry that
    /// named the channel first.
    /// </summary>
    protected Channel Enlist(Channel channel, Value where)
    {
        if (set.Channels.Contains(channel)) return channel;
        set.Channels.Add(channel);
        set.Sources.Add(where);
        return channel;
    }

    /// <summary>One value for the whole clip, or [[time, value ..., "Ease"], ...].</summary>
    protected Keyframe[] ReadKeys(Channel channel, Value value)
    {
        // A list whose first item is no list is a single key at time 0: [3, 4] is one move, [[0,
        // 3, 4], [1, 5, 6]] are two keys. An empty list also goes this way and fails in ReadKey,
        // so a track always has a key.
        if (!value.IsList || value.Items is not [{ IsList: true }, ..])
            return [ReadKey(channel, 0, value.IsList ? value.Items : [value], value)];
        Keyframe[] keys = [.. value.Items.Select(key => key.Items is [var time, ..]
            ? ReadKey(channel, time.Number, [.. key.Items.Skip(1)], key)
            : throw key.Mistake("a key needs a time"))];
        // Equal times are allowed: the later key then wins, and the value jumps.
        return keys.Zip(keys.Skip(1)).All(pair => pair.First.Time <= pair.Second.Time)
            ? keys
            : throw value.Mistake("the keys are not in order of time");
    }

    Keyframe ReadKey(Channel channel, float time, IReadOnlyList<Value> parts, Value where)
    {
        var aspect = channel.Aspect;
        if (aspect == Aspect.Swap)
        {
            var sprite = SpriteOf(channel, parts is [var one] ? one : throw where.Mistake("a key of \"swap\" needs one sprite"));
            return new(time, new(sprite == null ? -1 : Keep(sprite)), null);
        }
        // A text at the end is the ease and is left out of the numbers.
        Ease? ease = parts is [.., { IsText: true } name]
            ? Enum.TryParse<Ease>(name.Text, out var known) ? known : throw name.Mistake($"there is no ease \"{name.Text}\"")
            : null;
        float[] numbers = [.. parts.SkipLast(ease == null ? 0 : 1).Select(part => part.Number)];
        // One number fills both halves of the vector, so a stretch of 1.2 applies to width and
        // height alike, while a move needs both numbers.
        return (numbers, aspect) switch
        {
            ([var x, var y], Aspect.Move or Aspect.Stretch or Aspect.Reach) => new(time, new(x, y), ease),
            ([var one], not (Aspect.Move or Aspect.Reach)) => new(time, new(one), ease),
            _ => throw where.Mistake($"a key of \"{aspect.ToString().ToLowerInvariant()}\" has the wrong count of numbers"),
        };
    }

    ClipEvent ReadEvent(Value value)
    {
        if (value.Items is not [var time, var operation, ..]) throw value.Mistake("an event is [time, \"Operation\", argument]");
        var argument = value.Items.ElementAtOrDefault(2);
        // Written invariantly, so that 0.5 does not become "0,5" under another culture. A missing
        // argument is an empty text, except for a sound, which must be named.
        string text = argument is { IsNumber: true } ? FormattableString.Invariant($"{argument.Number}") : argument?.Text ?? "";
        if (operation.Text == PlaySound) text = library.Sounds.WholeKey(argument ?? throw value.Mistake("which sound?"));
        return new(time.Number, operation.Text, text, value);
    }
}
