/*
 * Plays with animals by finger and checks where they, their riders and their food end up. Meet
 * opens a bare room with the one animal that the case names, and later coordinates and head counts
 * rely on its layout; tests that need other furniture open a room of their own. Drags, taps and
 * expectations are chained and run in that order. Where something has to last, ComeBack or a
 * restart reloads the room before the check. Each test disposes of its town at the end, so none
 * builds on another.
 */
using Wuvi.Characters;
using Wuvi.Characters.Animals;
using Wuvi.Characters.States;
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Characters;

public class AnimalTests
{
    /// <summary>
    /// The riding test looks for a node named "seat" under each of these, so an animal without one
    /// cannot be added here.
    /// </summary>
    public static TheoryData<string> Big => ["horse", "cow", "sheep", "goat"];

    public static TheoryData<string> All => ["horse", "cow", "sheep", "goat", "dog", "cat", "rabbit", "hamster", "hen"];

    /// <summary>A bare room with two people, some things, and this animal.</summary>
    static Playtime Meet(string animal) => Fixtures.OpenRoom($$"""
        "fixed": [{ "is": "animals/manger", "at": [1780, 910] }],
        "things": [{ "is": "animals/hay", "at": [100, 1100] }, { "is": "kit/plate", "at": [100, 960] },
                   { "is": "animals/pet-basket", "at": [1750, 1120] }],
        "people": [{ "is": "people/mia", "at": [320, 1130] }, { "is": "people/ana", "at": [620, 1130] },
                   { "is": "animals/{{animal}}", "at": [1150, 1050] }]
        """);

    static string? Doing(Playtime town, string animal) => town.Find<Animal>(animal).animator.CurrentClip;

    /// <summary>
    /// Whatever is neither "return" nor "restart" ends in the kill, so a misspelt word would not be
    /// noticed.
    /// </summary>
    static Playtime ComeBack(Playtime town, string how) =>
        how == "return" ? town.LeaveAndReturn() : how == "restart" ? town.Restart() : town.Wait(1).KillAndRestart();

    static void AssertNobodyIsDoubledOrLost(Playtime town, string animal)
    {
        // Hidden ones count too, and the sorted names are compared with their repeats: a second
        // "mia" fails just as a missing one does. It fits only rooms from Meet, as it expects Ana
        // and Mia.
        var everybody = town.Scene.Node.GetAllBelow<PaletteObject>(includeInactive: true).Select(someone => someone.Name);
        Assert.Equal(new[] { "ana", "mia", animal }.Order(), everybody.Order());
    }

    [Theory]
    [MemberData(nameof(Big))]
    public void One_rides_and_a_second_is_refused_until_the_first_gets_off(string animal)
    {
        using var town = Meet(animal);
        string seat = $"{animal}/seat";
        town.Drag("hay").Onto(seat).Expect("hay").OnTheFloor();
        town.Drag("mia").Onto(seat).Expect("mia").In(seat);
        town.Drag("ana").Onto(seat).Expect("ana").OnTheFloor();
        // Ana was refused and lies near the seat, so she is moved off first; then Mia gets down,
        // which frees the seat for the next drag.
        town.Drag("ana").ToAFreeSpot().Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
        town.Drag("ana").Onto(seat).Expect("ana").In(seat);
        Assert.Equal(CharacterState.SIT, town.Find<CharacterBehaviour>("ana").State.Name);
    }

    [Theory]
    [InlineData("return")]
    [InlineData("restart")]
    [InlineData("kill")]
    public void A_rider_with_a_pet_in_her_arm_goes_along_with_the_horse_and_still_rides_tomorrow(string how)
    {
        using var town = Fixtures.OpenRoom("""
            "people": [{ "is": "animals/dog", "at": [200, 1130] }, { "is": "people/ana", "at": [500, 1130] },
                       { "is": "animals/cow", "at": [1750, 950] }, { "is": "animals/horse", "at": [900, 1100] }]
            """);
        var hand = town.Find<CharacterBehaviour>("ana").Hands.First();
        // The order builds a chain: the dog is in the hand before Ana mounts, and the horse moves
        // last, so that both have to come along with it.
        town.Drag("dog").Onto(hand).Drag("ana").Onto("horse/seat").Drag("horse").To(1300, 1120);
        // The second round comes back to a room that was itself restored, which catches what is
        // lost or doubled only when it is saved again.
        for (int visit = 0; visit < 2; visit++)
        {
            ComeBack(town, how).Expect("ana").In("horse/seat");
            town.Expect("horse").At(1300, 1120);
            // The lambda's own hand hides the outer one, so this wants exactly one hand with the
            // dog in it, whichever that is.
            Assert.Single(town.Find<CharacterBehaviour>("ana").Hands, hand => hand.Child?.Name == "dog");
            // Dog, Ana, cow and horse make four, hidden ones included; a copy left behind would
            // make five.
            Assert.Equal(4, town.Scene.Node.GetAllBelow<PaletteObject>(includeInactive: true).Count);
        }
    }

    [Theory]
    [InlineData("return")]
    [InlineData("restart")]
    public void A_pet_naps_in_its_basket_also_tomorrow_and_wakes_when_it_is_taken_out(string how)
    {
        using var town = Meet("cat");
        // The basket is moved with the cat inside, so after coming back the cat must be found in
        // it at the new place.
        town.Drag("cat").Onto("pet-basket").Drag("pet-basket").ToAFreeSpot();
        ComeBack(town, how).Expect("cat").In("pet-basket");
        town.Wait(0.1f).Expect("cat").Shows("asleep");
        AssertNobodyIsDoubledOrLost(town, "cat");
        town.Drag("cat").ToAFreeSpot().Wait(1).Expect("cat").OnTheFloor().Hides("asleep");
    }

    [Theory]
    [InlineData("dog", "spa/pool")]
    [InlineData("rabbit", "spa/tub")]
    [InlineData("cat", "toys/trampoline")]
    public void A_pet_bathes_and_bounces_also_tomorrow(string pet, string template)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "{{template}}", "at": [1300, 1000] }], "people": [{ "is": "animals/{{pet}}", "at": [300, 1130] }]
            """);
        string place = template.Split('/')[1];
        town.Drag(pet).Onto(place).Wait(2).Expect(pet).In(place);
        town.Restart().Wait(2).Expect(pet).In(place).IsWithinReach();
    }

    [Theory]
    [InlineData("spa/pool")]
    [InlineData("toys/trampoline")]
    public void A_horse_may_not_join_in_and_stands_beside_it(string template)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "{{template}}", "at": [1300, 1000] }],
            "people": [{ "is": "people/ana", "at": [800, 1130] }, { "is": "animals/horse", "at": [300, 1130] }]
            """);
        string place = template.Split('/')[1];
        // One refusal is expected for two drops: Ana's has to pass without the sound, and the
        // horse's causes it.
        town.Drag("ana").Onto(place).Drag("horse").Onto(place).Heard(Refusal.Sound, times: 1).Expect("horse").OnTheFloor();
        // Lying on the floor is not enough, for the horse could still stand in the middle of the
        // thing; their boxes may not overlap either.
        Assert.False(town.Find<IObject>("horse").IsOverlapAABB(town.Find<IEntity>(place)));
    }

    [Theory]
    [MemberData(nameof(All))]
    public void It_opens_its_mouth_for_hay_and_eats_it_but_no_plate(string animal)
    {
        using var town = Meet(animal);
        var (mouth, hay) = (town.Find<FourLeggedMouth>($"{animal}/mouth"), town.Find<IOSimple>("hay"));
        // The plate comes first, because once the hay is eaten the sound has been heard and its
        // absence could no longer be checked.
        town.Drag("plate").Onto(mouth).Expect("plate").OnTheFloor();
        Assert.DoesNotContain("eat", town.Ear.Heard);

        // Over keeps the hay in the finger, so the open mouth can be seen before anything is let
        // go.
        var feeding = town.Drag(hay).Over(mouth);
        town.Expect(animal).Shows("call");
        // The look after 0.9 seconds has to fall into the meal: the hay is gone already, but the
        // eating still shows.
        feeding.Finger.Lift().Wait(0.9f);
        Assert.True(hay.IsAway && mouth.eatingAnimation.ActiveSelf);
        Assert.Contains("eat", town.Ear.Heard);
        // Clips differ in length from animal to animal, so the check is repeated until it holds
        // instead of waiting a fixed time.
        town.WaitUntil(() => Assert.Equal(Animal.Rest, Doing(town, animal)));
        Assert.False(mouth.eatingAnimation.ActiveSelf);
    }

    [Theory]
    [MemberData(nameof(All))]
    public void It_calls_at_a_tap_dangles_when_carried_and_comes_down_from_the_air(string animal)
    {
        using var town = Meet(animal);
        Assert.Contains(animal, town.Tap(animal).Wait(0.85f).Ear.Heard);
        var carrying = town.Drag(animal).Over(1150, 600);
        // This has to be asked before the finger lets go, as the clip belongs to being carried.
        Assert.Equal("lifted", Doing(town, animal));
        carrying.LetGo().Wait(1).Expect(animal).OnTheFloor();
        Assert.Equal(Animal.Rest, Doing(town, animal));
        AssertNobodyIsDoubledOrLost(town.LeaveAndReturn().Restart(), animal);
    }

    [Theory]
    [InlineData("hold", true)]
    [InlineData("tap", true)]
    [InlineData("drag", false)]
    public void A_press_that_is_never_dragged_makes_the_horse_exercise(string press, bool exercises)
    {
        using var town = Meet("horse");
        // If the horse cannot be reached there is no point to press, and Value throws, which fails
        // the test here.
        var finger = town.Hand.Press(town.TryReach(town.Find<Animal>("horse"), toCarry: true)!.Value);
        // For "hold" neither branch applies, and the finger simply stays down.
        if (press == "tap") finger.Lift();
        if (press == "drag") finger.Slide(30, 0, 2);
        // The two waits fence in the start: nothing yet after 1.3 seconds, but running after 1.6.
        // For "drag" the second check demands that it is still not running.
        Assert.NotEqual("exercise_1", Doing(town.Wait(1.3f), "horse"));
        Assert.Equal(exercises, Doing(town.Wait(0.3f), "horse") == "exercise_1");
    }

    [Fact]
    public void What_is_dropped_on_an_animal_lands_before_its_feet_and_never_hangs_in_the_air()
    {
        using var town = Meet("cow");
        // Larger heights lie further to the front. The cow stands at 1050, so a plate let go at
        // 950 comes down at 1060, just before her feet, while one put at 1075 is there already and
        // stays.
        town.Drag("plate").To(1150, 950).Expect("plate").At(1150, 1060);
        town.Drag("plate").To(1150, 1075).Expect("plate").At(1150, 1075);

        using var other = Meet("dog");
        other.Drag("dog").Onto("manger/top").Expect("dog").On("manger/top");
        // The dog stands on the manger here, so the plate has to end on the manger's top as well
        // and not on the floor.
        other.Drag("plate").Onto("dog").Expect("plate").On("manger/top");
        other.Restart().Expect("dog").On("manger/top");
    }

    [Fact]
    public void A_pet_that_was_shut_in_the_fridge_is_not_lost()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        // The first tap opens the door and the second shuts it, with the dog put in between.
        town.Tap("fridge/door").Drag("dog").Onto("fridge/shelf").Tap("fridge/door").Expect("dog").IsShutAway();
        // The fridge comes back shut, so it has to be tapped open before the dog can be taken out.
        town.Restart().Tap("fridge/door").Drag("dog").To(450, 1152).Expect("dog").At(450, 1152);
    }
}
