using System.Globalization;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A colour as the painted things and their tools save it.</summary>
static class SavedColour
{
    public static JsonNode? WithColour(this JsonNode? node, Tint colour)
    {
        node?["R"] = colour.R.ToString(CultureInfo.InvariantCulture);
        node?["G"] = colour.G.ToString(CultureInfo.InvariantCulture);
        node?["B"] = colour.B.ToString(CultureInfo.InvariantCulture);
        return node;
    }

    /// <summary>Reads a saved colour, with the opacity that it has now; when none is saved, all is as it is now.</summary>
    public static Tint Colour(this JsonNode? node, Tint now) => node.Number("R") is { } red
        ? new(Math.Clamp(red, 0, 1), Math.Clamp(node.Number("G") ?? now.G, 0, 1), Math.Clamp(node.Number("B") ?? now.B, 0, 1), now.A)
        : now;
}
