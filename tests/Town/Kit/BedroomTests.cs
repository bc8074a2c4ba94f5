/*
 * Plays small rooms of bedroom and dressing-room furniture through a scripted finger and checks
 * what is there afterwards. Each test opens its own room from inline JSON, chains drags, taps and
 * waits on the Playtime it gets back, and disposes the town at the end of the method. Many of the
 * tests close and reopen the town with Restart midway, so they check what is kept as well as what
 * is seen. The three sewing tests share one room description, but not a running town.
 */
namespace Wuvi.Tests.Play.Kit;

public class BedroomTests
{
    /// <summary>
    /// The machine stands over the table with its own z of 0.8. Both balls of thread lie on the
    /// floor, so a test decides which one is sewn first by the order of its drags.
    /// </summary>
    const string Sewing = """
        "fixed": [ { "is": "dressing/sewing-table", "at": [800, 910] }, { "is": "dressing/sewing-machine", "at": [680, 740], "z": 0.8 } ],
        "things": [ { "is": "dressing/thread-green", "at": [300, 1100] }, { "is": "dressing/thread-red", "at": [200, 1100] } ],
        "people": [ { "is": "people/mia", "at": [1500, 1120] } ]
        """;

    [Fact]
    public void Two_cushions_of_a_size_make_a_bigger_one_for_good_and_others_lie_side_by_side()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [ { "is": "bedroom/cushion", "at": [400, 1100] }, { "is": "bedroom/heart-cushion", "at": [900, 1100] },
                        { "id": "third", "is": "bedroom/cushion", "at": [1400, 1100] } ]
            """);
        // The heart cushion and a plain one count as the same size and merge. The remaining
        // "cushion" is then the one with the id "third", which must stay itself when it is dropped
        // on the big one.
        town.Drag("heart-cushion").Onto("cushion").Expect("big-cushion").OnTheFloor();
        town.Drag("cushion").Onto("big-cushion").Expect("cushion").OnTheFloor();
        town.Restart().Expect("heart-cushion").IsGone();
        // Counted after the restart: three cushions went in, and one big and one plain come back.
        // A merge that was not saved would give other numbers.
        Assert.Equal((1, 1), (town.HowMany("big-cushion"), town.HowMany("cushion")));
    }

    [Fact]
    public void Whoever_lies_down_holds_a_soft_toy_and_leaves_it_in_the_bed()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "bedroom/bed", "at": [800, 910] } ], "people": [ { "is": "people/mia", "at": [1500, 1120] } ]
            """);
        // Lists the names of the nodes under the right hand, so that an empty hand, a held toy and
        // the hand after getting up can be compared as plain strings.
        string Held() => string.Join(",", town.Find<IEntity>("mia/RHand_Script").Node.Children.Select(node => node.Name));
        var hand = Held();
        town.Drag("mia").Onto("bed").Wait(1);
        var toy = Held();
        Assert.Contains("plush", toy);
        town.Restart().Wait(1);
        // The same toy has to be in the hand after the restart, not just some toy.
        Assert.Equal(toy, Held());
        town.Drag("mia").ToAFreeSpot();
        Assert.Equal(hand, Held());
        Assert.Equal("bed", town.Node("bed/plushBear").Parent!.Name);
    }

    /// <summary>
    /// The times lie on both sides of the two seconds that sewing takes here. At 0.5 and 1.9 the
    /// restart interrupts the work and a second tap is needed; at 2.2 the jumper must come without
    /// one.
    /// </summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.9f)]
    [InlineData(2.2f)]
    public void The_sewing_machine_makes_one_garment_of_a_ball_of_thread_however_often_the_town_is_closed(float seconds)
    {
        using var town = Fixtures.OpenRoom(Sewing);
        // The machine takes one ball at a time: with the green one in it, the red one ends up on
        // the low shelf of the table.
        town.Drag("thread-green").Onto("sewing-machine").Drag("thread-red").Onto("sewing-machine")
            .Expect("thread-red").In("sewing-table/low");
        town.Tap("sewing-machine").Wait(seconds).Restart();
        if (seconds < 2) town.Tap("sewing-machine");
        town.Wait(9).Expect("green-jumper").IsWithinReach();
        Assert.Equal((1, 1), (town.HowMany("green-jumper"), town.HowMany("thread-green")));
    }

    [Fact]
    public void Somebody_at_the_sewing_machine_sews_as_soon_as_there_is_thread()
    {
        using var town = Fixtures.OpenRoom(Sewing);
        town.Drag("mia").Onto("sewing-machine").Drag("thread-red").Onto("sewing-machine");
        // The green thread stays in the finger above the machine while the red dress is sewn, and
        // is let go as soon as the dress exists. That is the earliest moment at which the machine
        // can take more thread.
        var next = town.Drag("thread-green").Over(town.Find<IEntity>("sewing-machine"));
        town.WaitUntil(() => town.HowMany("red-dress") == 1, "the dress is there");
        next.LetGo().WaitUntil(() => town.Expect("green-jumper").IsWithinReach()).Expect("red-dress").IsWithinReach();
    }

    [Fact]
    public void A_ball_of_thread_that_was_left_in_the_sewing_machine_is_sewn_once()
    {
        using var town = Fixtures.OpenRoom(Sewing);
        // The town closes 0.7 seconds into the sewing. The twenty seconds afterwards are long
        // enough for a second dress to turn up if the thread were sewn twice.
        town.Drag("mia").Onto("sewing-machine").Drag("thread-red").Onto("sewing-machine").Wait(0.7f).Restart().Wait(20);
        Assert.Equal(1, town.HowMany("red-dress"));
        town.Expect("thread-red").IsWithinReach();
    }

    [Fact]
    public void The_mat_lights_up_for_whoever_stands_on_it()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "dressing/light-mat", "at": [800, 1060] } ],
            "people": [ { "is": "people/mia", "at": [1500, 1120] }, { "is": "people/ana", "at": [300, 1120] } ]
            """);
        town.Drag("mia").Onto("light-mat").Wait(0.5f).Expect("light-mat").Shows("glow");
        // Ana steps on before Mia steps off, so the light has to follow whoever is left and not go
        // out with the first one who leaves.
        town.Drag("ana").Onto("light-mat").Drag("mia").ToAFreeSpot().Expect("light-mat").Shows("glow");
        town.Restart().Wait(0.5f).Expect("light-mat").Shows("glow");
        town.Drag("ana").ToAFreeSpot().Expect("light-mat").Hides("glow");
    }
}
