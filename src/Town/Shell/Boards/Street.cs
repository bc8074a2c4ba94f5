using System.Text.Json;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

/// <summary>What both boards stand on: a street under an open sky, laid as long as the board needs it.</summary>
public abstract class Street : InteractiveSystem
{
    /// <summary>Where houses and trees stand, in drawing units.</summary>
    protected const float Kerb = 904;

    protected const float HouseDepth = 4;

    const string OwnHouse = "street-house", HouseEnding = "-house";

    const float FarDepth = 50, PavementDepth = 9, RoadsideDepth = 6;

    /// <summary>A view's width of hills, which goes on where it ends.</summary>
    public Template far = null!;

    /// <summary>A view's width of hedge, paving and road, which goes on where it ends.</summary>
    public Template pavement = null!;

    /// <summary>The house of a world that has none of its own.</summary>
    public Template anyHouse = null!;

    /// <summary>What stands between the houses, in turn.</summary>
    public List<Template> roadside = [];

    /// <summary>
    /// Where the view begins as long as the child has not been here in this run, in drawing units; none means at the left.
    /// </summary>
    protected float? beginsAt;

    [Own] Node distance = null!;

    protected static GameSceneDataScriptable Catalogue => GameManager_2.Instance.GameSceneData;

    public override Steps OnSceneLoaded(JsonNode configData)
    {
        Pave(Math.Max(Units.View.X, Build(configData)));
        if (beginsAt is { } x) scrollingListner.JumpTo(SceneLayout.ToWorld(new Vector2(x, 0)).X);
        return base.OnSceneLoaded(configData);
    }

    /// <summary>Puts up what the board offers, and answers how long the street must be, in drawing units.</summary>
    protected abstract float Build(JsonNode configData);

    protected override void Init()
    {
        // No picture is as long as the street may get, so the sky goes along with the view.
        Node.Find("backdrop")!.SetParent(Camera.Node);
        distance = new Node("distance", Node) { Tag = IOScrollingObject.Parallax, Position = new(0, 0, FarDepth) };
        base.Init();
    }

    protected static bool IsHouse(Asset template) =>
        template.Name == OwnHouse || template.Package == "boards" && template.Name.EndsWith(HouseEnding);

    /// <summary>"street-house" beside the world's lowest scene; else, for PoliceStation, "boards/police-station-house".</summary>
    protected Template HouseOf(IslandNames world) =>
        Catalogue.ScenesOf(world).Take(1).Select(scene => $"{scene.Split('/')[0]}/{OwnHouse}")
            .Append($"boards/{JsonNamingPolicy.KebabCaseLower.ConvertName(world.ToString())}{HouseEnding}")
            .Select(Stage.Content.FindTemplate).FirstOrDefault(house => house != null) ?? anyHouse;

    protected void PutRoadside(int turn, float x) => Put(roadside[turn % roadside.Count], new(x, Kerb), RoadsideDepth);

    protected Node Put(Template template, Vector2 at, float z) => template.Instantiate(Node, new(SceneLayout.ToWorld(at), z));

    /// <summary>Makes all that a node shows one tile to tap.</summary>
    protected static void MakeTile(Node look, string name, SelectionItem tile)
    {
        look.Name = name;
        var ink = SpriteRenderer.InkBelow(look)!.Value;
        look.Add<Collider>().shape = Shape.Box(ink.Centre - look.Position.AsVector2(), ink.Size);
        look.Add(tile);
    }

    void Pave(float length)
    {
        for (float x = 0; x < length; x += Units.View.X) Put(pavement, new(x, 0), PavementDepth);
        // The hills lag behind the view, so they begin before the street does.
        for (float x = -Units.View.X; x < length; x += Units.View.X) Put(far, new(x, 0), FarDepth).SetParent(distance);
        var extent = Bounds.Of([SceneLayout.ToWorld(Vector2.Zero), SceneLayout.ToWorld(new(length, Units.View.Y))]);
        Get<Collider>()!.shape = Shape.Box(extent);
        scrollingListner.Confine(extent);
    }
}
