using Wuvi.Kit.Liquids;
using Wuvi.Kit.Painting;
using Wuvi.Worlds.StoneAge;

namespace Wuvi.Tests.Play.Worlds.StoneAge;

public sealed class RiverTests : IDisposable
{
    readonly Playtime town = Town.Open("stone-age/river").Wait(2.5f);

    public void Dispose() => town.Dispose();

    IOBoat Boat => town.Find<IOBoat>("boat");

    [Fact]
    public void A_pushed_boat_glides_on_with_its_passengers_to_the_end_of_its_track_and_is_found_there()
    {
        town.Look(2760);
        var start = Boat.Position;
        town.Drag(Boat).Over(2900, 500).Finger.Slide(120, 0, 6).Lift();
        float released = Boat.Position.X;
        town.Settle();
        Assert.True(Boat.Position.X > released + 0.3f, "it stops dead");
        Assert.Equal((start.Y, start.Z), (Boat.Position.Y, Boat.Position.Z));
        town.Expect("amuna").In("boat/seat1");

        for (int pushes = 0; pushes < 4; pushes++) town.Look(SceneLayout.ToDrawing(Boat.Position.AsVector2()).X + 200).Drag(Boat).Finger.Slide(900, 0, 8).Lift().Settle();
        Assert.Equal(start.X + 9, Boat.Position.X, 0.01f);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        Assert.Equal(start.X + 9, Boat.Position.X, 0.01f);
        town.Expect("amuna").In("boat/seat1");
    }

    [Fact]
    public void The_boat_takes_the_colour_of_the_last_painted_one_and_keeps_it()
    {
        // At the first visit there is nothing saved yet, and at a later one there is.
        foreach (string colour in (string[])["#6F97D0", "#F26B5E"])
        {
            town.GoTo("stone-age/cave");
            SceneObjectConnection.Tell(Tint.Parse(colour)!.Value);
            town.GoTo("stone-age/river").Expect("boat/paint").HasColour(colour);
            town.LeaveAndReturn().Expect("boat/paint").HasColour(colour);
            Assert.Null(SceneObjectConnection.Current);
            town.Restart().Expect("boat/paint").HasColour(colour);
        }
    }

    [Fact]
    public void A_burning_fire_flares_for_a_log_and_roasts_and_one_that_is_out_does_neither()
    {
        var sparks = town.Find<IEBonFireCook>("campfire").particleEffect;
        float calm = sparks.life;
        town.Tap("campfire").Heard("fire-hisses").Expect("campfire").Hides("flames");
        town.Drag("wood-log").Onto("campfire").Expect("wood-log").OnTheFloor();
        town.Drag("perch").Onto("campfire/spit").Wait(12);
        Assert.Equal(0, town.HowMany("perch-cooked"));

        town.Restart().Expect("campfire").Hides("flames");
        town.Tap("campfire").Expect("campfire").Shows("flames");
        sparks = town.Find<IEBonFireCook>("campfire").particleEffect;
        town.Drag("wood-log").Over(town.Find<IEBonFireCook>("campfire")).Finger.Lift().Wait(0.5f).Heard("fire-flares");
        Assert.True(sparks.life > 1.5f * calm);
        town.Wait(3);
        Assert.Equal(calm, sparks.life);
        town.Wait(10).Expect("wood-log").OnTheFloor();
        Assert.Equal(1, town.HowMany("perch-cooked"));
    }

    [Fact]
    public void A_cup_gets_full_under_the_running_waterfall_and_is_drunk_empty()
    {
        var cup = town.Find<IOGlassStoneAge>("stone-cup");
        town.Tap("waterfall").Drag(cup).HoldOver("waterfall", 3).To(1250, 1000);
        Assert.Equal(0, cup.fillerGlass.fill);
        town.Tap("waterfall").Drag(cup).SweepAcross("waterfall").To(1800, 1120).Wait(2);
        Assert.Equal(0, cup.fillerGlass.fill);
        town.Drag(cup).HoldOver("waterfall", 3).To(1250, 1000);

        cup = Assert.Single(town.Restart().Things.OfType<IOGlassStoneAge>(), other => other.isFilled);
        Assert.Equal(Tint.Parse("#8FD4EE"), cup.fillerGlass.tint);
        town.Drag(cup).HoldOver("brokko/Mouth_Script", 4).LetGo();
        Assert.Equal(0, cup.fillerGlass.fill);
    }

    [Fact]
    public void A_glass_from_another_world_gets_full_there_too()
    {
        using var room = Fixtures.OpenRoom("""
            "fixed": [{ "is": "stone-age/waterfall", "at": [1000, 890], "z": 2 }], "things": [{ "is": "kit/glass", "at": [500, 1080] }]
            """);
        room.Wait(2.5f).Drag("glass").HoldOver("waterfall", 2).To(500, 1080);
        Assert.True(room.Find<IOGlass>("glass").isFilled);
    }
}
