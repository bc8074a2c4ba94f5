/*
 * Drops things and people into water and checks where they come to lie, whether they are drawn
 * wet, what foam there is and what a later visit finds. Most tests use one pool, and the small
 * helpers below turn scene positions and sprite water lines into answers that can be compared.
 * Floaters end at the surface and sinkers on the pool's floor, whatever height they were let go
 * at. Wetness has to follow a thing in and out, also when it is carried by another or still
 * falling when the visit ends.
 */
namespace Wuvi.Tests.Play.Kit;

public class WaterTests
{
    /// <summary>Heights in the room: where the pool's floaters lie, and its sinkers.</summary>
    const float Surface = 854, PoolFloor = 1014;

    const string Water = "pool/water";

    /// <summary>
    /// With two dollar signs only doubled braces insert a value, so the JSON can keep its single
    /// ones. The text goes in as settings of IEWater, and without any the braces stay empty. The
    /// wait lets the silent start pass, since a test listens for the splash.
    /// </summary>
    static Playtime AtThePool(string water = "") => Fixtures.OpenRoom($$"""
        "fixed": [ { "is": "water/pool", "at": [1000, 1060], "nodes": { "water": { "IEWater": { {{water}} } } } } ],
        "things": [ { "is": "toys/duck", "at": [300, 1100] }, { "is": "water/stone", "at": [450, 1100] },
                    { "is": "food/apple", "at": [1500, 1100] }, { "is": "kit/basket", "at": [1750, 1100] },
                    { "is": "people/mia", "at": [150, 1000] } ]
        """).Wait(SoundManager.SilentStart);

    /// <summary>
    /// Adds the thing's own offset before changing to drawing units, so that a duck and a person,
    /// who float at different depths, both come out at Surface.
    /// </summary>
    static float FloatLine(IObject thing) => SceneLayout.ToDrawing(new(0, thing.Position.Y + thing.WaterHeightOffset)).Y;

    /// <summary>
    /// Every sprite must have a water line. This is not the opposite of IsDry: a thing that is wet
    /// only in part is neither.
    /// </summary>
    static bool IsWet(Playtime town, string name) => town.Node(name).GetAllBelow<SpriteRenderer>().All(part => part.WaterLine != null);

    static bool IsDry(Playtime town, string name) => town.Node(name).GetAllBelow<SpriteRenderer>().All(part => part.WaterLine == null);

    /// <summary>
    /// Counts only nodes directly under the water.
    /// </summary>
    static int Foams(Playtime town) => town.Node(Water).Children.Count(node => node.Name == "foam");

    [Fact]
    public void Clothes_that_are_pushed_about_in_the_water_do_not_stay_on_their_hanger()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "water/pool", "at": [1000, 1060] } ], "things": [ { "is": "clothes/sunny", "at": [300, 1100] } ]
            """);
        town.Drag("sunny").To(1000, 800).Tap("sunny").Expect("sunny").In(Water);
        // The hanger is the node "mannequin", which must be gone from the clothes and not merely
        // hidden.
        Assert.Null(town.Node("sunny").Find("mannequin"));
    }

    [Theory]
    [InlineData("duck", 800)]
    [InlineData("duck", 300)]
    [InlineData("duck", 1030)]
    [InlineData("apple", 700)]
    [InlineData("mia", 700)]
    public void What_is_let_go_in_or_above_the_pool_splashes_and_floats(string name, float height)
    {
        using var town = AtThePool();
        // The heights run from far above the water, 300, to below the pool's floor, 1030, and all
        // must end at the same surface.
        town.Drag(name).To(900, height).Tick().Expect(name).In(Water).IsWithinReach();
        Assert.Equal(Surface, FloatLine(town.Find<IObject>(name)), 1f);
        Assert.Contains("splash", town.Ear.Heard);
        Assert.True(IsWet(town, name));
        Assert.Equal(1, Foams(town));
        // Takes the movement at 300 ticks and compares highest with lowest, so it doesn't matter
        // at which point of the bobbing it begins.
        float[] bobs = [.. Enumerable.Range(0, 300).Select(_ => town.Tick().Node(name).Flourish.Move.Y)];
        Assert.InRange(bobs.Max() - bobs.Min(), 0.18f, 0.2f);
    }

    /// <summary>Else it would be thought to be behind all that float there, and would go on past them.</summary>
    [Theory]
    [InlineData("duck")]
    [InlineData("mia")]
    public void A_place_in_the_water_is_sought_at_the_depth_that_it_will_have(string name)
    {
        using var town = AtThePool();
        var held = town.Drag(name).Over(900, 700);
        // Asked while the thing is still held, and so before letting go can change its depth.
        float depth = town.Find<IEntity>(Water).LineFor(held.Thing)!.Depth;
        held.LetGo().Expect(name).In(Water);
        Assert.Equal(depth, held.Thing.Position.Z, 0.001f);
    }

    [Fact]
    public void A_stone_sinks_without_foam_and_what_stands_in_front_of_the_pool_stays_dry()
    {
        using var town = AtThePool();
        // A sinker keeps its X and goes down to the floor of the pool, past the surface where a
        // duck would stay.
        town.Drag("stone").To(1100, 600).Expect("stone").In(Water).At(1100, PoolFloor);
        Assert.Equal(0, Foams(town));
        town.Drag("apple").To(1000, 1090).Expect("apple").OnTheFloor();
    }

    [Fact]
    public void The_duck_tilts_when_pulled_along_pops_up_when_pushed_under_and_is_dry_when_lifted_out()
    {
        using var town = AtThePool();
        // The first drag puts the duck in the water and the second takes hold of it there. The
        // tilt is read while the finger still holds it.
        var finger = town.Drag("duck").To(800, 700).Drag("duck").Finger.Slide(200, 0, ticks: 30);
        Assert.Equal(7, town.Node("duck").Flourish.Turn, 0.1f);
        // Pushed under and held still, it must lose its tilt altogether. It may rise only when the
        // finger lifts.
        finger.Slide(0, 90).Rest(1.5f);
        Assert.Equal(0, town.Node("duck").Flourish.Turn);
        finger.Lift().Settle().Expect("duck").In(Water);
        Assert.Equal(Surface, FloatLine(town.Find<IObject>("duck")), 1f);

        town.Drag("duck").ToAFreeSpot().Expect("duck").OnTheFloor();
        Assert.True(IsDry(town, "duck"));
        Assert.Equal(0, Foams(town));
    }

    [Fact]
    public void One_jerk_of_the_finger_takes_the_duck_out_instead_of_leaving_it_to_float_in_the_air()
    {
        using var town = AtThePool();
        // The whole way is made in one tick, so there is no step in between at which the duck
        // could be seen to leave the water.
        town.Drag("duck").To(800, 700).Drag("duck").Finger.Slide(-500, -400, ticks: 1).Rest(1).Lift().Settle().Expect("duck").OnTheFloor();
    }

    [Fact]
    public void What_is_taken_from_a_floating_basket_is_dry_again()
    {
        using var town = AtThePool();
        // Only the basket is put into the water, yet the apple in it must get wet as well.
        town.Drag("apple").Onto("basket").Drag("basket").To(1000, 700);
        Assert.True(IsWet(town, "apple"));
        town.Drag("apple").ToAFreeSpot();
        Assert.True(IsDry(town, "apple"));
    }

    [Fact]
    public void On_water_that_is_seen_from_above_a_floater_stays_where_it_is_pushed()
    {
        using var town = AtThePool(""" "isSeenFromTheSide": false """);
        // Seen from the side, the duck would rise from 980 to 854. Here it has to stay at 980,
        // also after a restart.
        town.Drag("duck").To(800, 700).Drag("duck").To(1100, 980).Restart().Expect("duck").In(Water).At(1100, 980);
    }

    [Fact]
    public void Nothing_drifts_or_dries_from_visit_to_visit_not_even_what_was_still_falling()
    {
        using var town = AtThePool();
        var story = town.Drag("duck").To(800, 700).Drag("mia").To(1200, 700).Drag("stone").To(950, 700).Story();
        // The story is always compared with the first, so small shifts would add up over five
        // visits and be noticed.
        for (int visit = 0; visit < 5; visit++) town.Wait(0.7f).LeaveAndReturn().AssertStoryIs(story);
        Assert.True(IsWet(town, "duck") && IsWet(town, "stone"));

        // Five ticks after it is let go the apple is still in the air. The restart must find it
        // floating, not hanging there or on the floor.
        town.Drag("apple").Over(1000, 300).Finger.Lift().Tick(5).Restart().Expect("apple").In(Water).IsWithinReach();
        Assert.Equal(Surface, FloatLine(town.Find<IObject>("apple")), 1f);
    }

    [Theory]
    [InlineData("rosa")]
    [InlineData("tara")]
    public void A_bather_is_in_the_pool_after_five_visits_and_is_dry_when_lifted_out(string bather)
    {
        using var town = Town.Open(Fixtures.Roof);
        // Here one wet sprite is enough, so the check for dryness at the end means that no part
        // has kept a water line.
        bool IsWet() => town.Node(bather).GetAllBelow<SpriteRenderer>().Exists(part => part.WaterLine != null);
        var story = town.Drag(bather).Onto("pool/water").Story();
        for (int visit = 0; visit < 5; visit++) town.LeaveAndReturn();
        town.Expect(bather).In("pool/water");
        town.AssertStoryIs(story);
        Assert.True(IsWet());
        town.Drag(bather).ToAFreeSpot().Expect(bather).OnTheFloor();
        Assert.False(IsWet());
    }

    [Fact]
    public void Who_is_still_falling_in_when_somebody_else_is_there_gets_wet_as_well()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/pond-water", "at": [1000, 905], "z": 2.2 }],
            "people": [{ "is": "people/ana", "at": [500, 1120] }, { "is": "people/mia", "at": [1400, 1120] }]
            """);
        // Two fingers hold them at once. Ana is let go first but from much higher up, so she can
        // still be falling when Mia reaches the water.
        var ana = town.Drag("ana", finger: 1).Over(530, 420);
        var mia = town.Drag("mia", finger: 2).Over(980, 800);
        ana.Finger.Lift();
        mia.LetGo().Wait(1).Expect("ana").In("pond-water/water");
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
    }
}
