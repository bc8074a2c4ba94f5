namespace Wuvi.Core.Scenes;

/// <summary>A thing or person that comes into a scene once: at a place, or in a holder at a part of its width.</summary>
public sealed record Arrival(string Id, IObject Original, Vector2? At, Value? In, float Along);

/// <summary>A scene as its file describes it: a lifeless tree of all that is fixed, and the list of all that is not.</summary>
public sealed record SceneLayout(string Name, Node Root, IReadOnlyList<Arrival> Arrivals, bool IsScreen)
{
    public static bool Exists(ContentLibrary content, string name) => content.Files.Find(AssetKind.Scene, name) != null;

    /// <summary>Throws a <see cref="ContentException"/> for the first mistake in the scene or in anything that it places.</summary>
    public static SceneLayout Read(ContentLibrary content, string name)
    {
        var asset = content.Files.Find(AssetKind.Scene, name) ?? throw new ArgumentException($"there is no scene \"{name}\"");
        return content.Once(asset, () => new SceneReader(content, asset).Read());
    }

    /// <summary>From a scene's drawing units into its world, whose origin is the middle of the backdrop's left edge.</summary>
    public static Vector2 ToWorld(Vector2 drawn) => Units.ToWorld(drawn - new Vector2(0, Units.View.Y / 2));

    public static Vector2 ToDrawing(Vector2 world) => Units.ToDrawing(world) + new Vector2(0, Units.View.Y / 2);

    /// <summary>"fridge/shelf" is that part of the fridge; "table" is the table's first entity.</summary>
    public static IEntity? PartOf(IObject piece, string name) => name.Split('/', 2) is [_, var part]
        ? (piece is IOWrapper ? piece.Node.Children[0] : piece.Node).FindDeepChild(part)?.Get<IEntity>()
        : piece is IOWrapper ? piece.Node.EntityParts().FirstOrDefault() : piece;

    /// <summary>All that a first visit shows, and all that can be made there.</summary>
    public Needs NeedsIn(ContentLibrary content) => new(
        content, Arrivals.Select(arrival => arrival.Original.Node).Append(Root), IsScreen ? [] : [GameSystemHandler.PaletteTemplate]);

    public InteractiveSystem Instantiate(Stage stage)
    {
        var system = Copier.Instantiate(Root, stage.Root, default).Get<InteractiveSystem>()!;
        system.Layout = this;
        return system;
    }
}
