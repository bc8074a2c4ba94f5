/*
 * Tries out the window in which a child picks a clip for a person: its lists and pages, its place
 * on the screen, what shuts it, and the band that musical clips play. Tapping a person who stands
 * opens the window, a list button fills it with cards, and a card starts the clip. The helpers
 * read window, cards and clip afresh on each call, because these change with nearly every step.
 * Results are checked on the person's animator, on the window and by the loops that can be heard.
 */
using Wuvi.Characters;
using Wuvi.Characters.Picker;
using Wuvi.Characters.States;
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Characters;

public class PickerTests
{
    static Playtime Open(string people = "ana") => Town.Open(Fixtures.Room, PeopleTests.Flat(people));

    static AnimationSelectorUI Window(Playtime town) => town.Scene.gameplay.palette!.animationSelector.selector;

    static string? Clip(Playtime town, string name) => town.Find<CharacterBehaviour>(name).animator.CurrentClip;

    static List<string> Cards(Playtime town) => Window(town).Node.GetAllBelow<AnimationButton>().ConvertAll(card => card.Name);

    /// <summary>
    /// This spot is meant to be bare wall, so the press meets neither a person nor the window.
    /// </summary>
    static void TapTheWall(Playtime town) => town.Hand.Press(new Vector2(400, 90)).Lift();

    /// <summary>
    /// The window is shut at the end so that it cannot cover the person who is tapped next.
    /// </summary>
    static void Pick(Playtime town, string name, string list, string clip)
    {
        town.Tap(name).Click(list).Click(clip);
        TapTheWall(town);
    }

    [Fact]
    public void Ana_dances_plays_with_her_cup_put_away_and_the_picker_remembers_its_list_for_Sam()
    {
        using var town = Open("ana sam");
        town.Drag("cup").Onto("ana/LHand_Script").Tap("ana");
        Assert.Contains("crying", Cards(town));
        town.Click("dance").Click("dance-act_2");
        // Choosing a card does not shut the window, so the child can try one clip after another.
        Assert.Equal(("dance-act_2", true), (Clip(town, "ana"), Window(town).IsVisible));
        var cup = town.Node("cup");
        // Going from one instrument to another must not bring the cup back in between; it returns
        // only with a clip that leaves the hand free.
        town.Click("musical").Click("instrument_5").Click("instrument_1");
        Assert.False(cup.ActiveInTree);
        town.Click("dance").Click("dance-act_1").Expect("cup").In("ana/LHand_Script");
        foreach (var (list, clip) in (List<(string, string)>)[("exercise", "exercise_5"), ("exercise", "skipping"), ("photo", "photo_4")])
        {
            town.Click(list).Click(clip);
            Assert.False(cup.ActiveInTree, clip);
            town.Click(CharacterState.Rest).Expect("cup").In("ana/LHand_Script");
        }
        town.Click("dance").Click("dance-act_1");

        // No list is chosen for Sam: his card can be clicked at once only because the window still
        // shows the dances from before.
        town.Tap("ana").Tap("sam").Click("dance-act_3");
        Assert.Equal(("dance-act_1", "dance-act_3"), (Clip(town, "ana"), Clip(town, "sam")));
        Assert.Equal(CharacterState.Rest, Clip(town.Click(CharacterState.Rest), "sam"));
        // One line is logged for each card, Rest included: four before the loop, six inside it,
        // then one more dance for Ana, and a dance and a rest for Sam. That makes 13.
        Assert.Equal(13, town.LogLines.Count(line => line.Contains("Animation_selected")));
        // People were tapped three times, but the window counts as opened only twice. The number
        // also has to outlast the restart.
        Assert.Equal(2, town.Restart().Town.Preferences.GetInt("CharacterAnimationWindowOpened", 0));
    }

    [Fact]
    public void The_window_shuts_when_the_child_plays_on_elsewhere()
    {
        using var town = Open();
        Assert.True(Window(town.Tap("ana")).IsVisible);
        Assert.False(Window(town.Drag("cup").Over(900, 700).LetGo()).IsVisible);
        Assert.True(Window(town.Tap("ana")).IsVisible);
        // The drawer and the window exclude each other: opening the drawer shuts the window, and
        // tapping Ana hides the drawer again.
        Assert.False(Window(town.OpenDrawer()).IsVisible);
        Assert.True(Window(town.Tap("ana")).IsVisible);
        Assert.Equal(State.Hidden, town.Drawer.IsShowing);
    }

    [Fact]
    public void Whoever_is_put_into_the_drawer_dancing_comes_out_of_it_standing()
    {
        using var town = Open();
        Pick(town, "ana", "dance", "dance-act_2");
        town.PutBack("ana").Take("ana").ToAFreeSpot();
        Assert.True(town.Wait(1).Find<CharacterBehaviour>("ana").IsIdle, Clip(town, "ana"));
    }

    [Fact]
    public void Every_list_has_at_least_three_clips_and_turning_the_pages_shows_each_once()
    {
        using var town = Open();
        var skeleton = town.Tap("ana").Find<Figure>("ana").skeleton;
        List<string> offered = [];
        foreach (var category in Window(town).categories)
        {
            // The cards are read twice because the list grows while the first page must stay as it
            // was. Turning goes round in a circle, so with pages A, B and C the loop adds B and C
            // and stops when A returns. A list with one page has no live button and is not turned.
            var (first, list) = (Cards(town.Click(category)), Cards(town));
            while (Window(town).more.IsLive && !Cards(town.Click("more")).SequenceEqual(first)) list.AddRange(Cards(town));
            // A list has to open with Rest and offer at least three clips besides, and Rest is
            // then left out of the collected names.
            Assert.True(list is [CharacterState.Rest, _, _, _, ..], $"{category.Name} offers {string.Join(", ", list)}");
            offered.AddRange(list.Skip(1));
        }
        Assert.Equal(8, Window(town).categories.Count);
        // The comparison includes the order, so a missing, doubled or misplaced instrument fails.
        Assert.Equal(Enumerable.Range(1, 16).Select(i => $"instrument_{i}"), offered.Where(clip => skeleton[clip].List == "musical"));
        // Read the other way round: any list that a clip of the skeleton names must be offered by
        // some category, or its clips could not be picked.
        Assert.Subset(offered.Select(clip => skeleton[clip].List).ToHashSet(),
            skeleton.Clips.Clips.Keys.Select(clip => skeleton[clip].List).Where(list => list != null).ToHashSet());
    }

    /// <summary>
    /// The middle values lie just left and right of 1024, where the window changes sides; the outer
    /// ones stand close to the edges of the view.
    /// </summary>
    [Theory]
    [InlineData(120)]
    [InlineData(1020)]
    [InlineData(1030)]
    [InlineData(1900)]
    public void The_window_is_whole_in_the_view_and_beside_the_person(float x)
    {
        using var town = Town.Open(Fixtures.Room, Fixtures.RoomWith($$""" "people": [{ "is": "people/ana", "at": [{{x}}, 1000] }] """));
        var ana = town.Find<CharacterBehaviour>("ana");
        town.Hand.Press(town.Scene.Camera.ToView(ana.MainCollider.Bounds.Centre)).Lift();
        var window = Window(town.Wait(1)).Get<Collider>()!.Bounds;
        var view = Bounds.Around(town.Scene.CameraPosition, town.Scene.cameraSize);
        // If two opposite corners are in the view, so is the whole window.
        Assert.True(Window(town).IsVisible && view.Contains(window.Min) && view.Contains(window.Max));
        Assert.True(x < 1024 ? window.Left > ana.Right : window.Right < ana.Left);
    }

    [Theory]
    [InlineData("wall", false)]
    [InlineData("back", false)]
    [InlineData("right", false)]
    [InlineData("scroll away", false)]
    [InlineData("left", true)]
    public void It_closes(string by, bool staysOpen)
    {
        using var town = Open();
        town.Tap("ana");
        if (by == "wall") TapTheWall(town);
        else if (by == "back") town.GoBack();
        else if (by == "scroll away") town.Look(3000);
        else town.Hand.Press(600, 1000).MoveTo(new Vector2(by == "left" ? 300 : 900, 1000), 6).Lift();
        // The scene is compared as well, because going back may shut only the window and not leave
        // the room.
        Assert.Equal((staysOpen, Fixtures.Room), (Window(town.Settle()).IsVisible, town.SceneName));
    }

    [Theory]
    [InlineData("chair", "sit", "giggle")]
    [InlineData("bed", "sleep-left", "yawn")]
    public void Who_sits_or_sleeps_answers_a_tap_and_stays_there(string holder, string pose, string sound)
    {
        using var town = Open();
        town.Drag("ana").Onto(holder).Tap("ana");
        // Somebody who sits or sleeps gives a short answer in a clip of their own instead of
        // opening the window, and then falls back into the pose.
        Assert.Equal((pose + " tapped", false), (Clip(town, "ana"), Window(town).IsVisible));
        Assert.Contains(sound, town.Ear.Heard);
        town.WaitUntil(() => Assert.Equal(pose, Clip(town, "ana"))).Expect("ana").In(holder);
    }

    [Fact]
    public void A_tap_does_not_seat_somebody_who_stands_in_front_of_a_chair()
    {
        // Mia has to come third: that puts her at x 1200, right in front of the chair at 1150.
        using var town = Open("ana sam mia");
        town.Tap("mia").Expect("mia").OnTheFloor();
        Assert.True(Window(town).IsVisible);
    }

    [Fact]
    public void Shut_eyes_do_not_blink_away()
    {
        using var town = Open();
        var eye = town.Drag("ana").Onto("bed").Wait(1).Find<Figure>("ana")["rightEyeBall"].Node;
        // A blink would squash the eyeball, so its height is watched on each of 240 ticks.
        for (int tick = 0; tick < 240; tick++, town.Tick()) Assert.InRange(eye.LocalScale.Y, 0.9f, 1.1f);
    }

    [Fact]
    public void A_band_plays_each_part_once_and_falls_silent_as_its_players_stop_or_the_child_leaves()
    {
        using var town = Open("ana sam mia");
        Pick(town, "ana", "musical", "instrument_1");
        Pick(town, "sam", "dance", "dance-act_1");
        Pick(town, "mia", "dance", "dance-act_2");
        // Two people dance, but they share one beat, which is heard once.
        Assert.Equal(["band-beat", "band-guitar"], town.Ear.LoopsOfThings.Order());
        Assert.Empty(town.GoTo(Fixtures.Balcony).Ear.LoopsOfThings);

        // The guitar goes on after the return, while the beat of the dancers does not.
        Assert.Equal(["band-guitar"], town.GoTo(Fixtures.Room).Ear.LoopsOfThings);
        var guitar = town.Find<CharacterBehaviour>("ana").Picker!.band.Get<AudioSource>()!;
        Assert.InRange(guitar.volume, 0.8f, 1);
        // Looking far away only turns the volume down. The loop itself ends when the player stops,
        // here by sitting down.
        town.Look(4000).WaitUntil(() => Assert.InRange(guitar.volume, 0, 0.01f));
        Assert.Empty(town.Drag("ana").Onto("chair").Ear.LoopsOfThings);
    }

    [Fact]
    public void All_parts_of_the_band_are_equally_long()
    {
        var skeleton = Playtime.SharedContent.FindTemplate("people/ana")!.Root.GetBelow<Figure>()!.skeleton;
        var parts = skeleton.Listed("musical").Select(clip => clip.Sound!).ToHashSet();
        Assert.Equal(16, skeleton.Listed("musical").Where(clip => !clip.Name.Contains('/')).DistinctBy(clip => clip.Sound).Count());
        // The parts are looped together, so they must have the same number of samples or they
        // would drift apart. The sounds of the dances are included, since they play along.
        Assert.Single(parts.Concat(skeleton.Listed("dance").Select(clip => clip.Sound!)).DistinctBy(part => part.Samples.Length));
    }
}
