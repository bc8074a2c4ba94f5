/*
 * Throws things at a dustbin and checks which are swallowed, that they come back, and what happens
 * to their sound and contents meanwhile. Some tests use the furnished living room, whose bin has a
 * lid that must be dragged off first; the others build a room around a bin without one. IsGone
 * tells whether a thing has been swallowed, and WaitUntil covers the time until it is back. Thrown
 * things are kept and returned, except a dish made by a recipe, which goes while its contents
 * return.
 */
namespace Wuvi.Tests.Play.Kit;

public class DustbinTests
{
    /// <summary>
    /// A swallowed thing still exists but lies wholly below the ground: even its top is under the
    /// lower edge. It therefore has to be asked before the thing comes back.
    /// </summary>
    static bool IsGone(Playtime town, string thing) => town.Find<IObject>(thing).Top < town.Scene.mainGround.Bottom;

    [Fact]
    public void With_the_lid_on_nothing_goes_in_and_with_the_lid_off_it_is_gone_in_a_puff_and_comes_back()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Drag("apple-core").Onto("dustbin").Expect("apple-core").OnTheFloor().IsWithinReach();
        town.Drag("dustbin-lid").To(600, 990).Drag("apple-core").Onto("dustbin");
        Assert.True(IsGone(town, "apple-core"));
        Assert.Contains("trash", town.Ear.Heard);
        Assert.NotEqual(0, town.Find<Particles>("dustbin").Count);
        town.WaitUntil(() => town.Expect("apple-core").OnTheFloor().IsWithinReach());
    }

    [Fact]
    public void The_bin_is_found_open_or_shut_as_it_was_left_and_nothing_is_lost_in_it()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // The lid is put aside before the room is left, so the ball only goes in if the open bin
        // was remembered.
        town.Drag("dustbin-lid").To(600, 990).LeaveAndReturn().Drag("paper-ball").Onto("dustbin");
        Assert.True(IsGone(town, "paper-ball"));
        town.Drag("dustbin-lid").Onto("dustbin").Restart().Expect("dustbin-lid").In("dustbin");
        // The lid was on at the restart, so now the same drag must leave the ball in the room.
        town.Drag("paper-ball").Onto("dustbin").Expect("paper-ball").IsWithinReach();
    }

    [Fact]
    public void What_was_found_lying_against_the_bin_is_not_swallowed_again_whenever_it_comes_back()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // The ball first comes to lie against the shut bin and is found there after the restart.
        // Only then is the bin opened and the ball thrown in, and it must still get out within
        // reach.
        town.Drag("paper-ball").Onto("dustbin").Restart().Drag("dustbin-lid").To(600, 990).Drag("paper-ball").Onto("dustbin");
        town.WaitUntil(() => town.Expect("paper-ball").IsWithinReach());
    }

    [Theory]
    [InlineData("kit/radio", 0), InlineData("toys/siren", 1)]
    public void What_is_thrown_away_is_not_heard_until_it_is_back(string thing, int goesOn)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "kit/dustbin", "at": [500, 1120] }], "things": [{ "id": "toy", "is": "{{thing}}", "at": [900, 1050] }]
            """).Wait(SoundManager.SilentStart);
        var toy = town.Things.OfType<IOSimple>().Single();
        // The tap must start exactly one loop, otherwise the silence checked next would mean
        // nothing.
        Assert.Single(town.Tap(toy).Settle().Ear.LoopsOfThings);
        Assert.Empty(town.Drag(toy).Onto("dustbin").Ear.LoopsOfThings);
        town.WaitUntil(() => !toy.IsAway, "it is back");
        Assert.Equal(goesOn, town.Ear.LoopsOfThings.Count());
    }

    /// <summary>The bin ends at 576, and the ball is 70 wide.</summary>
    [Theory]
    [InlineData(600, true, false), InlineData(560, true, true), InlineData(600, false, true)]
    public void What_a_child_puts_down_beside_the_bin_stays_there(int x, bool byHand, bool isSwallowed)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/dustbin", "at": [500, 1120] }], "things": [{ "is": "living/paper-ball", "at": [900, 1050] }]
            """).UseMouse();
        var ball = town.Find<IObject>("paper-ball");
        if (byHand) town.Drag("paper-ball").To(x, 1060);
        else
        {
            // Moving the node and calling OnReleased leaves the hand out, so the ball is released
            // with no finger having put it there.
            ball.Node.Position = new(SceneLayout.ToWorld(new(x, 1060)), 0);
            ball.OnReleased();
        }
        Assert.Equal(isSwallowed, IsGone(town.Settle(), "paper-ball"));
    }

    [Fact]
    public void Clothes_are_not_thrown_away_and_are_not_left_in_the_air()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/dustbin", "at": [500, 1120] }], "things": [{ "is": "kit/apron", "at": [900, 1050] }]
            """);
        // The apron is made to respond to the bin, so it is not merely ignored; it must still end
        // on the floor.
        town.Find<IObject>("apron").onReleaseFilter.AddInteractors(ID.DUSTBIN);
        town.Drag("apron").To(500, 1060).Expect("apron").OnTheFloor();
    }

    [Fact]
    public void What_lies_in_a_dish_that_a_recipe_has_made_is_not_gone_for_good_with_that()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/dustbin", "at": [500, 1120] }],
            "things": [{ "is": "food/bread", "at": [900, 1050] }, { "is": "food/cheese", "at": [1200, 1050] },
                       { "is": "food/apple", "at": [1500, 1050] }],
            "IComboSystem": { "combinations": [{ "interactee": "food/bread", "interactor": "food/cheese", "preparedObj": "kit/pan" }] }
            """);
        // Bread and cheese make the pan here, so it was never one of the room's own things and has
        // no place to return to.
        town.Drag("bread").Onto("cheese").Drag("apple").Onto("pan").Expect("apple").In("pan");
        town.Drag("pan").Onto("dustbin").WaitUntil(() => town.Expect("apple").OnTheFloor().IsWithinReach());
        Assert.Equal(0, town.HowMany("pan"));
    }
}
