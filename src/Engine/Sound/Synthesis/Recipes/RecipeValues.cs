/*
 * Checks and converts single JSON values for the readers of recipes, layers and tunes. The methods
 * extend JsonProperty because its name goes into the message of a mistake. Those that also take a
 * JsonElement read one item of a list under the name of the whole field. Glide and Wobble build on
 * Items, Number and Hertz to read the compound values.
 */
using System.Text.Json;

namespace Wuvi.Engine.Sound.Synthesis.Recipes;

/// <summary>Reads the value of a recipe's field, and names the field when the value is wrong.</summary>
static class RecipeValues
{
    public static double Number(this JsonProperty field, double lowest, double highest) => field.Number(field.Value, lowest, highest);

    public static double Number(this JsonProperty field, JsonElement value, double lowest, double highest)
    {
        if (value.ValueKind != JsonValueKind.Number) throw field.Wants($"a number, not {value.GetRawText()}");
        double number = value.GetDouble();
        // Both bounds are allowed.
        return number >= lowest && number <= highest ? number : throw field.Wants($"a number from {lowest} to {highest}, not {number}");
    }

    public static bool Flag(this JsonProperty field) => field.Value.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw field.Wants("true or false"),
    };

    public static string Text(this JsonProperty field) => field.Text(field.Value);

    public static string Text(this JsonProperty field, JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? value.GetString()! : throw field.Wants($"a text, not {value.GetRawText()}");

    /// <summary>
    /// The comparison heeds upper and lower case, and the message lists the words that would do.
    /// </summary>
    public static string OneOf(this JsonProperty field, IEnumerable<string> known)
    {
        string word = field.Text();
        return known.Contains(word) ? word : throw new RecipeException($"unknown {field.Name} \"{word}\" (use {string.Join(", ", known)})");
    }

    /// <summary>The items of a list; a single value counts as a list of one.</summary>
    public static JsonElement[] Items(this JsonProperty field) =>
        field.Value.ValueKind == JsonValueKind.Array ? [.. field.Value.EnumerateArray()] : [field.Value];

    /// <summary>
    /// Needs exactly two items; both are limited to 0 to 200.
    /// </summary>
    public static Wobble Wobble(this JsonProperty field) => field.Items() is [var rate, var depth]
        ? new(field.Number(rate, 0, 200), field.Number(depth, 0, 200))
        : throw field.Wants("[times per second, depth]");

    /// <summary>One value, a list of values, or a list of [second, value].</summary>
    public static Glide Glide(this JsonProperty field, bool isFrequency = true)
    {
        // The first item decides the form. [440, 880] is two values without times, and [[0, 440],
        // [0.5, 880]] is two values with times. A single pair needs both brackets: [0.5, 440]
        // would be read as two frequencies, and 0.5 is too low for one.
        var items = field.Items();
        // Must come before items[0] is read, which would fail on an empty list.
        if (items.Length == 0) throw field.Wants("at least one value");
        if (items[0].ValueKind != JsonValueKind.Array) return new([.. items.Select(Value)], null, isFrequency);

        // The kind is tested first because GetArrayLength throws on anything but an array.
        if (items.Any(item => item.ValueKind != JsonValueKind.Array || item.GetArrayLength() != 2))
            throw field.Wants("pairs of [second, value]");
        float[] times = [.. items.Select(item => (float)field.Number(item[0], 0, 120))];
        // Sorting must change nothing. Equal times pass, so [[0, 440], [0, 880]] is accepted.
        if (!times.SequenceEqual(times.Order())) throw field.Wants("times that run forwards");
        return new([.. items.Select(item => Value(item[1]))], times, isFrequency);

        // Bounds depend on the use: 20 to 18000 hertz or a note for a frequency, 0 to 4 for
        // anything else, where a note is refused.
        float Value(JsonElement value) => (float)(isFrequency ? field.Hertz(value) : field.Number(value, 0, 4));
    }

    /// <summary>A note, or a number of hertz.</summary>
    static double Hertz(this JsonProperty field, JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? Notation.Hertz(value.GetString()!) : field.Number(value, 20, 18000);

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write "throw" inside an
    /// expression.
    /// </summary>
    public static RecipeException Wants(this JsonProperty field, string what) => new($"\"{field.Name}\" wants {what}");

    public static RecipeException UnknownIn(this JsonProperty field, string owner) => new($"unknown {owner} field \"{field.Name}\"");
}
