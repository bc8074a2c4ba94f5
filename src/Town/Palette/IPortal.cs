namespace Wuvi.Palette;

/// <summary>What the palette knows of lifts, gates and trains: they take people to another scene, and bring out those who come.</summary>
public interface IPortal : IVehicle, IMortal
{
    /// <summary>The tab in which its travellers are between two scenes.</summary>
    string TabKey { get; }

    /// <summary>The house whose one cabin is seen through it on every floor; none for what only takes people to another scene.</summary>
    string? House { get; }

    /// <summary>Whether somebody is on a journey with it, or at home in its cabin. All others belong to the scene.</summary>
    bool IsTaking(PaletteObject someone);

    /// <summary>Whether somebody with that entry can arrive here; all others wait, such as those in the cabin of another house.</summary>
    bool Expects(JsonNode? state);

    /// <summary>Notes the things that it carries in its tab.</summary>
    void objToJSon();

    /// <summary>Makes the things that it carried again, before anybody arrives.</summary>
    void objFromJSon(JsonNode? things);

    /// <summary>Somebody arrives, with the entry that the tab has of it.</summary>
    void PortalOut(PaletteObject someone, JsonNode? state);

    /// <summary>All have been handed over.</summary>
    void AfterCharactersLoad();
}
