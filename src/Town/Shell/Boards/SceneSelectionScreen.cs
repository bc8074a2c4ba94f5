using Wuvi.OwnRooms;
using Wuvi.Services;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

/// <summary>A world's own board: its house, and beside it a picture of each of its scenes, the lower floors in the lower row.</summary>
public sealed class SceneSelectionScreen : Street
{
    const float HouseAt = 440, FirstColumnEdge = 800, RightMargin = 88, MiddleRow = 585, LetterBoxAt = 766, BehindAll = 49;
    const float ThumbnailPixelsPerUnit = 100;

    static readonly Vector2 Cell = new(580, 420);

    /// <summary>The frame of a tile; its node "picture" shows the scene.</summary>
    public Template card = null!;

    /// <summary>The frame of a tile for a room of the child's own, with a "resetButton" and a node "picture".</summary>
    public Template ownCard = null!;

    /// <summary>The picture of a scene that has none of its own.</summary>
    public Sprite anyPicture = null!;

    /// <summary>A button that leads to a letter to the makers. It stands there only where they can be written to.</summary>
    public Template letterBox = null!;

    protected override float Build(JsonNode configData)
    {
        var world = configData.GetWorldName();
        var scenes = Catalogue.ScenesOf(world);
        int rows = scenes.Count > 4 ? 3 : scenes.Count > 2 ? 2 : 1, columns = (scenes.Count + rows - 1) / rows;
        // Three rows are smaller, so that the roof is in the view as well.
        float size = rows == 3 ? 0.76f : 1;
        float left = FirstColumnEdge + Math.Max(0, 2 - columns * size) * Cell.X / 2;
        foreach (var (index, scene) in scenes.Index())
        {
            var cell = new Vector2(index / rows + 0.5f, (rows - 1) / 2f - index % rows);
            bool isOwn = world == IslandNames.SceneCreator;
            var look = Put(isOwn ? ownCard : card, new Vector2(left, MiddleRow) + cell * size * Cell, index % rows - HouseDepth);
            look.Scale = new(size);
            var tile = isOwn ? new RoomSelector() : new SceneSelectionItem();
            (tile._islandName, tile.sceneName) = (world, scene);
            MakeTile(look, scene[(scene.IndexOf('/') + 1)..], tile);
            ShowPicture(tile);
        }
        // A child who has just tapped this house will tap it again: that leads to the ground floor.
        var house = Put(HouseOf(world), new(HouseAt, Kerb), HouseDepth);
        if (scenes is [var first, ..]) MakeTile(house, "house", new SceneSelectionItem { _islandName = world, sceneName = first });
        PutRoadside(0, 70);
        var open = new Node("open-street", Node) { Position = new(SceneLayout.ToWorld(Units.View / 2), BehindAll) };
        open.Add<Collider>().shape = Shape.Box(Vector2.Zero, SceneLayout.ToWorld(Units.View) - SceneLayout.ToWorld(Vector2.Zero));
        open.Add(new OpenStreet());
        if (Town.Current.Surroundings.Services.Feedback != "")
            Put(letterBox, new(LetterBoxAt, Kerb), HouseDepth).Get<Button>()!.Clicked += LoadFeedback;
        return left + columns * size * Cell.X + RightMargin;
    }

    static void LoadFeedback() => PluginManager.Instance.UI.ShowParentalDialog(passed =>
    {
        if (passed) ScreenManager.Open<FeedbackForm>("Feedback");
    });

    /// <summary>A thumbnail is higher than the frame: it loses its ceiling, not the floor with the furniture.</summary>
    public void ShowPicture(SceneSelectionItem tile)
    {
        var picture = tile.Node.FindDeepChild("picture")!.Get<SpriteRenderer>()!;
        float bottom = picture.sprite!.Bounds.Bottom;
        picture.sprite = PictureOf(tile.sceneName);
        picture.Node.LocalPosition += Vector3.UnitY * (bottom - picture.sprite.Bounds.Bottom);
    }

    /// <summary>A room as the child has furnished it, or else the drawing "…-tile" beside the scene's file.</summary>
    Sprite PictureOf(string scene) =>
        StoredPictures.Read(Catalogue.ConfigurationOf(scene).GetSceneIDName() + ".png", ThumbnailPixelsPerUnit)
        ?? Stage.Content.FindSprite(scene + "-tile") ?? anyPicture;
}
