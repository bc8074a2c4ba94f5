namespace Wuvi.Engine.Content;

/// <summary>Reads an object of clips; docs/motion.md describes the format.</summary>
sealed class ClipReader(ContentLibrary library, Value source)
{
    /// <summary>The event whose argument is a sound's key.</summary>
    public const string PlaySound = "PlaySound";

    static readonly string[] Settings = ["length", "loop", "offset", "in", "next", "base", "events"];
    static readonly string Aspects = string.Join(", ", Enum.GetNames<Aspect>()).ToLowerInvariant();

    readonly ClipSet set = new();
    readonly HashSet<string> begun = [];

    public ClipSet Read()
    {
        foreach (var (name, value) in source.Entries) Named(name, value);
        return set;
    }

    Clip Named(string name, Value where)
    {
        if (set.Clips.TryGetValue(name, out var known)) return known;
        var value = source[name] ?? throw where.Mistake($"there is no clip \"{name}\"");
        if (!begun.Add(name)) throw where.Mistake($"\"{name}\" rests on itself");
        return set.Clips[name] = value.IsText ? Named(value.Text, value) with { Name = name } : ReadClip(name, value);
    }

    Clip ReadClip(string name, Value value)
    {
        bool loops = value["loop"]?.Flag ?? false;
        var tracks = new Dictionary<int, Track>();
        float lastKey = Stage.TickSeconds;
        foreach (var (entry, keysSource) in value.Entries.Where(pair => !Settings.Contains(pair.Key)))
        {
            var channel = ReadChannel(entry, keysSource);
            var keys = ReadKeys(channel.Aspect, keysSource);
            tracks[set.Channels.IndexOf(channel)] = new Track(keys, channel.Jumps, loops);
            lastKey = Math.Max(lastKey, keys[^1].Time);
        }
        if (value["next"] is { } next && source[next.Text] == null) throw next.Mistake($"there is no clip \"{next.Text}\"");
        if (value["length"] is { Number: <= 0 } empty) throw empty.Mistake("a clip's length must be above 0");
        return new Clip(name)
        {
            Length = value["length"]?.Number ?? lastKey,
            Loops = loops,
            IsOffset = value["offset"]?.Flag ?? false,
            FadeIn = value["in"]?.Number ?? 0,
            Next = value["next"]?.Text,
            Base = value["base"] is { } beneath ? Named(beneath.Text, beneath) : null,
            Events = [.. (value["events"]?.Items ?? []).Select(ReadEvent)],
            Tracks = tracks,
        };
    }

    Channel ReadChannel(string entry, Value where)
    {
        if (entry.Split('.') is not [var node, var what] || !Enum.TryParse<Aspect>(what, ignoreCase: true, out var aspect))
            throw where.Mistake($"unknown entry \"{entry}\"; a track is \"node.what\" with {Aspects}");
        var channel = new Channel(node, aspect);
        if (set.Channels.Contains(channel)) return channel;
        set.Channels.Add(channel);
        set.Sources.Add(where);
        return channel;
    }

    /// <summary>One value for the whole clip, or [[time, value ..., "Ease"], ...].</summary>
    Keyframe[] ReadKeys(Aspect aspect, Value value)
    {
        if (!value.IsList || value.Items is not [{ IsList: true }, ..])
            return [ReadKey(aspect, 0, value.IsList ? value.Items : [value], value)];
        Keyframe[] keys = [.. value.Items.Select(key => key.Items is [var time, ..]
            ? ReadKey(aspect, time.Number, [.. key.Items.Skip(1)], key)
            : throw key.Mistake("a key needs a time"))];
        return keys.Zip(keys.Skip(1)).All(pair => pair.First.Time <= pair.Second.Time)
            ? keys
            : throw value.Mistake("the keys are not in order of time");
    }

    Keyframe ReadKey(Aspect aspect, float time, IReadOnlyList<Value> parts, Value where)
    {
        if (aspect == Aspect.Swap)
        {
            set.Sprites.Add(library.Sprite(parts is [var sprite] ? sprite : throw where.Mistake("a key of \"swap\" needs one sprite")));
            return new(time, new(set.Sprites.Count - 1), null);
        }
        Ease? ease = parts is [.., { IsText: true } name]
            ? Enum.TryParse<Ease>(name.Text, out var known) ? known : throw name.Mistake($"there is no ease \"{name.Text}\"")
            : null;
        float[] numbers = [.. parts.SkipLast(ease == null ? 0 : 1).Select(part => part.Number)];
        return (numbers, aspect) switch
        {
            ([var x, var y], Aspect.Move or Aspect.Stretch) => new(time, new(x, y), ease),
            ([var one], not Aspect.Move) => new(time, new(one), ease),
            _ => throw where.Mistake($"a key of \"{aspect.ToString().ToLowerInvariant()}\" has the wrong count of numbers"),
        };
    }

    ClipEvent ReadEvent(Value value)
    {
        if (value.Items is not [var time, var operation, ..]) throw value.Mistake("an event is [time, \"Operation\", argument]");
        var argument = value.Items.ElementAtOrDefault(2);
        if (operation.Text == PlaySound) library.Sound(argument ?? throw value.Mistake("which sound?"));
        string text = argument is { IsNumber: true } ? FormattableString.Invariant($"{argument.Number}") : argument?.Text ?? "";
        return new(time.Number, operation.Text, text, value);
    }
}
