/*
 * Plays the shows: singing on a stage or at a microphone, the mirror ball that turns meanwhile,
 * bouncing on a trampoline, posters that dance, and things that giggle or hide a surprise. Most
 * tests build a room with Open or a template of their own, start something by a drag or tap, and
 * read the result from the running clip, the sounds and the places of people and props. The mirror
 * ball is shared by several shows, so those tests start two and end them one after the other to
 * see that it stops only with the last.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Kit.Shows;

namespace Wuvi.Tests.Play.Kit;

public class ShowTests
{
    /// <summary>
    /// Names in people are parted by one space. Whatever is passed as things is put straight behind
    /// the cup, so it has to begin with a comma or the JSON is broken.
    /// </summary>
    static Playtime Open(string people = "ana sam", string things = "", params (string, string)[] files) => Fixtures.OpenRoom($$"""
        "fixed": [{ "is": "shows/stage", "at": [400, 930] }, { "is": "shows/mirror-ball", "at": [800, 36] },
                  { "is": "toys/trampoline", "at": [1000, 1060] }],
        "things": [{ "is": "kit/cup", "at": [100, 1100] } {{things}}],
        "people": [{{string.Join(',', people.Split(' ').Select(Standing))}}]
        """, files);

    /// <summary>
    /// Select hands in the index as place, which keeps people 170 apart: the first stands at 1400,
    /// the second at 1570, the fourth at 1910.
    /// </summary>
    static string Standing(string name, int place) => $$"""{ "is": "people/{{name}}", "at": [{{1400 + 170 * place}}, 1130] }""";

    /// <summary>
    /// Looks up the animator at each call, so it may be used again after a restart or a return.
    /// </summary>
    static string? Clip(Playtime town, string name) => town.Find<Animator>(name).CurrentClip;

    [Fact]
    public void A_props_clip_shows_its_surprise_keeps_taps_off_until_that_is_gone_and_may_take_the_prop_away()
    {
        // The clip of the body lasts 2 and steers the frog by two events: SlotDisable "1" at 0.1
        // brings it out, "0" at 1.5 hides it. Between them the body must take no tap.
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/pond", "at": [900, 910] }] """, ("test/pond.json", """
            { "drawing": "toys/ball", "nodes": {
                "frog": { "box": [0, 0, 80, 80], "sprite": "toys/duck#body", "IOSimpleTap": { "totalStates": 1 },
                          "clips": { "anim0": {} } },
                "body": { "IOOnTapPlayAnimation": { "slot": ["frog"] }, "clips": {
                    "anim1": { "length": 2, "events": [[0.1, "SlotDisable", "1"], [1.5, "SlotDisable", "0"]] } } } } }
            """));
        // The template does not hide the frog itself; being the slot of the body is what keeps it
        // out of sight before the first tap.
        town.Expect("pond").Hides("frog");
        town.Tap("pond/body").Expect("pond").Shows("frog");
        town.Expect("pond/body").IsShutAway();
        town.WaitUntil(() => town.Expect("pond").Hides("frog"));
        town.Expect("pond/body").IsWithinReach();
        town.Find<IOOnTapPlayAnimation>("pond/body").DestroyGameobject();
        // The prop is looked for only after a further tick, so it need not be gone within the
        // call.
        Assert.Empty(town.Tick().Scene.Node.GetAllBelow<IOOnTapPlayAnimation>());
    }

    [Theory]
    [InlineData("station/busker-mat")]
    [InlineData("gym/weight-stand")]
    [InlineData("gym/skip-spot")]
    public void Where_she_is_given_something_into_her_hands_Ana_lets_go_of_her_cup(string template)
    {
        // The part behind the slash is the name by which the thing is found in the room, as
        // "busker-mat" for "station/busker-mat".
        string place = template.Split('/')[1];
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "{{template}}", "at": [600, 1000] }],
            "things": [{ "is": "kit/cup", "at": [1000, 1100] }], "people": [{ "is": "people/ana", "at": [1400, 1130] }]
            """);
        // The cup has to be in her hand before she gets to the place, or there would be nothing to
        // let go of.
        town.Drag("cup").Onto("ana/LHand_Script").Drag("ana").Onto(place).WaitUntil(() => town.Expect("cup").OnTheFloor());
        // What she gets meanwhile is hers, also at the next visit.
        town.Drag("cup").Onto("ana/LHand_Script").LeaveAndReturn().Wait(1).Expect("ana").In(place);
        town.Expect("cup").In("ana/LHand_Script");
    }

    [Fact]
    public void On_the_stage_Ana_drops_her_cup_sings_alone_under_the_lights_bows_and_steps_off()
    {
        using var town = Open();
        town.Drag("cup").Onto("ana/LHand_Script").Drag("ana").Onto("stage").Expect("ana").In("stage");
        town.Expect("cup").OnTheFloor();
        town.Expect("stage").Shows("beamLeft");
        // Singer, mirror ball and lights start together. The clip names differ by thing: the ball
        // has anim1 while it turns and anim0 at rest.
        Assert.Equal(("sing", "anim1"), (Clip(town, "ana"), Clip(town, "mirror-ball")));
        Assert.Contains("stage-song", town.Ear.Heard);
        // Sam is turned away because ana is still singing.
        town.Drag("sam").Onto("stage").Expect("sam").OnTheFloor();

        // The bow comes before she steps off, so the test first waits for it and then gives her
        // two seconds to leave.
        town.WaitUntil(() => Clip(town, "ana") == "bow", "she bows").Wait(2).Settle().Expect("ana").OnTheFloor();
        town.Expect("stage").Hides("beamLeft");
        Assert.Equal((CharacterState.Rest, "anim0"), (Clip(town, "ana"), Clip(town, "mirror-ball")));
        // Tuple parts are worked out from left to right, and Clip reads after its tap: the first
        // tap starts the ball, the second stops it.
        Assert.Equal(("anim1", "anim0"), (Clip(town.Tap("mirror-ball"), "mirror-ball"), Clip(town.Tap("mirror-ball"), "mirror-ball")));
        Assert.True(town.Find<IObject>("ana").Position.Z < town.Node("stage/frame").Position.Z);
    }

    [Fact]
    public void The_show_ends_when_the_singer_is_taken_off_and_begins_again_for_one_who_was_left_there()
    {
        using var town = Open();
        // The restart comes while she stands there, so the song checked next is one that began
        // again by itself.
        town.Drag("ana").Onto("stage").Restart().Expect("ana").In("stage");
        Assert.Equal("sing", Clip(town, "ana"));
        town.Drag("ana").ToAFreeSpot().Expect("ana").OnTheFloor();
        town.Expect("stage").Hides("beamLeft");
        Assert.Equal((CharacterState.Rest, false), (Clip(town, "ana"), town.Find<AudioSource>("stage").IsPlaying));
    }

    [Fact]
    public void What_the_singer_is_given_on_the_stage_she_still_holds_after_a_tap_and_when_the_child_comes_back()
    {
        using var town = Open();
        town.Drag("ana").Onto("stage").Drag("cup").Onto("ana/RHand_Script").Expect("cup").In("ana/RHand_Script");
        town.Tap("ana").Expect("cup").In("ana/RHand_Script");
        town.LeaveAndReturn().Expect("ana").In("stage");
        town.Expect("cup").In("ana/RHand_Script");
    }

    [Fact]
    public void The_mirror_ball_turns_on_when_one_of_two_shows_ends()
    {
        using var town = Open(things: """, { "is": "shows/microphone", "at": [1800, 1100] }""");
        // Two shows run now, ana's with the microphone and sam's on the stage. When sam goes,
        // ana's keeps the ball turning; when her hand is empty too, it stops.
        town.Drag("microphone").Onto("ana/RHand_Script").Drag("sam").Onto("stage");
        Assert.Equal("anim1", Clip(town.Drag("sam").ToAFreeSpot(), "mirror-ball"));
        Assert.Equal("anim0", Clip(town.Drag("microphone").ToAFreeSpot(), "mirror-ball"));
    }

    [Fact]
    public void Who_has_a_microphone_in_the_open_drawer_keeps_no_mirror_ball_turning()
    {
        using var town = Open(things: """, { "is": "shows/microphone", "at": [1800, 1100] }""");
        // Ana goes with the microphone still in her hand. The ball turns on for sam alone, and
        // must stop after him although she never laid the microphone down.
        town.Drag("microphone").Onto("ana/RHand_Script").Drag("sam").Onto("stage").PutBack("ana");
        Assert.Equal("anim1", Clip(town, "mirror-ball"));
        Assert.Equal("anim0", Clip(town.WaitUntil(() => town.Expect("sam").OnTheFloor()), "mirror-ball"));
    }

    [Fact]
    public void The_mirror_ball_turns_on_after_a_show_while_the_jukebox_plays()
    {
        // The jukebox keeps the ball going after otto has left, as a second show would.
        using var town = Town.Open("apartment/living-room").Tap("jukebox").Drag("otto").Onto("stage");
        Assert.Equal("anim1", Clip(town.Drag("otto").ToAFreeSpot(), "mirror-ball"));
    }

    [Fact]
    public void A_jukebox_that_moves_no_mirror_ball_keeps_none_turning()
    {
        // Unlike the living room, nothing in this room's entry for the jukebox ties it to the
        // mirror ball. It is tapped on all the same, so that the ball stops after sam although
        // music plays.
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "shows/stage", "at": [400, 930] }, { "is": "shows/mirror-ball", "at": [800, 36] },
                      { "is": "shows/jukebox", "at": [1000, 914] }],
            "people": [{{Standing("sam", 0)}}]
            """);
        town.Tap("jukebox").Drag("sam").Onto("stage");
        Assert.Equal("anim0", Clip(town.Drag("sam").ToAFreeSpot(), "mirror-ball"));
    }

    [Fact]
    public void The_mirror_ball_turns_while_Ana_has_the_microphone_and_while_Sam_sings_where_it_stands()
    {
        using var town = Open(things: """, { "is": "shows/microphone", "at": [1800, 1100] }""");
        // The drag sits in the first part of the pair and so is done before ana's clip is read in
        // the second.
        Assert.Equal(("anim1", "shows/solo"),
            (Clip(town.Drag("microphone").Onto("ana/RHand_Script").Wait(0.5f), "mirror-ball"), Clip(town, "ana")));
        // The microphone is in ana's hand, so there is no place at it for sam. Once it stands free
        // again he can sing there.
        town.Drag("sam").Onto("microphone").Expect("sam").OnTheFloor();
        Assert.Equal("anim0", Clip(town.Drag("microphone").ToAFreeSpot(), "mirror-ball"));

        Assert.Equal(("anim1", "shows/song"), (Clip(town.Drag("sam").Onto("microphone"), "mirror-ball"), Clip(town, "sam")));
        // While he sings the microphone's own body is hidden, and its coming back marks the end of
        // the song.
        town.Expect("microphone").Hides("body");
        town.WaitUntil(() => town.Expect("microphone").Shows("body").IsWithinReach());
        Assert.Equal("anim0", Clip(town, "mirror-ball"));
    }

    [Fact]
    public void Three_bounce_on_the_trampoline_also_tomorrow_and_a_fourth_lands_in_front()
    {
        using var town = Open("ana sam mia ren");
        foreach (string name in (string[])["ana", "sam", "mia", "ren"]) town.Drag(name).Onto("trampoline");
        town.Restart().Expect("ren").OnTheFloor();
        var mia = town.Find<CharacterBehaviour>("mia");
        town.Expect("mia").In("trampoline");
        // The mat is taken as 1 above the trampoline's position. She must first be more than 1
        // above it; without that wait "she lands" could pass before she ever flew.
        float mat = town.Find<IObject>("trampoline").Position.Y + 1;
        town.WaitUntil(() => mia.Bottom > mat + 1, "she flies").WaitUntil(() => mia.Bottom < mat, "she lands");
        // Still in the trampoline state after landing: one jump does not end the bouncing, only
        // being taken off does.
        Assert.Equal(CharacterState.TRAMPOLINE, mia.State.Name);
        town.Drag("mia").ToAFreeSpot().Wait(2);
        Assert.Equal((CharacterState.STAND, CharacterState.Rest), (mia.State.Name, Clip(town, "mia")));
    }

    [Fact]
    public void Posters_show_different_moves_new_ones_at_each_visit_and_make_them_at_a_tap()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        List<string> Moves() => town.Scene.Node.GetAllBelow<PlayAnim>().ConvertAll(poster => poster.animClip!.Name);
        var before = Moves();
        town.LeaveAndReturn();
        // Zip pairs the posters by their order in the scene, and no poster may repeat its own move
        // from the visit before. That alone would allow two alike, so the next line asks for three
        // different ones at each visit.
        Assert.All(before.Zip(Moves()), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Equal((3, 3), (before.Distinct().Count(), Moves().Distinct().Count()));

        var poster = town.Find<PlayAnim>("sun-poster");
        town.Tap(poster);
        Assert.Equal((poster.animClip!.Name, true), (poster.character.CurrentClip, poster.character.IsLive));
        Assert.DoesNotContain(town.Wait(9).Ear.Loops, loop => loop.StartsWith("band-"));
        // The dancer is live only while the move plays, and nine seconds are enough for it to end,
        // with its band loop.
        Assert.False(poster.character.IsLive);
    }

    [Fact]
    public void More_posters_than_moves_still_get_one_each()
    {
        // The 45 posters get ids p0 to p44, since they share one template. What matters is that
        // none is left without a clip when the different moves run out.
        var posters = Enumerable.Range(0, 45)
            .Select(i => $$"""{ "id": "p{{i}}", "is": "shows/sun-poster", "at": [{{150 + 80 * i}}, 500] }""");
        using var town = Fixtures.OpenRoom($$""" "fixed": [{{string.Join(',', posters)}}] """);
        Assert.Equal(45, town.Scene.Node.GetAllBelow<PlayAnim>().Count(poster => poster.animClip != null));
    }

    [Fact]
    public void The_teddy_giggles_under_the_feather_and_each_time_that_its_switch_is_turned()
    {
        using var town = Town.Open("arcade/big-top");
        var carrying = town.Wait(3).Drag("feather").Over(4790, 700);
        Assert.Equal("anim1", Clip(town, "ticklish-teddy"));
        carrying.To(4990, 1080);
        Assert.Equal("anim0", Clip(town, "ticklish-teddy"));
        // The feather has already made sounds. Clearing them leaves only the two clicks to be
        // counted, one giggle for each turn of the switch.
        town.Ear.Heard.Clear();
        town.Click("toggle").Wait(1).Click("toggle");
        Assert.Equal(2, town.Ear.Heard.Count(sound => sound == "giggle"));
    }
}
