/*
 * Plays through the bathroom side of the flat's bedroom scene: foam coloured by bath bombs, two
 * showers, a washing machine, washing powder and a bubble machine. Each test opens a town of its
 * own, acts on it by taps and drags, lets game time pass with Wait, and then looks at sprites,
 * particle counts, animation clips and looping sounds. Restart and KillAndRestart in the middle of
 * a chain show which states survive being saved and loaded. The waits belong to what is tested, so
 * shortening one can change what a check proves.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Kit.Toys;

namespace Wuvi.Tests.Play.Worlds.Apartment;

public class BathTests
{
    static readonly Tint Rose = Tint.Parse("#FF9CBD")!.Value, Sun = Tint.Parse("#FFD560")!.Value;

    /// <summary>
    /// Waits out SoundManager.SilentStart before handing over the town, as the tests go on to check
    /// what Ear has picked up.
    /// </summary>
    static Playtime Open() => Town.Open("apartment/bedroom").Wait(SoundManager.SilentStart);

    /// <summary>How far the foam is from that colour, where 1 would be black from white.</summary>
    static float FoamFrom(Playtime town, Tint colour)
    {
        var foam = town.Node("tub/lather").Get<SpriteRenderer>()!.tint;
        // Dividing by the root of 3, the length of the diagonal from black to white, brings the
        // distance into 0 to 1. White to Rose is about 0.27 and white to Sun about 0.37.
        return Vector3.Distance(new(foam.R, foam.G, foam.B), new(colour.R, colour.G, colour.B)) / MathF.Sqrt(3);
    }

    /// <summary>
    /// Counts live particles, so water that has been turned off still counts as wet until its last
    /// drop is gone. The callers therefore wait before they expect false.
    /// </summary>
    static bool IsWet(Playtime town, string water) => town.Node(water).Get<Particles>()!.Count > 0;

    [Fact]
    public void Foam_takes_the_colour_of_each_bath_bomb_and_creeps_back_and_the_bomb_returns()
    {
        using var town = Open();
        town.Drag("momo").Onto("tub/water").Drag("bomb-heart").Onto("tub/foam-bath").Wait(1);
        Assert.InRange(FoamFrom(town, Rose), 0, 0.03f);
        town.Drag("bomb-star").Onto("tub/foam-bath").Wait(1);
        Assert.InRange(FoamFrom(town, Sun), 0, 0.03f);
        town.Wait(15);
        // Sun began about 0.37 from white, so 0.1 to 0.3 means that the foam is on its way back
        // but has not arrived.
        Assert.InRange(FoamFrom(town, Tint.White), 0.1f, 0.3f);
        town.Wait(20).Expect("bomb-heart").On("bath-shelf/top");
        // Exactly 0, without a tolerance: the fade has to end on white itself and not merely come
        // near it.
        Assert.Equal(0, FoamFrom(town, Tint.White));
    }

    [Fact]
    public void A_bath_that_was_left_as_the_bomb_fell_in_is_found_in_its_colour()
    {
        using var town = Open();
        // No Wait stands between the drop and the kill, so the colour has to be found again even
        // though the foam had no time to change on screen.
        town.Drag("bomb-heart").Onto("tub/foam-bath").KillAndRestart();
        Assert.InRange(FoamFrom(town, Rose), 0, 0.05f);
    }

    [Fact]
    public void The_shower_runs_while_somebody_is_in_it_and_takes_nobody_else()
    {
        using var town = Open();
        town.Drag("tom").Onto("shower-cabin/floor").Wait(1).Expect("shower-cabin/door").InState(0);
        town.Drag("nico").Onto("shower-cabin/floor").Wait(1);
        // Different parents mean that the second guest was not put where the first one stands.
        Assert.NotEqual(town.Find<CharacterBehaviour>("tom").Parent, town.Find<CharacterBehaviour>("nico").Parent);
        // A tap on the glass means the door, and not the man behind it.
        town.Drag("nico").To(4500, 1100);
        town.Tap("shower-cabin/door").Wait(1).Expect("shower-cabin/door").InState(1);
        town.Tap("shower-cabin/door").Wait(1);
        // The second tap has shut the door again with tom still inside, so after the restart the
        // water must run by itself.
        town.Restart().Wait(1).Expect("shower-cabin/door").InState(0);
        Assert.True(IsWet(town, "shower-cabin/drops"));
        Assert.Contains("rain", town.Ear.Loops);

        // Lifting him out opens the door without a tap. The drops and the mist then get two
        // seconds to die away.
        town.Drag("tom").To(4700, 1100).Expect("shower-cabin/door").InState(1);
        town.Wait(2).Expect("shower-cabin").Hides("mist");
        Assert.False(IsWet(town, "shower-cabin/drops"));
        Assert.DoesNotContain("rain", town.Ear.Loops);
    }

    [Fact]
    public void The_shower_over_the_tub_runs_until_its_tap_is_shut_also_tomorrow()
    {
        using var town = Open();
        // The restart follows the tap at once, so the running water seen below comes from the
        // saved state of the tap.
        town.Tap("tub/shower").Restart().Wait(0.5f);
        Assert.True(IsWet(town, "tub/drops"));
        Assert.Contains("rain", town.Ear.Loops);
        town.Tap("tub/shower").Wait(1);
        Assert.False(IsWet(town, "tub/drops"));
        Assert.DoesNotContain("rain", town.Ear.Loops);
    }

    [Fact]
    public void A_suit_is_washed_from_when_the_door_is_shut_until_it_is_opened()
    {
        using var town = Open();
        // Wheel, sound and foam are checked together, so that none of them can run on or stop
        // alone.
        void ExpectWashing(bool isWashing)
        {
            town.Expect("washer/wheel").Plays(isWashing ? "anim1" : "anim0");
            Assert.Equal(isWashing, town.Ear.Loops.Contains("washing-machine"));
            Assert.Equal(isWashing, IsWet(town, "washer/foam"));
        }

        // An empty drum stays still.
        town.Tap("washer/door").Tap("washer/door").Wait(2);
        ExpectWashing(false);
        // So does one whose door is opened again at once.
        town.Tap("washer/door").Drag("bear-baby").Onto("washer/drum").Tap("washer/door").Tap("washer/door").Wait(3);
        // Three seconds is longer than the 1.5 that suffice below for a wash to start, so a start
        // still pending from the shut door would show here.
        ExpectWashing(false);
        town.Tap("washer/door").Wait(1.5f);
        ExpectWashing(true);
        town.KillAndRestart().Wait(0.5f);
        ExpectWashing(true);
        // A kill in the middle of a wash must not leave one suit in the drum and a second one
        // elsewhere.
        Assert.Equal(1, town.HowMany("bear-baby"));
        town.Tap("washer/door").Wait(3);
        ExpectWashing(false);
        // With the suit given to momo the drum is empty again, and shutting the door starts
        // nothing.
        town.Drag("bear-baby").Onto("momo").Tap("washer/door").Wait(2);
        ExpectWashing(false);
        // Nor does it go on without the suit that one hand has pulled out, when the other shuts the door at once.
        town.Tap("washer/door").Drag("bear-baby").Onto("washer/drum").Tap("washer/door").Wait(1.5f);
        var door = town.Find<IObject>("washer/door");
        town.Tap(door).Wait(0.3f);
        // The second finger keeps hold of the suit while the first shuts the door, so the check
        // comes while the suit is neither in the drum nor put down.
        var suit = town.Drag("bear-baby", finger: 1);
        town.Tap(door).Wait(2);
        ExpectWashing(false);
        suit.LetGo();
    }

    [Fact]
    public void Washing_powder_pours_only_over_the_washing_machine()
    {
        using var town = Open();
        var held = town.Drag("washing-powder").HoldOver("washer/door", 0.5f);
        town.Expect("washing-powder").Plays("anim1");
        // Letting go has to end the pouring clip and leave the packet where it can be picked up
        // again.
        held.LetGo().Expect("washing-powder").Plays("anim0").IsWithinReach();
    }

    [Fact]
    public void Bubbles_come_until_the_machine_is_tapped_and_a_finger_bursts_them()
    {
        using var town = Open();
        // Searches the scene anew at each call, so the count is always the present one.
        List<IOBubble> Bubbles() => town.Scene.Node.GetAllBelow<IOBubble>();

        town.Tap("bubble-machine").Wait(1.7f).Tap("bubble-machine");
        Assert.InRange(Bubbles().Count, 3, 5);
        int before = Bubbles().Count;
        // The number made in 1.7 seconds may vary from 3 to 5, hence the comparison with the count
        // taken just before. One tap bursts one bubble, for example 4 become 3.
        town.Tap(Bubbles()[^1]).WaitUntil(() => Assert.Equal(before - 1, Bubbles().Count)).Heard("bubble-pop");
        // An unchanged count after six seconds shows both that the machine makes no more and that
        // the bubbles do not vanish this early.
        town.Wait(6);
        Assert.Equal(before - 1, Bubbles().Count);
        town.Wait(13);
        Assert.Empty(Bubbles());
    }

    [Fact]
    public void The_bubble_machine_sleeps_when_it_comes_back_from_behind_a_trumpet_or_from_the_bin()
    {
        using var town = Open().Tap("bubble-machine").Drag("bubble-machine").Onto("tom/RHand_Script");
        var tom = town.Find<CharacterBehaviour>("tom").State;
        // The machine is running in tom's hand as he goes through the instrument clip and back to
        // rest, with a second for each to take effect.
        foreach (string clip in (string[])["instrument_5", CharacterState.Rest])
        {
            tom.SetAnimation(clip);
            town.Wait(1);
        }
        town.Expect("bubble-machine").InState(0);

        // Set going again first, as otherwise state 0 after the bin would prove nothing.
        town.Tap("bubble-machine").Expect("bubble-machine").InState(1);
        town.Scene.Trash.Dump(town.Find<IObject>("bubble-machine"));
        town.Wait(8).Expect("bubble-machine").IsWithinReach().InState(0);
    }
}
