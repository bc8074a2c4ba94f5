/*
 * Builds small towns from JSON that holds a deliberate mistake, and checks that it is reported
 * once, at the right place, while play goes on. Open writes a test thing and a room with an apple,
 * and AssertToldOnceAndPlaysOn then plays with the apple and examines town.Errors; tests with
 * content of their own do both steps themselves. Careless, Forgetful and Follower are components
 * that this JSON names to provoke faults on demand. Line breaks in the built JSON matter, because
 * the expected places contain line numbers. A test that expects a report clears town.Errors once
 * it has read it.
 */
using Wuvi.Survey;

namespace Wuvi.Tests.Content;

/// <summary>Each of these mistakes is told once, with its place, and the child plays on.</summary>
public class SilentMistakeTests
{
    /// <summary>
    /// The list is left open on purpose: Open either closes it and begins "fixed", or goes on in it
    /// with the test thing.
    /// </summary>
    const string Apple = """ "things": [{ "is": "food/apple", "at": [300, 1050] } """;

    static Playtime Open(string template, string entry = "", bool isFixed = true) => Fixtures.OpenRoom(
        isFixed
            ? $$"""{{Apple}}], "fixed": [{{'\n'}}{ "is": "test/thing", "at": [1500, 1000] {{entry}} }]"""
            : $$"""{{Apple}},{{'\n'}}{ "is": "test/thing", "at": [1500, 1000] {{entry}} }]""",
        ("test/thing.json", $"// a thing\n{{ \"drawing\": \"kit/cup\",\n{template} }}"));

    /// <summary>
    /// Other messages may stand beside the expected one, but no message may occur twice, and just
    /// one may contain the told text.
    /// </summary>
    static void AssertToldOnceAndPlaysOn(Playtime town, string place, string told)
    {
        // Leaving and returning brings the room up a second time, which would show a mistake that
        // is told anew at each visit.
        town.Drag("apple").ToAFreeSpot().LeaveAndReturn().Expect("apple").OnTheFloor();
        // The errors are copied first, as clearing the list would otherwise empty what the
        // assertions look at.
        List<string> errors = [.. town.Errors];
        town.Errors.Clear();
        Assert.Equal(errors.Distinct(), errors);
        Assert.StartsWith(place, Assert.Single(errors, error => error.Contains(told)));
    }

    /// <summary>
    /// States count from zero, so three states need "anim0" to "anim2", and the first case lacks
    /// the last of them. Where "tapTriggers" names a clip, that name is needed as well: one state
    /// with "ring" still fails though "anim0" is there. Lists are held against "totalStates" too:
    /// one entry in "States" is too few for 3, and two "tapSounds" are too many for 1.
    /// </summary>
    [Theory]
    [InlineData(""" "IOSimpleTap": { "totalStates": 3 }, "clips": { "anim0": {}, "anim1": {} } """, "needs a clip \"anim2\"")]
    [InlineData(""" "IOSimpleTap": { "totalStates": 1, "tapTriggers": ["ring"] }, "clips": { "anim0": {} } """, "needs a clip \"ring\"")]
    [InlineData(""" "IOSimpleTap": { "totalStates": 3 } """, "nothing shows its states")]
    [InlineData(""" "IOSimpleTap": {}, "clips": { "anim0": {} } """, "\"totalStates\" is missing")]
    [InlineData(""" "IOSimpleTap": { "totalStates": 3, "States": ["root"] } """, "names 1 looks, not 3")]
    [InlineData(""" "IOSimpleTap": { "totalStates": 1, "tapSounds": [{}, {}] } """, "more than its 1 states")]
    [InlineData(""" "IOOnTapPlayAnimation": {}, "clips": { "anim1": { "events": [[0, "SlotDisable", 1]] } } """, "tapped only once")]
    [InlineData(""" "IOSimple": { "id": 7 } """, "Init replaces \"id\"")]
    [InlineData(""" "IOSimple": { "MergeId": "PLANT1" } """, "write \"mergerID\"")]
    [InlineData(""" "IOToyCar": {} """, "\"chassis\" is missing")]
    [InlineData(""" "IOSimple": {}, "Workshop.CheerSwitch": {} """, "\"toggle\" is missing: give it, or a node of that name")]
    [InlineData(""" "IOSimple": {}, "IComboSystem": { "combinations": [{ "interactee": "food/egg" }] } """, "\"interactor\" is missing")]
    [InlineData(""" "Careless": { "clip": "somersault" }, "clips": { "idle": {} } """, "no clip \"somersault\"")]
    [InlineData(""" "Careless": { "failsInCheck": true } """, "its Check has failed")]
    public void In_a_template(string template, string told)
    {
        // A fixed thing and a loose one must give the same report. Each round has a town of its
        // own, disposed before the next one opens.
        foreach (bool isFixed in (bool[])[true, false])
        {
            using var town = Open(template, isFixed: isFixed);
            AssertToldOnceAndPlaysOn(town, "test/thing.json:3: test/thing, node \"thing\"", told);
        }
    }

    /// <summary>
    /// The template is sound or merely incomplete here, and the blame falls on the scene. In the
    /// first case one state with "anim0" is complete until the entry raises "totalStates" to 2,
    /// which calls for "anim1". In the last the entry adds nothing, and the scene is still the
    /// place told, because leader is marked as set by the scene.
    /// </summary>
    [Theory]
    [InlineData(""" "IOSimpleTap": { "totalStates": 1 }, "clips": { "anim0": {} } """,
        """, "IOSimpleTap": { "totalStates": 2 }""", "anim1")]
    [InlineData(""" "IOSimple": {} """, """, "IOSimple": { "id": 7 }""", "Init replaces \"id\"")]
    [InlineData(""" "IOSimple": {}, "Follower": {} """, "", "\"leader\" is missing")]
    public void In_the_entry_of_a_scene(string template, string entry, string told)
    {
        using var town = Open(template, entry);
        AssertToldOnceAndPlaysOn(town, "test/room.scene.json:2: test/thing, node \"thing\"", told);
    }

    /// <summary>
    /// Careless asks for these sounds from its IUpdate, so the place is this source file and not
    /// the JSON. It asks again in every tick, yet one report is allowed. In the last two cases only
    /// one of the two keys is unknown, and that one must be told whichever position it has.
    /// </summary>
    [Theory]
    [InlineData(""" "Careless": { "played": "kazoo" } """)]
    [InlineData(""" "Careless": { "looped": "kazoo" } """)]
    [InlineData(""" "Careless": { "resolved": "kazoo", "fallback": "cat" } """)]
    [InlineData(""" "Careless": { "resolved": "cat", "fallback": "kazoo" } """)]
    public void An_unknown_sound_is_told_with_the_code_that_asks_for_it(string template)
    {
        using var town = Open(template);
        AssertToldOnceAndPlaysOn(town, "SilentMistakeTests.cs:", "no sound \"kazoo\"");
    }

    /// <summary>
    /// Here content names the sound, so the report points at the JSON even though code plays it.
    /// The three cases play it by a drag, on waking and by an event of a clip. The event at 3 in a
    /// loop of 4 falls due at 3 and again at 7 after the clip begins, and the waits of 3 and 4
    /// leave time for it.
    /// </summary>
    [Theory]
    [InlineData(""" "IOSimple": { "pickSound": "kazoo" } """)]
    [InlineData(""" "IOSimple": {}, "AudioSource": { "clip": "kazoo", "playOnAwake": true } """)]
    [InlineData(""" "IOSimple": {}, "clips": { "idle": { "length": 4, "loop": true, "events": [[3, "PlaySound", "kazoo"]] } } """)]
    public void An_unknown_sound_in_content_is_noted_when_it_is_read_and_told_when_it_is_played(string template)
    {
        const string Told = "test/thing.json:3: there is no sound \"kazoo\"";
        // The thing has to be loose, because the test drags it to set off "pickSound".
        using var town = Open(template, isFixed: false);
        // This must come before any play: it shows that reading alone notes the sound, apart from
        // the report in town.Errors.
        Assert.Contains(Told, town.Stage.Content.Sounds.Unknown);
        town.Wait(3).Drag("thing").ToAFreeSpot().Wait(4).Expect("thing").OnTheFloor();
        Assert.Equal(Told, Assert.Single(town.Errors));
        town.Errors.Clear();
    }

    [Theory]
    [InlineData("test/people.json", """{ "CharacterPaletteData": { "island": "Atlantis" } }""")]
    [InlineData("test/merges.json", """{ "MergerScriptable": { "merges": [] } }""")]
    [InlineData("test/attic.scene.json", """{ "world": "Atlantis", "storey": 0 }""")]
    [InlineData("test/attic.scene.json", "{ oops }")]
    [InlineData("test/moved.json", "{ oops }")]
    [InlineData("test/moved.json", """{ "test/old": 7 }""")]
    public void A_broken_list_or_scene_of_one_package_leaves_the_others_in_play(string file, string text)
    {
        using var town = Town.Open(Fixtures.Kitchen, Fixtures.Content((file, text)));
        // Dragging and the drawer show that the kitchen still plays; the next two lines show that
        // the lists of scenes and of merges kept what other packages gave them.
        Assert.NotEmpty(town.Drag("apple").To(700, 1100).OpenDrawer().InDrawer);
        Assert.Contains(Fixtures.Kitchen, town.Town.GameManager.GameSceneData.ScenesOf(Shell.Travel.IslandNames.Apartment));
        Assert.NotEmpty(town.Town.Assets.mergerScriptableObject.mergerItems);
        Assert.StartsWith(file + ":1: ", Assert.Single(town.Errors));
        town.Errors.Clear();
    }

    /// <summary>
    /// One bad clip costs the whole file: "nod" is the same in both packages, but "test/nod" must
    /// be missing because "wag" beside it is wrong, while "trial/nod" stays.
    /// </summary>
    [Theory]
    [InlineData("{ oops }")]
    [InlineData("""{ "nod": { "head.turn": 9 }, "wag": { "antenna.turn": 9 } }""")]
    [InlineData("""{ "nod": { "head.turn": 9 }, "wag": { "wear": ["head food/apple left"] } }""")]
    public void Broken_clips_for_people_are_left_out_and_those_of_other_packages_stay(string text)
    {
        using var town = Fixtures.OpenRoom(""" "people": [{ "is": "people/ana", "at": [700, 1100] }] """,
            ("test/human.clips.json", text), ("trial/human.clips.json", """{ "nod": { "head.turn": 9 } }"""));
        var animator = town.Drag("ana").ToAFreeSpot().LeaveAndReturn().Find<Characters.CharacterBehaviour>("ana").animator;
        Assert.Equal((false, true), (animator.Has("test/nod"), animator.Has("trial/nod")));
        Assert.StartsWith("test/human.clips.json:1: ", Assert.Single(town.Errors));
        town.Errors.Clear();
    }

    /// <summary>
    /// Each text ends inside an open "things" list, which the test closes after adding an egg in
    /// the thing and an apple. So the thing that fails stands loose, lies in a basket or is fixed,
    /// and holds an egg each time.
    /// </summary>
    [Theory]
    [InlineData(""" "things": [{ "is": "thing", "at": [1500, 1050] }, """, "")]
    [InlineData(""" "things": [{ "is": "kit/basket", "at": [1500, 1050] }, { "is": "thing", "in": "basket" }, """, "basket")]
    [InlineData(""" "fixed": [{ "is": "thing", "at": [1500, 1000] }], "things": [ """, "")]
    public void A_thing_that_fails_to_save_is_found_again_with_what_it_held_and_so_is_the_room(string entries, string holder)
    {
        using var town = Fixtures.OpenRoom(
            entries + """{ "is": "food/egg", "in": "thing" }, { "is": "food/apple", "at": [300, 1050] }] """,
            ("test/thing.json", """{ "drawing": "kit/bowl", "Forgetful": {} }"""));
        // The new place of the apple is the change to be saved; finding it again after the restart
        // proves that one failing thing did not cost the room its save.
        float x = town.Drag("apple").ToAFreeSpot().Find<IObject>("apple").Position.X;
        town.Find<Forgetful>("thing").Fails = true;
        // Save still answers true, as the failure of one thing is reported through town.Errors
        // instead.
        Assert.True(town.Scene.Save());
        Assert.Contains("cannot say", Assert.Single(town.Errors));
        town.Errors.Clear();
        town.Restart();
        Assert.Equal(x, town.Find<IObject>("apple").Position.X, 0.01);
        // Counting catches both ways to go wrong: 0 would mean a loss, and 2 a thing restored
        // beside the one that the scene lays out.
        Assert.Equal((1, 1), (town.HowMany("egg"), town.Scene.Node.GetAllBelow<Forgetful>().Count));
        if (holder != "") town.Expect("thing").In(holder);
    }

    /// <summary>
    /// The counterpart to the tests above: a blank sound, a clip asked for with PlayIfItHas, and
    /// fields that the template lacks but the entry fills. In the last case the entry names the
    /// node "key", which carries the Toggle.
    /// </summary>
    [Theory]
    [InlineData(""" "Careless": { "played": "blank", "resolved": "", "fallback": "blank", "pickSound": "blank" } """, "")]
    [InlineData(""" "Careless": { "optionalClip": "somersault" }, "clips": { "idle": {} } """, "")]
    [InlineData(""" "IOSimple": {}, "Follower": {} """, """, "Follower": { "leader": "/thing" }""")]
    [InlineData(""" "IOSimple": {}, "Workshop.CheerSwitch": {}, "nodes": { "key": { "box": [0, 0, 9, 9], "Toggle": {} } } """,
        """, "Workshop.CheerSwitch": { "toggle": "key" }""")]
    public void What_is_silent_or_left_out_on_purpose_is_none(string template, string entry)
    {
        using var town = Open(template, entry);
        // Errors and sounds heard are joined, so one check covers both; "curtain" is the one sound
        // let through.
        Assert.Empty(town.Wait(3).Errors.Concat(town.Ear.Heard.Except(["curtain"])));
    }

    /// <summary>
    /// The component is reached only by a chain: the box is like the base, the base gives the
    /// present, and a node within the present has the component. Without a scene it is unused, with
    /// a workshop scene alone it is only in the workshop, and a scene of another package ends both.
    /// </summary>
    [Fact]
    public void A_component_counts_as_used_only_when_a_scene_reaches_it()
    {
        static (string, string) Scene(string package, string template) =>
            ($"{package}/trial.scene.json", $$"""{ "things": [{ "is": "{{template}}" }] }""");
        (string, string)[] templates =
        [
            ("test/base.json", """{ "NewGift": { "gift": ["present"] } }"""), ("test/box.json", """{ "like": "base" }"""),
            ("test/present.json", """{ "nodes": { "part": { "SplashScreenLegacy": {} } } }"""),
        ];
        (bool Unused, bool Homeless) With(params (string, string)[] scenes)
        {
            var usage = new Usage(Fixtures.Content([.. templates, .. scenes]));
            return (usage.Unused.Any(IsIt), usage.OnlyInWorkshop.Any(IsIt));
        }
        static bool IsIt(Type type) => type == typeof(Shell.Home.SplashScreenLegacy);

        Assert.Equal((true, false), With());
        Assert.Equal((false, true), With(Scene("workshop", "test/box")));
        Assert.Equal((false, false), With(Scene("workshop", "test/box"), Scene("test", "test/box")));
    }
}

/// <summary>Asks in every tick for whatever it is given.</summary>
public sealed class Careless : IOSimple
{
    /// <summary>
    /// Content sets these by name. A null clip is skipped, but null sounds are still passed on, and
    /// the case with only "optionalClip" expects no error from that.
    /// </summary>
    public string? clip, optionalClip, played, looped, resolved, fallback;
    public bool failsInCheck;

    public override void IUpdate()
    {
        base.IUpdate();
        if (clip != null) Get<Animator>()!.Play(clip);
        if (optionalClip != null) Get<Animator>()!.PlayIfItHas(optionalClip);
        iSystem.Audio.PlayOneShot(played);
        iSystem.Audio.PlayInLoop(looped);
        iSystem.Audio.GetAudioKey(resolved, fallback);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (failsInCheck) throw new InvalidOperationException();
    }
}

/// <summary>Fails when it has written what it holds.</summary>
public sealed class Forgetful : IOContainer
{
    public bool Fails { get; set; }

    /// <summary>
    /// The base call stands in the condition, so it has already written into the node when the
    /// exception comes. That leaves a half-finished save to cope with, which is harder than failing
    /// at the start.
    /// </summary>
    public override JsonNode ToJSON(JsonNode? node = null) =>
        base.ToJSON(node) is var saved && Fails ? throw new InvalidOperationException("it cannot say") : saved;
}

public sealed class Follower : Component
{
    /// <summary>
    /// A scene has to give this; a template without it is blamed on the scene's entry.
    /// </summary>
    [SetByScene] public Link<Node> leader;

    /// <summary>
    /// It stays null in these tests, and the silent case with a leader shows that this is not
    /// reported.
    /// </summary>
    [SetByCode] public Template later = null!;
}
