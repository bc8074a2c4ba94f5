/*
 * Turns the text of a recipe into a checked Recipe. Fields first gathers the recipe's own fields
 * and those inherited through "like" into one dictionary; Build then sets them on a new Recipe,
 * checks how they fit together and applies the speed last. Read wraps both steps and puts the
 * recipe's name in front of the message when a known kind of fault occurs.
 */
using System.Text.Json;

namespace Wuvi.Engine.Sound.Synthesis.Recipes;

/// <summary>Reads a recipe's text, with the fields it takes over through "like".</summary>
static class RecipeReader
{
    /// <summary>
    /// The recipe itself has depth 0, so five further recipes may follow it; a sixth is refused.
    /// Without the limit, two recipes that are like each other would recurse without end.
    /// </summary>
    const int LongestLikeChain = 5;

    static readonly JsonDocumentOptions AllowingComments = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static Recipe Read(string name, string json, Func<string, string?> readOther)
    {
        try
        {
            // The name in the message is that of the recipe asked for, even when the fault lies in
            // one it is like.
            return Build(name, Fields(json, readOther, depth: 0));
        }
        catch (Exception fault) when (fault is RecipeException or JsonException or InvalidOperationException or FormatException)
        {
            throw new RecipeException($"{name}: {fault.Message}");
        }
    }

    /// <summary>A recipe's own fields, then those it has from the one it is "like", which may be like another.</summary>
    static Dictionary<string, JsonProperty> Fields(string json, Func<string, string?> readOther, int depth)
    {
        if (depth > LongestLikeChain) throw new RecipeException("\"like\" goes round in a circle");
        var fields = new Dictionary<string, JsonProperty>();
        // If a field is written twice, the later one wins.
        foreach (var field in JsonElement.Parse(json, AllowingComments).EnumerateObject()) fields[field.Name] = field;
        if (!fields.TryGetValue("like", out var like)) return fields;

        string other = like.Text();
        // A dot is refused too, so names go without an ending and "../x" is not passed on to
        // readOther.
        if (!other.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '/'))
            throw new RecipeException($"\"{other}\" is no recipe's name");
        string otherJson = readOther(other) ?? throw new RecipeException($"there is no recipe \"{other}\"");
        foreach (var (name, inherited) in Fields(otherJson, readOther, depth + 1))
            if (name != "keys") fields.TryAdd(name, inherited);
        return fields;
    }

    /// <summary>
    /// The checks wait until all fields are set, because they compare fields that may be written in
    /// any order.
    /// </summary>
    static Recipe Build(string name, Dictionary<string, JsonProperty> fields)
    {
        var recipe = new Recipe(name);
        foreach (var field in fields.Values) Set(recipe, field);

        // Silence has to be asked for with both fields, so that forgotten layers are reported as a
        // mistake.
        bool isMeantSilent = recipe.Seconds > 0 && fields.ContainsKey("layers");
        if (recipe is { Layers: [], Tune: null } && !isMeantSilent)
            throw new RecipeException("neither \"layers\" nor \"tune\" (silence is \"layers\": [] with a \"len\")");
        // Seconds is 0 only when "len" is missing, since its lowest value is 0.05. A tune needs
        // none here.
        if (recipe is { Loop: true, Tune: null, Seconds: 0 }) throw new RecipeException("a loop needs \"len\"");
        if (recipe is { Loop: true, Tune: not null, Level.Name: not "music" })
            throw new RecipeException("an endless tune is of the level \"music\", or it plays over the room's own");
        // Must come last, as it changes values already read: with a speed of 2, a "len" of 4
        // becomes 2 seconds and 120 beats a minute become 240. Inherited fields are sped up as
        // well, once, by the nearest "speed".
        if (fields.TryGetValue("speed", out var speed)) recipe.SpeedUp(speed.Number(0.25, 4));
        return recipe;
    }

    static void Set(Recipe recipe, JsonProperty field)
    {
        switch (field.Name)
        {
            // These are used elsewhere or are just remarks; they are listed so that they don't
            // count as unknown.
            case "about" or "like" or "speed": break;
            case "keys": recipe.Keys = [.. field.Items().Select(key => field.Text(key))]; break;
            case "level": recipe.Level = SoundLevel.Named(field.Text()); break;
            case "len": recipe.Seconds = field.Number(0.05, 120); break;
            case "loop": recipe.Loop = field.Flag(); break;
            case "room": recipe.Room = field.Number(0, 1); break;
            case "soft": recipe.SoftHz = field.Number(500, 18000); break;
            case "shift": recipe.Shift = field.Number(-36, 36); break;
            case "vary": recipe.Vary = field.Number(0, 12); break;
            case "db": recipe.Db = field.Number(-30, 10); break;
            case "layers": recipe.Layers = LayerReader.ReadAll(field); break;
            case "tune": recipe.Tune = TuneReader.Read(field.Value); break;
            default: throw field.UnknownIn("recipe");
        }
    }
}
