/*
 * Drops people and things on strips, walls and other barriers in whole scenes, and checks on which
 * side, at what height and at what size they end up. Most tests open a furnished room, drag
 * something to a point in drawing coordinates and compare the landing place with the barrier's own
 * edges. Others build a small room and hand over extra JSON files, two of which name the test
 * classes below. Where a place has to last, Restart comes before the final check.
 */
using Wuvi.Core.Barriers;

namespace Wuvi.Tests.Play.Core;

/// <summary>
/// Adds only the interface to a simple thing, which is what sets it apart from the cup that the
/// dolls' house sends back. The JSON key "TestSuitcase" names this class, so rename both together.
/// </summary>
public sealed class TestSuitcase : IOSimple, IPassesRestrictions;

/// <summary>In the way of everything, and sends nothing anywhere.</summary>
public sealed class TestPost : IOTapTarget
{
    public override bool Obstructs(IObject thing) => true;
}

public class BarrierTests
{
    const string Barriers = "arcade/big-top";

    /// <summary>
    /// Middle of the collider across and its bottom edge down, in drawing coordinates, so that it
    /// compares directly with the numbers given to To.
    /// </summary>
    static Vector2 FootOf(IEntity thing) => SceneLayout.ToDrawing(new(thing.MainCollider.Bounds.Centre.X, thing.Bottom));

    [Theory]
    [InlineData(2100, 1050, -1)]
    [InlineData(2140, 1050, 1)]
    [InlineData(2140, 300, 1)]
    public void What_is_dropped_on_the_hedge_or_high_above_it_lands_clear_of_it_on_its_own_side(float x, float y, int side)
    {
        using var town = Town.Open(Fixtures.Roof);
        town.Drag("gnome").To(x, y).Expect("gnome").OnTheFloor().IsWithinReach();
        var (gnome, strip) = (town.Find<IObject>("gnome"), town.Find<IEBoundaries>("hedge"));
        // Half of both widths would make the two just touch, so 0.55 leaves a gap of a twentieth
        // of their sum. With widths of 1 and 1 they touch at 1.0 and the centres must be 1.1
        // apart, to the left for side -1.
        Assert.Equal(side * 0.55f * (strip.Width + gnome.Width), gnome.MainCollider.Bounds.Centre.X - strip.Position.X, 0.01f);
        Assert.True(town.Scene.mainGround.Bears(gnome));
    }

    [Fact]
    public void What_somebody_in_the_way_sends_nowhere_comes_down_all_the_same()
    {
        using var town = Fixtures.OpenRoom(
            """ "fixed": [{ "is": "test/post", "at": [1000, 910] }], "things": [{ "is": "food/apple", "at": [300, 1050] }] """,
            ("test/post.json", """{ "drawing": "toys/teddy", "box": [-100, -600, 200, 600], "TestPost": {} }"""));
        town.Drag("apple").To(1000, 600).Settle().Expect("apple").OnTheFloor();
        Assert.True(town.Find<IObject>("apple").Position.Z > -30);
    }

    /// <summary>
    /// The kerb's foot is at 1020, yet an apple let go at 1040 still ends behind it, and only the
    /// one at 1070 in front. Across, it has to stay at 1000, as this strip pushes along the other
    /// axis.
    /// </summary>
    [Theory]
    [InlineData(1040, true)]
    [InlineData(1070, false)]
    public void A_lying_strip_pushes_things_to_the_back_or_to_the_front(float y, bool endsBehind)
    {
        using var town = Fixtures.OpenRoom(
            """ "fixed": [{ "is": "test/kerb", "at": [1000, 1020], "z": -24 }], "things": [{ "is": "food/apple", "at": [300, 1050] }] """,
            ("test/kerb.json", """{ "box": [-200, -10, 400, 20], "IEBoundaries": { "direction": "VERTICAL" } }"""));
        town.Drag("apple").To(1000, y).Expect("apple").OnTheFloor();
        var (apple, kerb) = (town.Find<IObject>("apple"), town.Find<IEntity>("kerb"));
        Assert.True(endsBehind ? apple.Bottom > kerb.Top : apple.Top < kerb.Bottom);
        Assert.Equal(1000, FootOf(apple).X, 2f);
    }

    [Theory]
    [InlineData(1140, "molehill/left")]
    [InlineData(1200, "molehill/right")]
    public void The_mole_tosses_a_toy_to_the_nearer_safe_point_where_it_stands_like_any_other(float x, string point)
    {
        // Waits out the silent start of the sounds, because the test later looks for "boing" among
        // those heard.
        using var town = Town.Open(Fixtures.Roof).Wait(SoundManager.SilentStart);
        var safe = SceneLayout.ToDrawing(town.Node(point).Position.AsVector2());
        // From behind her it would step aside.
        town.Drag("rosa").To(2100, 1140).Drag("gnome").To(x, 1020).Expect("gnome").At(safe.X, safe.Y);
        Assert.Contains("boing", town.Ear.Heard);
        Assert.True(town.Scene.mainGround.Bears(town.Find<IObject>("gnome")), "it is drawn in front of everything");
        town.Restart().Expect("gnome").At(safe.X, safe.Y);
    }

    [Fact]
    public void People_shrink_to_fit_the_dolls_house_are_found_there_tomorrow_and_grow_when_taken_out()
    {
        using var town = Town.Open(Barriers);
        // Looks him up anew at each call, so that after Restart it measures the person in the
        // reopened scene.
        float Size() => town.Find<IObject>("lorenzo").LocalScale.Y;
        town.Drag("lorenzo").To(1060, 650).Restart();
        Assert.Equal(0.4f, Size(), 0.001f);
        Assert.Equal(town.Find<IEWall>("dolls-house").Bottom, town.Find<IObject>("lorenzo").Bottom, 0.01f);
        town.Drag("lorenzo").ToAFreeSpot().Expect("lorenzo").OnTheFloor();
        Assert.Equal(1, Size(), 0.001f);
    }

    [Fact]
    public void The_dolls_house_sends_a_cup_back_and_lets_luggage_in()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "arcade/dolls-house", "at": [1060, 910] }],
            "things": [{ "is": "kit/cup", "at": [300, 1050] }, { "is": "test/suitcase", "at": [1500, 1050] }]
            """, ("test/suitcase.json", """{ "drawing": "kit/radio", "TestSuitcase": {} }"""));
        town.Drag("cup").To(1060, 650).Expect("cup").OnTheFloor();
        // The cup has to lie at the node moveToPos or at most 5 to the left of it.
        Assert.InRange(town.Node("dolls-house/moveToPos").Position.X - town.Node("cup").Position.X, 0, 5);
        town.Drag("suitcase").To(1060, 700).Expect("suitcase").At(1060, 732);
    }

    /// <summary>
    /// At x 1060 a drop at 650 gets into the dolls' house, but 850 is too low. The exact size of 1
    /// shows that no shrinking is left behind.
    /// </summary>
    [Theory]
    [InlineData(1060, 850)]
    [InlineData(2250, 885)]
    public void Whoever_reaches_below_a_choosy_wall_is_not_left_hanging_before_it(float x, float y)
    {
        using var town = Town.Open(Barriers);
        town.Drag("lorenzo").To(x, y).Expect("lorenzo").OnTheFloor();
        Assert.Equal(1, town.Find<IObject>("lorenzo").LocalScale.Y);
    }

    [Fact]
    public void People_stand_on_the_tightrope_and_things_fall_past_it()
    {
        using var town = Town.Open(Barriers);
        town.Drag("ball").To(1690, 400).Expect("ball").OnTheFloor();
        town.Drag("fiammetta").To(1690, 400).Restart();
        Assert.Equal(town.Find<IEWall>("tightrope").Bottom, town.Find<IObject>("fiammetta").Bottom, 0.01f);
    }

    [Fact]
    public void The_rail_lifts_a_picture_onto_itself_and_wants_neither_a_cup_nor_a_picture_above_it()
    {
        using var town = Town.Open(Barriers).UseMouse();
        town.Drag("cup").To(4090, 760).Expect("cup").OnTheFloor();
        // High above the rail the picture stays where it was let go. Only the drop at 780 is drawn
        // to the rail, at 4096, 644.
        town.Drag("picture").To(4090, 300).Expect("picture").At(4090, 300);
        // In the middle of its frame.
        town.Drag("picture").To(4090, 780).Expect("picture").At(4096, 644);
        town.Restart().Expect("picture").At(4096, 644);
    }

    [Fact]
    public void In_the_photo_booth_one_holds_still_until_taken_out()
    {
        using var town = Town.Open(Barriers);
        string? Clip() => town.Find<Animator>("fiammetta").CurrentClip;
        town.Drag("fiammetta").To(2250, 800).Wait(2);
        Assert.Equal("NoAnim", Clip());
        town.Drag("fiammetta").ToAFreeSpot();
        Assert.NotEqual("NoAnim", Clip());
    }

    [Fact]
    public void No_tap_gets_through_the_showcase()
    {
        using var town = Town.Open(Barriers).Look(5460);
        void TapGnome() => town.Hand.Press(town.Scene.Camera.ToView(town.Find<IObject>("gnome").MainCollider.Bounds.Centre)).Lift();
        TapGnome();
        town.Expect("gnome").InState(0);
        // The same tap works once the showcase is inactive, which proves that the showcase stopped
        // the first one and not a badly aimed finger.
        town.Node("showcase").SetActive(false);
        TapGnome();
        town.Expect("gnome").InState(1);
    }

    [Fact]
    public void What_does_not_fit_between_a_strip_and_the_end_of_the_room_comes_to_rest_on_the_other_side()
    {
        using var town = Town.Open(Barriers).Invite("animals/horse");
        town.Drag("horse").To(5560, 900).Expect("horse").OnTheFloor();
        Assert.True(town.Find<IObject>("horse").InteracteeCollider.Bounds.Right < town.Find<IEntity>("showcase/strip").Left);
    }

    [Fact]
    public void A_picture_let_go_above_the_ceiling_comes_down_far_enough_to_be_reached()
    {
        using var town = Town.Open(Barriers);
        town.Drag("picture").To(1400, -300).Expect("picture").IsWithinReach();
        Assert.Equal(5.76f, town.Find<IObject>("picture").Top, 0.01f);
    }

    [Theory]
    [InlineData("dolls-house", 1240, 650)]
    [InlineData("tightrope", 1890, 400)]
    public void Whoever_only_grazes_a_short_wall_comes_to_stand_on_its_foot_and_not_beside_it(string name, float x, float y)
    {
        using var town = Town.Open(Barriers);
        var wall = town.Drag("lorenzo").To(x, y).Find<IEWall>(name);
        // The drop is beyond the wall's right edge or just grazes it, so the expected place is the
        // wall's lower right corner, not the point of release.
        var foot = SceneLayout.ToDrawing(new(wall.Right, wall.Bottom));
        town.Expect("lorenzo").At(foot.X, foot.Y);
    }
}
