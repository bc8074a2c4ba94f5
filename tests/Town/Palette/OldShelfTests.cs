/*
 * Plays two scenes in which a shelf slides into view at a click on toggleButton, and checks what
 * can be taken off it, put back and found again later. Row reads the shelf from left to right, and
 * AboveGapAfter gives a place to drop something behind a named toy. PullUp brings a toy into view
 * and returns the finger still holding it, so the caller has to move it on and lift.
 */
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Palette;

/// <summary>The shelf that slides into the view: once with toys that there are only once, once with an endless supply.</summary>
public class OldShelfTests
{
    const string Toys = "robot duck teddy train drum rocket dino xylophone rabbit trumpet";

    [Fact]
    public void Toys_come_off_the_shelf_go_back_between_two_others_and_are_there_tomorrow()
    {
        using var town = Town.Open("workshop/shelf");
        Assert.Equal(Toys, Row(town.Click("toggleButton").Wait(1)));

        PullUp(town, "dino").MoveTo(new(900, 400), 20).Lift().Settle().Expect("dino").OnTheFloor();
        town.Drag("ball").Finger.MoveTo(AboveGapAfter(town, "drum"), 20).Lift().Settle().Wait(1);
        // Taking out "dino " with its space keeps the rest one space apart, as Row writes it.
        Assert.Equal(Toys.Replace("dino ", "").Replace("drum", "drum ball"), Row(town));
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
        town.Restart().AssertStoryIs(story);

        PullUp(town, "ball").MoveTo(new(900, 400), 20).Lift().Settle();
        // The second click puts the shelf away, and the ball must still be within reach.
        town.Click("toggleButton").Wait(1).Drag("ball").ToAFreeSpot().Expect("ball").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void The_endless_shelf_hands_out_one_of_a_sort_after_the_other_and_keeps_what_a_child_has_put_there()
    {
        using var town = Town.Open("workshop/shop");
        // While the shelf is away, its sort buttons must be well below the view.
        Assert.All(["toys", "plants", "hats"], sort => Assert.True(town.Find<Button>($"Camera/{sort}").CentreInView.Y > Units.View.Y + 80));
        town.Click("toggleButton").Wait(1);
        PullUp(town, "robot").MoveTo(new(1500, 400), 20).Lift().Settle();
        Assert.Equal(Vector2.One, town.Find<IObject>("robot").LocalScale);

        PullUp(town.Click("plants").Wait(0.5f), "cactus").MoveTo(new(900, 400), 20).Lift().Settle();
        town.Drag("robot").Finger.MoveTo(AboveGapAfter(town, "sunflower"), 20).Lift().Settle();
        // The robot was put among the plants but now stands first in each sort that is opened.
        Assert.Equal("robot helmet-astronaut", string.Join(' ', Row(town.Click("hats").Wait(1)).Split().Take(2)));
        Assert.Equal("robot sunflower cactus", string.Join(' ', Row(town.Click("plants").Wait(1)).Split().Take(3)));
        // One cactus is in the room and the shelf has supplied another.
        Assert.Equal(2, town.HowMany("cactus"));
    }

    [Fact]
    public void What_comes_off_the_endless_shelf_goes_back_there_whatever_its_sort()
    {
        using var town = Town.Open("workshop/shop").Click("toggleButton").Wait(1).Click("plants").Wait(1);
        PullUp(town, "sunflower").MoveTo(new(900, 400), 20).Lift().Settle();
        town.Drag("sunflower").Finger.MoveTo(AboveGapAfter(town, "cactus"), 20).Lift().Settle();
        Assert.Contains("sunflower", Row(town));
    }

    [Fact]
    public void A_hat_that_still_turns_upright_when_it_comes_back_onto_the_endless_shelf_lies_there_in_the_same_way_tomorrow()
    {
        using var town = Town.Open("workshop/shop").Click("toggleButton").Wait(1).Click("hats").Wait(1);
        PullUp(town, "hat-wizard").MoveTo(new(1500, 400), 20).Lift().Settle();
        var hat = town.Find<IObject>("hat-wizard");
        // Sets the hat at 20 with 0 as its goal and gives it to the shelf directly, so that it
        // arrives while still turning.
        hat.LocalRotation = 20;
        hat.LocalRotationLerped = 0;
        Assert.True(Shelf(town).OnHandleInteractee(hat));
        town.Settle();
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
    }

    static IEPalette Shelf(Playtime town) => town.Scene.Camera.Node.GetBelow<IEPalette>()!;

    /// <summary>
    /// Sorted by place, since the shelf may hold its things in another order.
    /// </summary>
    static List<IObject> Things(Playtime town) => [.. Shelf(town).contents.HeldObjects().OrderBy(thing => thing.Position.X)];

    static string Row(Playtime town) => string.Join(' ', Things(town).Select(thing => thing.Name));

    /// <summary>
    /// Fails if the shelf has no toy of this name or more than one.
    /// </summary>
    static Vector2 InView(Playtime town, string name) =>
        town.Scene.Camera.ToView(Things(town).Single(thing => thing.Name == name).MainCollider.Bounds.Centre);

    static Vector2 AboveGapAfter(Playtime town, string name) => InView(town, name) + new Vector2(150, 0);

    static Finger PullUp(Playtime town, string name)
    {
        // A toy too near a side cannot be gripped well, so the shelf is pushed up to nine times:
        // to the right if the toy is left of 60, otherwise to the left.
        for (int push = 0; push < 9 && InView(town, name).X is < 60 or > 1980; push++)
            town.Hand.Press(new(1000, 1040)).Slide(InView(town, name).X < 60 ? 500 : -500, 0, 20).Lift().Wait(1);
        return town.Hand.Press(InView(town, name)).Slide(0, -200, 10);
    }
}
