/*
 * Tries out the furniture and tools of several rooms: boards, suitcase, footstool, dance floor,
 * piano, fan, duster, lamp, hammer and wall. A test opens a ready room or builds one from JSON,
 * drags and taps as a player would, and compares what is shown, heard or within reach. Many then
 * restart the town, to see that the state is found again or, for the broken wall, that it is not.
 * Animations are judged by the name of the running clip, and GivingWall at the end stands in where
 * a tool needs something that records being worked on.
 */
using Wuvi.Characters.States;
using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Tools;

namespace Wuvi.Tests.Play.Kit;

public class PropTests
{
    const string Bedroom = "apartment/bedroom";

    /// <summary>
    /// Shared by the hammer tests: a teddy sits on the ledge behind the niche's wall, and the
    /// hammer lies apart from both wall and rock, so nothing is being struck at the start.
    /// </summary>
    const string RockAndWall = """
        "fixed": [{ "is": "castle/brick-niche", "at": [1220, 910], "z": 4 }, { "is": "stone-age/splitting-rock", "at": [1640, 960] }],
        "things": [{ "is": "toys/teddy", "in": "brick-niche/ledge" }, { "is": "stone-age/rock-hammer", "at": [1420, 1090] }]
        """;

    /// <summary>
    /// The result can be null, which the wall test relies on to tell that the dust has no clip
    /// running.
    /// </summary>
    static string? Clip(Playtime town, string name) => town.Find<Animator>(name).CurrentClip;

    [Theory]
    [InlineData("castle/yard", "candle", "arrow-stand/top"), InlineData("gym/gym", "glass", "bench/top")]
    [InlineData("airport/terminal", "hat-case", "duckling-cart/bed"), InlineData("space/robot-shop", "oil-can", "bolt-crate/inside")]
    public void What_is_let_go_just_above_a_low_board_stands_on_it_and_not_behind_it(string room, string thing, string board)
    {
        using var town = Script.OpenAll(Town.Open(room).Wait(2.5f).UseMouse());
        town.Drag(thing).Above(board, 15).Expect(thing).In(board);
    }

    [Fact]
    public void What_is_in_the_suitcase_can_be_taken_and_added_to_only_while_it_is_open()
    {
        using var town = Town.Open(Bedroom).Wait(3);
        town.Drag("suitcase").ToAFreeSpot().Expect("toy-boat").IsShutAway();
        // Dropped on the shut suitcase, the rattle is not taken in and ends on the floor; the same
        // drop succeeds below, once the lid is up.
        town.Drag("rattle").Onto("suitcase").Expect("rattle").OnTheFloor();
        town.Drag("suitcase").ToAFreeSpot().Tap("suitcase").Heard("lid-open").Wait(0.5f);
        town.Drag("rattle").Onto("suitcase/inside").Expect("rattle").In("suitcase/inside");
        town.Drag("toy-boat").ToAFreeSpot().Expect("toy-boat").OnTheFloor();

        town.Restart().Expect("suitcase").Shows("lidOpen");
        town.Expect("rattle").In("suitcase/inside");
        town.Expect("rattle").IsWithinReach();
        // The shut lid is tested over a restart as well as the open one, and with it the rattle
        // that was added has to become unreachable.
        town.Tap("suitcase").Wait(0.5f).Restart().Expect("suitcase").Hides("lidOpen");
        town.Expect("rattle").IsShutAway();
    }

    [Fact]
    public void However_quickly_it_is_opened_and_shut_again_it_ends_shut_and_in_a_basket_it_stays_so()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/chest", "at": [1400, 1060] }],
            "things": [{ "is": "bedroom/suitcase", "at": [700, 1100] }, { "is": "toys/duck", "in": "suitcase/inside" }]
            """);
        var suitcase = town.Find<IOAnimatedTap>("suitcase");
        // Called directly, the two taps come with no time between them, so the second arrives
        // before the lid can have finished opening.
        suitcase.OnTap(default, 0);
        suitcase.OnTap(default, 0);
        town.Wait(1).Expect("duck").IsShutAway();
        // The suitcase is opened first and then put into the chest, so its lid has to shut by
        // itself there.
        town.Tap("chest").Wait(0.5f).Tap("suitcase").Drag("suitcase").Onto("chest/inside").Wait(0.5f).Expect("suitcase").Hides("lidOpen");
        town.Expect("duck").IsShutAway();
        // A direct call reaches the suitcase whatever lies over it, so this shows that the
        // suitcase itself refuses to open inside the chest.
        suitcase.OnTap(default, 0);
        town.Wait(0.5f).Expect("duck").IsShutAway();
    }

    [Theory]
    [InlineData("ball"), InlineData("jam"), InlineData("apple")]
    public void A_footstool_bears_things_too_also_at_somebodys_feet(string thing)
    {
        using var town = Town.Open(Fixtures.Kitchen).Drag(thing).To(190, 985);
        // The thing is put down first and ana steps up afterwards, so the test would notice if she
        // covered or displaced what lies on the lower board.
        town.Drag("ana").Onto("step/top").Restart().Expect("ana").On("step/top");
        town.Expect(thing).On("step/board").IsWithinReach();
    }

    [Fact]
    public void People_on_the_dance_floor_dance_while_the_jukebox_plays_also_tomorrow()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        bool Dances(string name) => Clip(town, name)!.StartsWith("dance-");
        town.Drag("ren").Onto("disco-floor/area").Expect("ren").In("disco-floor/area");
        // Standing on the floor is not enough: without the music ren must not dance.
        Assert.False(Dances("ren"));
        town.Tap("jukebox");
        Assert.True(Dances("ren"));
        Assert.Contains("jukebox-tune", town.Ear.Loops);
        // Finn arrives while the tune is already playing, and ten seconds later both must still be
        // dancing, so neither the late arrival nor the passing time may end it.
        town.Drag("finn").To(4860, 1090).Wait(10);
        Assert.True(Dances("finn") && Dances("ren"));

        town.Restart().Wait(1);
        Assert.True(Dances("finn") && Dances("ren"));
        // The two ways to stop are tried apart: finn leaves while the music plays, then the music
        // ends while ren stays.
        town.Drag("finn").To(4300, 960).Wait(1);
        Assert.False(Dances("finn"));
        town.Tap("jukebox").Wait(1);
        Assert.False(Dances("ren"));
        Assert.DoesNotContain("jukebox-tune", town.Ear.Loops);
        // An alpha of 0 means that the disco light is fully invisible once the jukebox is off.
        Assert.Equal(0, town.Find<IOSprite>("disco-light").sprite.tint.A);
    }

    [Fact]
    public void A_baby_is_found_in_the_arms_of_whoever_stands_on_the_dance_floor()
    {
        using var town = Town.Open("monsters/den").Drag("plim").Onto("rummel/RHand_Script").Restart().Wait(1);
        town.Expect("plim").In("rummel/RHand_Script");
    }

    [Fact]
    public void One_at_a_time_plays_the_piano_whose_keys_go_down_by_themselves()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Wait(3);
        town.Drag("finn").Onto("piano/player").Expect("finn").In("piano/player");
        // The name piano/player serves both as the place where finn sits and as the animator of
        // the keys, hence the two clips are read separately.
        Assert.Equal(("piano", "anim1"), (Clip(town, "finn"), Clip(town, "piano/player")));
        town.Heard("piano-tune").Drag("lea").Onto("piano/player").Expect("lea").OnTheFloor();
        // Finn falls back to the resting clip while still seated, so the restart below finds him
        // in his place although he no longer plays.
        town.WaitUntil(() => Assert.Equal(CharacterState.Rest, Clip(town, "finn")));
        town.Restart().Expect("finn").In("piano/player");
        town.Drag("finn").ToAFreeSpot().Expect("finn").OnTheFloor();
        Assert.Equal("anim0", Clip(town, "piano/player"));
    }

    [Fact]
    public void The_fan_stops_at_a_tap_is_found_so_and_turns_on_at_the_next()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        float Turn() => town.Node("fan/blades").Pose.Turn;
        // Arguments are evaluated from left to right: the first angle is read before the wait and
        // the second after it, so unequal angles mean that the blades turn.
        Assert.NotEqual(Turn(), town.Wait(0.3f).Node("fan/blades").Pose.Turn);
        // The short wait gives the blades time to come to a stop before the two angles are
        // compared.
        town.Tap("fan").Wait(0.2f);
        Assert.Equal(Turn(), town.Wait(0.3f).Node("fan/blades").Pose.Turn);
        town.Restart();
        Assert.Equal(Turn(), town.Wait(0.3f).Node("fan/blades").Pose.Turn);
        town.Tap("fan").Wait(0.2f);
        Assert.NotEqual(Turn(), town.Wait(0.3f).Node("fan/blades").Pose.Turn);
    }

    [Fact]
    public void The_duster_tickles_the_owl_only_while_it_is_there()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Wait(3);
        var carrying = town.Drag("feather-duster").Over(2616, 220);
        Assert.Equal(("anim1", "anim1"), (Clip(town, "owl-clock/tummy"), Clip(town, "feather-duster")));
        // The duster is only moved on, not let go, so it is the distance from the owl that has to
        // end both animations.
        carrying.Over(2616, 640);
        Assert.Equal(("anim0", "anim0"), (Clip(town, "owl-clock/tummy"), Clip(town, "feather-duster")));
    }

    [Theory]
    [InlineData(false, "anim1")]
    [InlineData(true, null)]
    public void A_wall_gives_way_under_a_tool_with_noise_and_dust_only_while_there_is_something_to_open(bool isOpen, string? dust)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "test/wall", "at": [800, 500], "GivingWall": { "isOpen": {{(isOpen ? "true" : "false")}} } }],
            "things": [{ "is": "test/duster", "at": [1400, 1100] }]
            """, ("test/wall.json", """{ "drawing": "living/portrait", "GivingWall": {} }"""), ("test/duster.json", """
            {
              "drawing": "living/feather-duster", "AudioSource": { "clip": "sweep" },
              "IOHoverToAnimate": { "dustAnimator": "dust", "playDustAnim": true },
              "nodes": { "dust": { "at": [44, 20], "clips": { "anim0": {}, "anim1": {} } } }, "clips": { "anim0": {}, "anim1": {} }
            }
            """));
        var (wall, sound) = (town.Find<GivingWall>("wall"), town.Find<AudioSource>("duster"));
        var carrying = town.Wait(3).Drag("duster").Over(wall);
        // The wall counts as worked on and the duster moves in both cases; only dust and noise
        // depend on isOpen. With an open wall the dust has no clip and the sound is silent.
        Assert.Equal((true, "anim1", dust, !isOpen), (wall.IsWorkedOn, Clip(town, "duster"), Clip(town, "duster/dust"), sound.IsPlaying));
        carrying.ToAFreeSpot();
        Assert.Equal((false, "anim0", false), (wall.IsWorkedOn, Clip(town, "duster"), sound.IsPlaying));
    }

    [Fact]
    public void The_star_takes_its_colours_in_turn_and_the_loudspeaker_its_noises_and_both_go_on_tomorrow()
    {
        using var town = Town.Open(Bedroom);
        town.Tap("star-light").Expect("star-light/star").HasColour("#F7A1B5");
        // The restart comes between the second colour and the third, so the third appears only if
        // the place in the sequence was kept, not just the colour.
        town.Tap("star-light").Restart().Expect("star-light/star").HasColour("#8FD6B8");
        town.Tap("star-light").Expect("star-light/star").HasColour("#7CC4E8");

        town.GoTo(Fixtures.LivingRoom).Wait(3).Tap("loudspeaker").Heard("applause").Restart().Wait(3).Tap("loudspeaker").Heard("cheer");
    }

    [Fact]
    public void The_hammer_splits_the_rock_a_step_a_second_and_leaving_early_starts_the_second_anew()
    {
        using var town = Fixtures.OpenRoom(RockAndWall);
        var hammer = town.Drag("rock-hammer");
        // Two visits without any holding time, each followed by half a second away, must not add
        // up: the rock still shows its first picture afterwards.
        for (int visit = 0; visit < 2; visit++) hammer.HoldOver("splitting-rock", 0).Finger.Slide(-700, -300, 5).Rest(0.5f);
        string Picture() => town.Find<OnHoverChangeSprite>("splitting-rock")._spriteRenderer.sprite!.Name;
        Assert.EndsWith("#body", Picture());
        // After 0.8 seconds over the rock the first step is visible; the next one is awaited
        // without a fixed time.
        hammer.HoldOver("splitting-rock", 0.8f);
        Assert.EndsWith("#cracked", Picture());
        town.WaitUntil(() => Assert.EndsWith("#open", Picture()));
        // Exactly one gem may come out, and it has to lie where it can be picked up.
        hammer.ToAFreeSpot().Expect("newest bracelet-gem").IsWithinReach();
        Assert.Equal(1, town.HowMany("bracelet-gem"));
    }

    [Fact]
    public void Behind_the_wall_the_teddy_cannot_be_reached_until_the_wall_is_gone()
    {
        using var town = Fixtures.OpenRoom(RockAndWall);
        town.Expect("teddy").IsShutAway();
        town.Drag("rock-hammer").HoldOver("brick-niche/wall", 5).ToAFreeSpot().Expect("teddy").IsWithinReach();
        town.Drag("teddy").ToAFreeSpot().Expect("teddy").OnTheFloor();
    }

    [Fact]
    public void The_wall_is_whole_again_tomorrow_but_never_shuts_in_the_hammer_that_breaks_it()
    {
        using var town = Fixtures.OpenRoom(RockAndWall);
        town.Drag("rock-hammer").HoldOver("brick-niche/wall", 5).ToAFreeSpot();
        // With the hammer on the ledge, a wall made whole by the restart would shut it in. So the
        // wall has to stay open this once, and the teddy remains reachable too.
        town.Drag("rock-hammer").Onto("brick-niche/ledge").Restart().Expect("rock-hammer").IsWithinReach();
        town.Drag("rock-hammer").ToAFreeSpot().Expect("teddy").IsWithinReach();
        // Now that the hammer lies elsewhere, the next restart does bring the wall back in front
        // of the teddy.
        town.Restart().Expect("teddy").IsShutAway();
    }
}

/// <summary>Stands for whatever a tool opens.</summary>
public sealed class GivingWall : IObject, IGivesWay
{
    /// <summary>Whether nothing is left to do.</summary>
    public bool isOpen;

    /// <summary>
    /// Set and cleared by the two animation calls below, so a test can read whether a tool is at
    /// work on the wall at this moment.
    /// </summary>
    public bool IsWorkedOn { get; private set; }

    bool IGivesWay.IsOpen => isOpen;

    public override void Init() => id = ID.HOVER_ANIM;

    /// <summary>
    /// Only notes the work and leaves isOpen alone, so a wall stays as open or shut as its room
    /// described it, however long the tool is there.
    /// </summary>
    public void playAnim() => IsWorkedOn = true;

    public void StopAnim() => IsWorkedOn = false;
}
