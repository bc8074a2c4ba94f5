namespace Wuvi.Core.Kinds;

/// <summary>A key and its text, for content that adds to a JSON object.</summary>
[Settings]
public sealed class JsonParameter
{
    /// <summary>The entry's key and its text.</summary>
    public string Key = "", Value = "";

    public static JsonNode GenerateJSON(IEnumerable<JsonParameter?> parameters, JsonNode? node = null)
    {
        node ??= new JsonObject();
        foreach (var parameter in parameters.OfType<JsonParameter>()) node[parameter.Key] = parameter.Value;
        return node;
    }
}
