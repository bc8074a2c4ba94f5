/*
 * Plays through the roof: a toy car, a butterfly, the pool, a rabbit and the garden things. Some
 * tests look while the finger is still down, because facing, lights, smoke and tilt belong to
 * being carried. Others let go and check the place, often after a restart or return visits. Points
 * are given in drawing coordinates, where y grows downwards, so a small or negative y is high up.
 */
namespace Wuvi.Tests.Play.Worlds.Apartment;

public class RoofTests
{
    [Fact]
    public void The_toy_car_faces_the_way_it_is_pulled_with_lights_and_smoke_and_a_resting_finger_does_not_turn_it()
    {
        using var town = Town.Open(Fixtures.Roof);
        // The headlight sits at the front of the car, so the side it is on tells the way the car
        // faces.
        bool FacesRight() => town.Node("toy-car/headLight").Position.X > town.Node("toy-car").Position.X;
        var pulling = town.Drag("toy-car").Over(3000, 1100);
        town.Expect("toy-car").Shows("headLight");
        Assert.True(FacesRight());
        Assert.InRange(town.Find<Particles>("toy-car").Count, 1, 5);

        // Pulled back to the left and then held still for two seconds: the smoke stops, but the
        // car keeps facing left.
        pulling.Over(2500, 1100).Finger.Rest(2);
        Assert.False(FacesRight());
        Assert.Equal(0, town.Find<Particles>("toy-car").Count);
        pulling.LetGo().Expect("toy-car").Hides("headLight");
        town.Restart();
        Assert.False(FacesRight());
    }

    [Fact]
    public void The_toy_car_falls_without_lights_and_still_drives_forwards_after_a_shelf()
    {
        using var town = Town.Open(Fixtures.Roof);
        town.Drag("toy-car").Above("shed/roof", 100).Expect("toy-car").On("shed/roof").Hides("headLight");
        // The car is only carried here and not let go, as the way it faces in the hand is what
        // counts after its time on the shelf.
        town.Drag("toy-car").Over(150, 320);
        Assert.True(town.Node("toy-car/headLight").Position.X < town.Node("toy-car").Position.X);
    }

    [Fact]
    public void The_butterfly_heads_the_way_it_is_led_and_stays_in_the_air_upright()
    {
        using var town = Town.Open(Fixtures.Roof);
        var butterfly = town.Find<IObject>("butterfly");
        float depth = butterfly.Position.Z;
        var finger = town.Drag(butterfly).Finger.Rest(0.6f).Slide(400, 0, ticks: 30);
        // Read while the finger is still down: led to the right, the butterfly leans between 60
        // and 90 degrees to that side.
        Assert.InRange(butterfly.LocalRotation, -90, -60);

        finger.Lift();
        var place = butterfly.Position;
        // It stays at the x and y where it was let go, while depth and rotation go back to what
        // they were at rest. Both take time, hence the wait.
        town.WaitUntil(() => Assert.Equal((place.SetZ(depth), 0), (butterfly.Position, butterfly.LocalRotation)));
        Assert.Equal(place, town.Restart().Find<IObject>("butterfly").Position);
    }

    /// <summary>
    /// Two points near the upper left corner, one at the upper right and one at the lower right.
    /// </summary>
    [Theory]
    [InlineData(110, 150), InlineData(305, 140), InlineData(6180, 150), InlineData(6180, 1100)]
    public void No_butterfly_stays_behind_a_button_where_the_room_ends(float x, float y)
    {
        using var town = Town.Open(Fixtures.Roof);
        // With the button for the snow.
        town.Morning = new(2026, 12, 10);
        // The restart comes after the date is set, so that the room opens on a winter morning.
        town.Restart().Drag("butterfly").To(x, y).Wait(1).Expect("butterfly").IsWithinReach();
    }

    [Fact]
    public void A_butterfly_let_go_above_the_picture_flies_back_in()
    {
        using var town = Town.Open(Fixtures.Roof);
        // A y of -100 lies above the upper edge of the picture, where no finger could fetch the
        // butterfly back.
        town.Drag("butterfly").To(900, -100).Expect("butterfly").IsWithinReach();
    }

    [Theory]
    [InlineData("stone")]
    [InlineData("duck")]
    public void What_is_let_go_high_above_the_pool_falls_into_it_and_not_behind_it(string thing)
    {
        using var town = Town.Open(Fixtures.Roof);
        town.Drag(thing).To(4560, 300).Expect(thing).In("pool/water");
    }

    [Fact]
    public void What_a_chair_in_the_pool_turns_away_is_not_left_in_the_air()
    {
        using var town = Town.Open(Fixtures.Roof);
        town.Drag("tortoise").Onto("deck-chair").Drag("deck-chair").Onto("pool/water").Expect("deck-chair").In("pool/water");
        // The tortoise already has the chair, so the ring is refused there and must drop on into
        // the water.
        town.Drag("diving-ring").Onto("deck-chair").Expect("diving-ring").In("pool/water");
    }

    [Fact]
    public void An_afternoon_on_the_roof_is_found_as_it_was_left_five_times_over()
    {
        using var town = Town.Open(Fixtures.Roof);
        // Several sprouts bear the same name, so the one to drop onto is passed as an object, the
        // last in the list.
        town.Drag("carrot-sprout").Onto(town.Things.FindLast(thing => thing.Name == "carrot-sprout")!)
            .Drag("gnome").Onto("shed/roof").Drag("lettuce").Onto("wheelbarrow").Drag("wheelbarrow").To(1500, 1120)
            .Tap("shed/door").Drag("butterfly").To(1700, 300).Drag("tortoise").Onto("deck-chair").Drag("ukulele").Onto("park-bench/left")
            .Tap("barbecue/knob").Drag("bun").Onto("patty").Wait(8);
        var story = town.Story();
        for (int visit = 0; visit < 5; visit++) town.LeaveAndReturn().AssertStoryIs(story);
        // The stories are only compared with one another. These checks make sure that the lettuce
        // and the fire were part of them.
        town.Expect("lettuce").In("wheelbarrow");
        town.Expect("barbecue").Shows("flames");
        Assert.Contains("fry", town.Ear.Loops);
    }

    /// <summary>
    /// The first case holds the carrot 70 to the left of the rabbit and low down, the second
    /// straight over its x and 130 higher.
    /// </summary>
    [Theory]
    [InlineData(-70, 1110)]
    [InlineData(0, 980)]
    public void The_rabbit_eats_a_carrot_from_the_bed_wherever_it_is_held_to_it(float beside, float height)
    {
        using var town = Town.Open(Fixtures.Roof).Wait(3);
        float x = SceneLayout.ToDrawing(town.Find<IObject>("rabbit").Position.AsVector2()).X;
        town.Drag("young-carrot").To(x + beside, height).Heard("eat").Wait(2).Expect("young-carrot").IsGone();
    }
}
