using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Gifts;

/// <summary>Takes the child to a room chosen by chance, and lets the gifts come down there.</summary>
public sealed class GiftDelivery : Component
{
    const float LookAroundSeconds = 1.5f, FloatSeconds = 1.5f, BetweenGifts = 0.5f, DropY = -2, DropZ = -15, Margin = 10;
    const float FarScenery = 10, WeightInFront = 4, WeightOfBelt = 20;
    const int SpotsTried = 40;

    static readonly float[] Rows = [0.8f, 1.3f, 1.8f];

    /// <summary>The parcel that floats down and bursts where a gift is to appear.</summary>
    public Template particleEffect = null!;

    Link<InteractiveSystem> room;

    /// <summary>What the boards lead to, without the places where people and rooms are made.</summary>
    public static List<SceneNamesWithIsland> Destinations =>
    [
        .. GameManager_2.Instance.GameSceneData.scenesData.Where(place =>
            place.islandName is not (IslandNames.None or IslandNames.SceneCreator or IslandNames.CharacterCreator)),
    ];

    /// <summary>Ends behind the shut curtain.</summary>
    public Steps SelectRandomScene()
    {
        while (SceneBuilder.Instance.IsTravelling) yield return Wait.Frame;
        string sceneName = Destinations.GetRandomElement().sceneName.GetRandomElement().sceneName;
        GameManager_2.Instance.ChangeStack(SceneNames.LevelSelectionScene);
        GameManager_2.Instance.WalkTo(sceneName);
        yield return Wait.Until(() => !SceneBuilder.Instance.IsSceneLoading);
        room = Town.Current.Scene is { IsPlayMode: true } scene && scene.Layout?.Name == sceneName ? scene : null;
        // A lighthouse may have been left on its upper floor.
        room.Value?.scrollingListner.SetMultilevelIndex(0, snap: true);
    }

    /// <summary>They come down where a strip would hide them.</summary>
    public Steps Place(List<IObject> gifts, GiftCalendar calendar)
    {
        AdsHandler.Instance.HideBannerAd();
        yield return Wait.For(LetDown(gifts, calendar));
        SceneBuilder.Instance.showbanner_ad();
    }

    /// <summary>Where the room did not open or is gone, it ends early and the gifts stay owed.</summary>
    Steps LetDown(List<IObject> gifts, GiftCalendar calendar)
    {
        Stage.Screen?.Prepare(new Needs(Stage.Content, gifts.Select(gift => gift.Node).Append(particleEffect.Root)).Sprites);
        // Behind the curtain time hurries, and the child is to have a look at the room first.
        yield return Wait.Until(() => !Stage.IsCovered);
        foreach (var (index, gift) in gifts.Index())
        {
            yield return Wait.Seconds(index == 0 ? LookAroundSeconds : BetweenGifts);
            if (room.Value is not { } scene) yield break;
            var spot = FreeSpot(scene, gift);
            yield return Wait.For(scene.Run(scene.scrollingListner.PanCameraSmoothly(scene.CameraPosition.X, spot.X, 0)));
            if (room.Value == null) yield break;
            var parcel = particleEffect.Instantiate(scene.Node, spot.SetZ(InteractiveSystem.DRAG_Z_ORDER)).Get<Animator>()!;
            parcel.Invoke(parcel.Node.Destroy, parcel.Length);
            yield return Wait.Seconds(FloatSeconds);
            if (room.Value == null) yield break;
            var toy = scene.Make(gift, spot);
            toy.OnReleased();
            // The back of the floor lies behind trains and signal boxes.
            if (toy.Parent == null)
                scene.mainGround.LetFall(toy, Rows.Select(below => new Vector2(spot.X, scene.mainGround.Top - below)));
            // The room's file first: a power cut between the two writes then gives a toy too many, never one too few.
            if (!scene.Save()) yield break;
            calendar.RewardDelivered();
        }
    }

    /// <summary>Of some places chosen by chance, the one with the least that could hide or swallow the gift on its way down.</summary>
    Vector3 FreeSpot(InteractiveSystem scene, IObject gift)
    {
        var (extent, ink) = (scene.Get<Collider>()!.Bounds, SpriteRenderer.InkBelow(gift.Node)!.Value);
        var obstacles = scene.Node.Children.Where(node => node.Get<IObject>() is not (null or IOScrollingObject))
            .SelectMany(SpriteRenderer.ShownBelow,
                (node, part) => (part.Bounds, part.Node.Position.Z, Weight: TakesAway(node) ? WeightOfBelt : 1))
            .Where(part => part.Z < FarScenery)
            .Select(part => (part.Bounds, Weight: Math.Max(part.Weight, part.Z < 0 ? WeightInFront : 1))).ToList();
        var tried = Enumerable.Range(0, SpotsTried).Select(_ => Stage.RandomBetween(extent.Left + Margin, extent.Right - Margin));
        return new(tried.MinBy(Clutter), DropY, DropZ);

        float Clutter(float x)
        {
            var fall = new Bounds(new(x + ink.Left, scene.mainGround.Top), new(x + ink.Right, DropY + ink.Top));
            return obstacles.Sum(obstacle => obstacle.Weight * SharedArea(obstacle.Bounds, fall));
        }
    }

    /// <summary>What falls on it is carried off, and may be wrapped, baked or gone when the child gets there.</summary>
    static bool TakesAway(Node node) => node.GetAllBelow<IObject>().Any(part => part.id == ID.PATH_FOLLOWER);

    static float SharedArea(Bounds a, Bounds b)
    {
        var size = Vector2.Max(default, Vector2.Min(a.Max, b.Max) - Vector2.Max(a.Min, b.Min));
        return size.X * size.Y;
    }
}
