/*
 * Plays the hotel lobby in a simulated town: tables and their cloths, the burger counter, a robot
 * that carries things, the lift, the ice machine and the bell. Each test opens a fresh lobby, acts
 * by taps and drags, lets things settle and then reads where they are, how many there are or what
 * they look like. Restarts and trips to another place check that loads, colours and cloths are
 * saved. After such a trip, things are looked up again before their state is read.
 */
using Wuvi.Kit.Ways;
using Wuvi.Worlds.Hotel.Lobby;

namespace Wuvi.Tests.Play.Worlds.Hotel;

public class LobbyTests
{
    const string Lobby = "hotel/lobby", Table = "dining-table", LowTable = "lobby-table", Robot = "carrying-robot", Softy = "softy-machine";

    /// <summary>
    /// Null stands for a bare table: the expected name is then null, as is the name of a missing
    /// sprite. Otherwise "cloth-lemons" is expected as "hotel/cloth-lemons#top".
    /// </summary>
    static void AssertWears(Playtime town, string table, string? cloth) =>
        Assert.Equal(cloth == null ? null : $"hotel/{cloth}#top", town.Find<IOTableCloth>(table).clothTop.sprite?.Name);

    [Theory]
    [InlineData(Table)]
    [InlineData(LowTable)]
    public void A_table_wears_the_cloth_that_is_dropped_on_it_and_throws_the_old_one_out(string table)
    {
        using var town = Town.Open(Lobby);
        AssertWears(town, table, null);
        town.Drag("cloth-lemons").Onto(table).Settle();
        AssertWears(town, table, "cloth-lemons");
        town.Restart();
        AssertWears(town, table, "cloth-lemons");
        town.Drag("cloth-waves").Onto(table).Settle().Expect("cloth-lemons").OnTheFloor().IsWithinReach();
        AssertWears(town, table, "cloth-waves");
        // This time the cloth is let go on the table's top, which is a target of its own, and it
        // must be put on all the same.
        town.Drag("cloth-lemons").Onto($"{table}/top").Settle().Expect("cloth-waves").OnTheFloor();
        AssertWears(town, table, "cloth-lemons");
    }

    [Theory]
    [InlineData(Table)]
    [InlineData(LowTable)]
    public void Cloths_that_a_table_throws_out_lie_beside_each_other(string table)
    {
        using var town = Town.Open(Lobby);
        // Each drop throws out the cloth before it, so four drops leave one on the table and three
        // without a parent.
        foreach (string cloth in (string[])["lemons", "waves", "flowers", "parrots"]) town.Drag($"cloth-{cloth}").Onto(table).Settle();
        var thrown = town.Things.FindAll(thing => thing is IOCloth { Parent: null });
        Assert.Equal(3, thrown.Count);
        // Compares each thrown cloth with each other one and skips the comparison with itself,
        // which would always overlap.
        Assert.All(thrown, one => Assert.All(thrown, other =>
            Assert.True(one == other || !one.MainCollider.Bounds.Overlaps(other.MainCollider.Bounds), $"{one.Name} covers {other.Name}")));
    }

    [Fact]
    public void A_bun_and_a_patty_make_a_burger_whichever_is_dropped_on_the_other()
    {
        using var town = Town.Open(Lobby);
        // The basket gives the bun and the grill the patty. Both are used up by the burger, so the
        // second round starts with fresh ones and ends with two burgers.
        town.Tap("burger-counter/basket").Tap("burger-counter/grill").Drag("patty").Onto("bun").Settle();
        Assert.Equal((1, 0, 0), (town.HowMany("peacock-burger"), town.HowMany("bun"), town.HowMany("patty")));
        town.Tap("burger-counter/basket").Tap("burger-counter/grill").Drag("bun").Onto("patty").Settle();
        Assert.Equal(2, town.HowMany("peacock-burger"));
    }

    [Fact]
    public void The_cook_eats_only_what_is_held_to_his_mouth()
    {
        using var town = Town.Open(Lobby).UseMouse();
        // The two drops differ only by 60 in height: at 620 the bun lands on the counter, at 560
        // it is eaten.
        town.Tap("burger-counter/basket").Wait(1).Drag("bun").To(3252, 620).Wait(1).Expect("bun").In("burger-counter/top");
        town.Drag("bun").To(3252, 560).Wait(1);
        Assert.Equal(0, town.HowMany("bun"));
    }

    [Fact]
    public void A_shell_cracks_on_the_floor_and_not_on_a_table_or_at_a_touch()
    {
        using var town = Town.Open(Lobby).Wait(1);
        // Neither the tap nor the short drop to the table may crack the shell. The sound is
        // checked here, before the drop to the floor makes it.
        town.Tap("pearl-shell").Wait(0.5f).Drag("pearl-shell").Above(Table, 1).Wait(0.5f).Heard("shell-crack", times: 0);
        town.Drag("pearl-shell").ToAFreeSpot().Wait(0.3f).Heard("shell-crack").Expect("pearl-shell").Plays("anim1");
    }

    [Fact]
    public void The_robot_takes_its_load_up_in_the_lift_and_keeps_it_and_its_coat()
    {
        using var town = Town.Open(Lobby);
        // This first tap changes the robot's coat, so the later check can tell a saved colour from
        // the one it starts with.
        town.Tap(Robot).Drag("cactus-case").Onto(Robot);
        var robot = town.Find<Robot_LoadScene>(Robot);
        // Things with a smaller Z are nearer to the viewer, so the drink must stay in front of the
        // case that was just loaded.
        Assert.Equal("coconut-drink", robot.Node.HeldObjects().MinBy(load => load.Position.Z)!.Name);
        town.Drag("whale-magazine").Onto(Robot).Settle();
        var (coat, places) = (robot.spriteRenderers[0].tint, Places(robot));
        Assert.Equal(3, places.Count);
        town.Tap("lift").Wait(1).Drag(Robot).Onto("lift").Settle().GoTo("hotel/corridor").Restart().Expect(Robot).In("lift");
        // The robot is looked up again after the trip, so that the coat and places compared are
        // those of the loaded one.
        robot = town.Find<Robot_LoadScene>(Robot);
        Assert.Equal(coat, robot.spriteRenderers[0].tint);
        Assert.Equal(places, Places(robot));
        town.GoTo(Lobby).Tap("lift").Wait(1).Drag(Robot).ToAFreeSpot().Settle().Restart().Expect("cactus-case").In(Robot);
        // One tap was given at the start, so Length - 1 more make a full round. With four colours
        // that is 1 + 3 taps, which ends at the first colour again, provided the colour was kept
        // through the trips.
        for (int tap = 1; tap < robot.colors.Length; tap++) town.Tap(Robot).Wait(0.3f);
        Assert.Equal(robot.colors[0], town.Find<Robot_LoadScene>(Robot).spriteRenderers[0].tint);

        // Rounds to a hundredth of a unit, so tiny shifts from saving and loading do not count.
        // The order of the load is compared too.
        static List<(string, Vector2)> Places(IObject robot) =>
            [.. robot.Node.HeldObjects().Select(thing => (thing.Name, Vector2.Round(thing.LocalPosition.AsVector2() * 100)))];
    }

    /// <summary>
    /// Run both ways round, since either the robot or the person may be the one who finds the place
    /// taken.
    /// </summary>
    [Theory]
    [InlineData(Robot, "tallulah")]
    [InlineData("tallulah", Robot)]
    public void In_the_lift_nobody_stands_behind_the_robot(string first, string second)
    {
        using var town = Town.Open(Lobby).Tap("lift").Wait(1).Drag(first).Onto("lift").Settle().Drag(second).Onto("lift").Settle();
        Assert.True(Math.Abs(town.Find<IObject>(first).Position.X - town.Find<IObject>(second).Position.X) > 0.9f);
    }

    [Fact]
    public void The_lift_leaves_luggage_before_its_doors_and_takes_whoever_is_let_go_a_little_low()
    {
        using var town = Town.Open(Lobby);
        town.Tap("lift").Wait(1).Drag("cactus-case").Onto("lift").Settle().Expect("cactus-case").OnTheFloor().IsWithinReach();
        Assert.True(town.Find<IObject>("cactus-case").Bottom < town.Find<IOLift>("lift").Bottom);
        // The taller piet is, the higher he is let go: a collider 4 units high gives 200, and so a
        // drop at 760.
        float middle = town.Find<IObject>("piet").MainCollider.Bounds.Size.Y * 50;
        town.Drag("piet").To(450, 960 - middle).Settle().Expect("piet").In("lift");
    }

    [Fact]
    public void The_soft_ice_machine_fills_one_cone_at_a_time()
    {
        using var town = Town.Open(Lobby);
        // Mint is chosen one second after rose, while rose is still being filled, and replaces it:
        // no rose cone, one mint cone.
        town.Tap(Softy).Wait(1).Tap(town.Find<IObject>($"{Softy}/rose")).Wait(1).Tap($"{Softy}/mint").Expect("softy-mint").In(Softy);
        Assert.Equal((0, 1), (town.HowMany("softy-rose"), town.HowMany("softy-mint")));
        // The mint cone still stands in the machine, so the choice of blue must give nothing, even
        // after seven seconds.
        town.Restart().Tap(Softy).Wait(1).Tap($"{Softy}/blue").Wait(7);
        Assert.Equal(0, town.HowMany("softy-blue"));
        // Whoever closes the panel meanwhile gets the cone all the same.
        town.Drag("softy-mint").ToAFreeSpot().Settle().Tap(Softy).Wait(1).Tap(town.Find<IObject>($"{Softy}/blue")).Wait(1).GoBack()
            .Expect("softy-blue").In(Softy);
    }

    [Fact]
    public void Rung_three_times_the_bell_wakes_the_smallest_bellboy()
    {
        using var town = Town.Open(Lobby);
        for (int ring = 1; ring <= 3; ring++) town.Tap("reception-desk/bell").Wait(0.6f);
        // The waking is checked by what it brings: a chocolate on the floor that can be taken.
        town.Wait(3).Expect("pillow-chocolate").OnTheFloor().IsWithinReach();
    }
}
