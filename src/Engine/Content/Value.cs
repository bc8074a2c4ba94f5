/*
 * Turns JSON text into a tree of values that each know their file and line. Parse builds the tree;
 * the typed properties read it, and throw a mistake at the value's own place if it is of another
 * kind. Over lays one object on another, which TemplateReader uses for "like"; entries taken over
 * unchanged still point to the file that has them.
 */
using System.Text;
using System.Text.Json;

namespace Wuvi.Engine.Content;

/// <summary>A piece of a content file's JSON that knows where it was written, so that every mistake can be pointed at.</summary>
public sealed class Value
{
    /// <summary>
    /// A string, double, bool, List&lt;Value&gt; or OrderedDictionary&lt;string, Value&gt;, or null
    /// for a null in the JSON.
    /// </summary>
    readonly object? data;

    Value(object? data, string file, int line) => (this.data, File, Line) = (data, file, line);

    public string File { get; }

    public int Line { get; }

    public string Package => File.Split('/')[0];

    /// <summary>The object that this one was laid over.</summary>
    internal Value? Beneath { get; private init; }

    public bool IsText => data is string;

    public bool IsNumber => data is double;

    public bool IsList => data is List<Value>;

    public bool IsObject => data is OrderedDictionary<string, Value>;

    public string Text => data as string ?? throw Mistake("a text is expected here");

    public float Number => data is double number ? (float)number : throw Mistake("a number is expected here");

    public bool Flag => data as bool? ?? throw Mistake("true or false is expected here");

    public IReadOnlyList<Value> Items => data as List<Value> ?? throw Mistake("a list [...] is expected here");

    public OrderedDictionary<string, Value> Entries =>
        data as OrderedDictionary<string, Value> ?? throw Mistake("an object {...} is expected here");

    public Vector2 Pair => new(Numbers(2));

    /// <summary>The text as a GUID: a name without a package belongs to the package of the file that it stands in.</summary>
    public string Guid => GuidOf(Text);

    /// <summary>
    /// Null means that the key is missing. An entry written as null is a Value, and fails when it
    /// is read as any kind.
    /// </summary>
    public Value? this[string key] => Entries.GetValueOrDefault(key);

    public static Value Parse(string json, string file)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(json);
        var reader = new Utf8JsonReader(bytes, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        int line = 1, counted = 0;
        try
        {
            reader.Read();
            var root = Read(ref reader);
            // Reading on past the root throws if anything but white space or comments follows it.
            reader.Read();
            return root;
        }
        catch (JsonException broken)
        {
            // The reader counts lines from 0, and its message ends with a position of its own,
            // which is cut off.
            throw new ContentException(
                file, (int)(broken.LineNumber ?? 0) + 1, "this is no JSON: " + broken.Message.Split(" LineNumber")[0]);
        }

        // Starts with the reader on a value's first token and leaves it on the last one; the loops
        // below rely on that.
        Value Read(ref Utf8JsonReader reader)
        {
            // Counts the newlines since the last value began, so no part of the text is scanned
            // twice. Those around a property's name are counted with its value.
            line += bytes.AsSpan(counted..(int)reader.TokenStartIndex).Count((byte)'\n');
            counted = (int)reader.TokenStartIndex;
            int startLine = line;
            switch (reader.TokenType)
            {
                case JsonTokenType.StartArray:
                    var items = new List<Value>();
                    while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) items.Add(Read(ref reader));
                    return new(items, file, startLine);
                case JsonTokenType.StartObject:
                    var entries = new OrderedDictionary<string, Value>();
                    while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                    {
                        string key = reader.GetString()!;
                        reader.Read();
                        var value = Read(ref reader);
                        if (!entries.TryAdd(key, value)) throw value.Mistake($"\"{key}\" is written twice");
                    }
                    return new(entries, file, startLine);
                case JsonTokenType.String: return new(reader.GetString(), file, line);
                case JsonTokenType.Number: return new(reader.GetDouble(), file, line);
                case JsonTokenType.Null: return new(null, file, line);
                default: return new(reader.GetBoolean(), file, line);
            }
        }
    }

    /// <summary>
    /// In "farm/barn.json", "door" becomes "farm/door", while "yard/door" stays. Only a slash
    /// before the # counts, so "door#a/b" becomes "farm/door#a/b".
    /// </summary>
    internal string GuidOf(string name) => name.Split('#')[0].Contains('/') ? name : File[..(File.LastIndexOf('/') + 1)] + name;

    public ContentException Mistake(string what) => new(File, Line, what);

    public Value Required(string key) => this[key] ?? throw Mistake($"\"{key}\" is missing");

    public float[] Numbers(int count) =>
        IsList && Items.Count == count
            ? [.. Items.Select(item => item.Number)]
            : throw Mistake($"a list of {count} numbers is expected here");

    /// <summary>Refuses every lower-case key but these. Capitalised keys are components, where those are allowed.</summary>
    public void AllowOnly(string[] keys, bool components = false)
    {
        foreach (var (key, value) in Entries)
            if (!keys.Contains(key) && !(components && IsComponent(key)))
                throw value.Mistake($"unknown entry \"{key}\"; here may stand: {string.Join(", ", keys)}");
    }

    /// <summary>Components begin with a capital, or with "io" and a capital.</summary>
    public static bool IsComponent(string key) => key is [>= 'A' and <= 'Z', ..] or ['i', 'o', >= 'A' and <= 'Z', ..];

    /// <summary>This value laid over another: objects are merged entry by entry, everything else is replaced.</summary>
    public Value Over(Value? below)
    {
        if (!IsObject || below is not { IsObject: true }) return this;
        // The copy leaves the lower object as it was. Its keys keep their places and new ones go
        // to the end: {"a": 1, "b": 2} over {"b": 3, "c": 4} gives b 2, c 4, a 1.
        // TemplateReader.AddNodes takes the depth of nodes from this order.
        var merged = new OrderedDictionary<string, Value>(below.Entries);
        foreach (var (key, value) in Entries) merged[key] = value.Over(below[key]);
        return new(merged, File, Line) { Beneath = below };
    }

    /// <summary>This object with its package before each key.</summary>
    internal Value WithGuidKeys() =>
        new(new OrderedDictionary<string, Value>(Entries.Select(entry => KeyValuePair.Create(GuidOf(entry.Key), entry.Value))), File, Line);
}
