using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Wuvi.Core.Storage;

/// <summary>Reads saved JSON leniently: what is missing or of the wrong kind reads as none, and nothing throws.</summary>
public static partial class Json
{
    /// <summary>As deep as <see cref="JsonNode.ToJsonString"/> writes: a pile of plates takes two levels a plate.</summary>
    public const int Deepest = 1000;

    /// <summary>No scene is anywhere near as large, so a greater number in a place is damage.</summary>
    const float Farthest = 10_000;

    /// <summary>None for a text that is no JSON.</summary>
    public static JsonNode? Parse(string text)
    {
        // Half a character would be parsed, and throw whenever its text is read or written.
        if (text.Contains(@"\ud", StringComparison.OrdinalIgnoreCase))
            text = Escapes().Replace(text, escape => escape.Groups["half"].Success ? @"\ufffd" : escape.Value);
        try
        {
            return JsonNode.Parse(text, documentOptions: new() { AllowDuplicateProperties = false, MaxDepth = Deepest });
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>None for a text that is no JSON object.</summary>
    public static JsonObject? ParseObject(string text) => Parse(text) as JsonObject;

    /// <summary>The values of an object or the entries of an array, without the nulls.</summary>
    public static IEnumerable<JsonNode> Below(this JsonNode? node) =>
        (node is JsonObject entries ? entries.Select(entry => entry.Value) : node as JsonArray ?? []).OfType<JsonNode>();

    /// <summary>All values, at any depth, as texts.</summary>
    public static IEnumerable<string> Texts(this JsonNode? node) => node is JsonValue ? [node.ToString()] : node.Below().SelectMany(Texts);

    public static JsonNode? Entry(this JsonNode? node, string key) => (node as JsonObject)?[key];

    /// <summary>Numbers and flags read as their text.</summary>
    public static string? Text(this JsonNode? node, string key) => (node.Entry(key) as JsonValue)?.ToString();

    /// <summary>From a number, or from a text that holds one.</summary>
    public static float? Number(this JsonNode? node, string key) => NumberOf(node.Entry(key));

    /// <summary>Any number and any text but an empty one and "false" read as true.</summary>
    public static bool Flag(this JsonNode? node, string key) =>
        node.Text(key) is { Length: > 0 } text && !text.Equals("false", StringComparison.OrdinalIgnoreCase);

    /// <summary>The entries of an array, without its nulls.</summary>
    public static List<JsonNode> Items(this JsonNode? node, string key) =>
        node.Entry(key) is JsonArray array ? [.. array.OfType<JsonNode>()] : [];

    /// <summary>A key that is set again moves to the end.</summary>
    public static void SetLast(this JsonNode node, string key, JsonNode? value)
    {
        node.AsObject().Remove(key);
        node[key] = value;
    }

    public static void SetPosition(this JsonNode node, Vector3 position)
    {
        node["pos_x"] = position.X.ToString(CultureInfo.InvariantCulture);
        node["pos_y"] = position.Y.ToString(CultureInfo.InvariantCulture);
        node["pos_z"] = position.Z.ToString(CultureInfo.InvariantCulture);
    }

    public static Vector3? Position(this JsonNode? node) =>
        (CoordinateOf(node.Entry("pos_x")), CoordinateOf(node.Entry("pos_y")), CoordinateOf(node.Entry("pos_z"))) is ({ } x, { } y, { } z)
            ? new(x, y, z)
            : null;

    public static JsonArray Vector(Vector3 vector) => [vector.X, vector.Y, vector.Z];

    public static Vector3? Vector(this JsonNode? node, string key) =>
        node.Entry(key) is JsonArray or JsonObject
            ? new(Part(node.Entry(key), 0), Part(node.Entry(key), 1), Part(node.Entry(key), 2))
            : null;

    /// <summary>A turn about z as the quaternion x, y, z, w.</summary>
    public static JsonArray Rotation(float degrees)
    {
        var (sin, cos) = float.SinCosPi(degrees / 360);
        return [0, 0, sin, cos];
    }

    /// <summary>The turn about z of a quaternion that is an array or an object; 0 without one.</summary>
    public static float Turn(this JsonNode? node, string key) => 360 * float.Atan2Pi(Part(node.Entry(key), 2), Part(node.Entry(key), 3));

    static float Part(JsonNode? parts, int index) =>
        CoordinateOf(parts is JsonArray array ? array.ElementAtOrDefault(index) : parts.Entry("xyzw".Substring(index, 1))) ?? 0;

    static float? CoordinateOf(JsonNode? node) => NumberOf(node) is > -Farthest and < Farthest and var number ? number : null;

    /// <summary>A text may have been written with the decimal comma of another language.</summary>
    static float? NumberOf(JsonNode? node) =>
        node is JsonValue
            && float.TryParse(node.ToString().Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            && float.IsFinite(number) ? number : null;

    /// <summary>A backslash, a character that is written as two halves, or one half alone.</summary>
    [GeneratedRegex(@"\\\\|\\ud[89ab]\w\w\\ud[c-f]\w\w|(?<half>\\ud[89a-f]\w\w)", RegexOptions.IgnoreCase)]
    private static partial Regex Escapes();
}
