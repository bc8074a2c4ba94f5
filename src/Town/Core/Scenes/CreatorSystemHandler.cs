using Wuvi.OwnRooms;

namespace Wuvi.Core.Scenes;

/// <summary>Create mode: the child furnishes a room of its own from a drawer, papers its wall and floor, and throws things away.</summary>
[Settings]
public sealed class CreatorSystemHandler : ISystemHandler
{
    public const int THUMBNAIL_WIDTH = 500, THUMBNAIL_HEIGHT = 500;
    public const string IsCreator = "isCreator";

    const float ControlsDepth = 8, CloseSeconds = 1, LeastHangingHeight = 1;

    /// <summary>What goes along with the view: a template with the palette, the trash and the node "creatorSwitch".</summary>
    public Template? controls;

    Link<ITrash> trash;
    Link<Animator> animator;

    /// <summary>From the load until the child leaves, also while the room is played in.</summary>
    public bool IsActive { get; private set; }

    public Link<SceneCreatorPalette> palette { get; private set; }

    /// <summary>All that the palette offers.</summary>
    [field: Own] public SceneCreatorPaletteData sceneCreatorPaletteData =>
        field ??= SceneCreatorPaletteData.Gathered(iSystem.Stage.Content);

    public IESkinnedWall? skinnedWall => iSystem.Node.Find("wall")?.Get<IESkinnedWall>();

    public IESkinnedFloor? skinnedFloor => iSystem.Node.Find("floor")?.Get<IESkinnedFloor>();

    public static string ThumbnailOf(string sceneId) => sceneId + ".png";

    public override Steps OnSceneLoaded(JsonNode configData, JsonNode sceneData)
    {
        skinnedWall?.FromJSON(sceneData.Entry("SkinnedWall"));
        skinnedFloor?.FromJSON(sceneData.Entry("SkinnedFloor"));
        if (!iSystem.IsCreateMode || controls == null) yield break;

        var node = controls.Instantiate(iSystem.Camera.Node, iSystem.Camera.Node.ToWorld(new(0, 0, ControlsDepth)));
        foreach (var entity in node.GetAllBelow<IEntity>()) entity.SetISystem(iSystem);
        var creatorSwitch = node.Find("creatorSwitch")!;
        creatorSwitch.Get<Button>()!.Clicked += iSystem.ToggleSystemHandler;
        (palette, animator) = (node.GetBelow<SceneCreatorPalette>(), creatorSwitch.Get<Animator>());
        trash = new(node.GetBelow<ITrash>());
        IsActive = true;
    }

    /// <summary>Adds the room's papers to every writing of the scene, so that they also survive a power cut.</summary>
    public void AddSkins(JsonNode data)
    {
        if (skinnedWall is { } wall) data["SkinnedWall"] = wall.ToJSON();
        if (skinnedFloor is { } floor) data["SkinnedFloor"] = floor.ToJSON();
    }

    public override Steps OnEnter(ISystemHandler? previous)
    {
        ShowSwitch(isCreator: true);
        palette.Value?.Enter();
        trash.Value?.Show(true);
        return Done;
    }

    public override Steps OnExit(ISystemHandler? next)
    {
        trash.Value?.Show(false);
        return palette.Value?.Leave() ?? Done;
    }

    public override Vector3 UpdateCamera(Vector3 position) =>
        new(iSystem.scrollingListner.camPosition + Vector2.UnitY * (palette.Value?.camOffsetY ?? 0), InteractiveSystem.CameraDepth);

    public override void InitIEntity(IEntity entity)
    {
        entity.InitInCreateMode();
        // Whatever the drawer hands out must also be able to go again.
        entity.onReleaseFilter.AddInteractors(ID.TRASH);
        if (entity is IOWrapper piece && controls != null)
            piece.isWallMount = sceneCreatorPaletteData.wallDecor.Contains(piece.PrefabGuid);
    }

    /// <summary>Whether a piece that is let go now would hang over the floor, or behind a cupboard.</summary>
    public bool IsTooLow(IOWrapper piece)
    {
        float foot = piece.Bottom - piece.AboveFinger;
        return foot < piece.OwnFloor.Top - Collider.Slack
            || (skinnedWall is { } wall
                && piece.HiderAt(piece.Position.X, foot, wall.Node.Position.Z)?.PieceOf() is { isWallMount: false });
    }

    /// <summary>Hangs a piece at that height, but well above the wall's foot, and over the furniture that would hide it there.</summary>
    public void HangUp(IOWrapper piece, float foot)
    {
        if (skinnedWall is not { } wall) return;
        var box = piece.FinalBox;
        foot = Math.Max(foot, wall.Bottom + LeastHangingHeight);
        float highest = iSystem.Get<Collider>()!.Bounds.Top - box.Size.Y;
        foreach (var other in iSystem.Node.GetImmediateIEntities<IOWrapper>().Where(other => !other.isWallMount)
            .OrderBy(other => other.Top))
        {
            var middle = Bounds.Around(new(piece.Position.X + box.Centre.X, foot + box.Size.Y / 2), box.Size / 2);
            if (other.FrontOver(middle) != null) foot = Math.Min(other.Top, highest);
        }
        var ground = iSystem.mainGround;
        var place = piece.PositionAfterSettingBottom(foot).SetX(piece.XWithin(ground.leftLimit, ground.rightLimit));
        piece.MoveTo(place.SetZ(wall.Node.Position.Z - piece.DepthOnWall()));
    }

    public void CloseDrawer() => palette.Value?.Close();

    public void ShowControls(bool shown) => palette.Value?.Node.Parent!.Visible = shown;

    public void ShowSwitch(bool isCreator) => animator.Value?.SetBool(IsCreator, isCreator);

    /// <summary>Shuts the drawer and takes the room's picture for its tile.</summary>
    public Steps OnBack()
    {
        IsActive = false;
        if (palette.Value?.Close() == true || iSystem.gameplay.palette?.Close() == true) yield return Wait.Seconds(CloseSeconds);
        yield return Wait.Until(() => iSystem.IsAtRest, CloseSeconds);

        var eye = iSystem.Camera.Node;
        var place = eye.Position;
        (eye.Position, eye.Visible) = (new(iSystem.scrollingListner.camPosition, place.Z), false);
        using var thumbnail = iSystem.Camera.Photograph(THUMBNAIL_WIDTH, THUMBNAIL_HEIGHT);
        (eye.Position, eye.Visible) = (place, true);
        StoredPictures.Write(ThumbnailOf(iSystem.sceneId!), thumbnail);
    }
}
