/*
 * Checks that the sprites and sounds a room may bring out are made ready before they are seen or
 * heard. Needs works them out by following the settings of components, and a journey hands them to
 * the screen and the speaker. Outputs stands in for both and records what it is given, while Watch
 * sits in the scene and notes each drawn sprite that was not in the ready set. The tests go from
 * one staged journey, over small cases of what Needs follows, to real rooms played with at random.
 */
using Wuvi.Creator.Catalogue;

namespace Wuvi.Tests.Content;

/// <summary>What is drawn for the first time in the middle of play holds up a picture, and may cost a texture more.</summary>
public class ReadyBeforehandTests
{
    /// <summary>
    /// Each entry can make something that is not in the room at first: a gift, a recipe, two
    /// seedlings that merge, and a camera. The second seedling has an id of its own to tell the two
    /// apart.
    /// </summary>
    const string Makers = """
        "IComboSystem": { "combinations": [{ "interactee": "food/patty", "interactor": "food/bun", "preparedObj": "food/burger" }] },
        "things": [
          { "is": "kit/gift-box", "at": [200, 1100], "NewGift": { "gift": ["kit/round-gift-box"] } },
          { "is": "food/patty", "at": [500, 1100] }, { "is": "food/bun", "at": [700, 1100] },
          { "is": "garden/seedling", "at": [900, 1100] }, { "id": "twin", "is": "garden/seedling", "at": [1100, 1100] },
          { "is": "photos/camera", "at": [1600, 1100] } ]
        """;

    [Fact]
    public void A_journey_makes_ready_what_gifts_recipes_merges_and_cameras_will_make_and_nothing_else_of_the_town()
    {
        using var town = Town.Open(Fixtures.Workshop, Fixtures.RoomWith(Makers));
        // The recorder is in place only for the journey, so its set holds what was made ready on
        // the way and nothing that play adds later.
        var outputs = new Outputs();
        (town.Stage.Screen, town.Stage.Speaker) = (outputs, outputs);
        town.Town.GameManager.WalkTo(Fixtures.Room);
        while (town.Town.SceneBuilder.IsTravelling) town.Tick();
        (town.Stage.Screen, town.Stage.Speaker) = (null, town.Ear);
        // The set is the recorder's own, no longer filled once the outputs are swapped back, so
        // anything new that the next steps draw ends up in Late.
        var watch = town.Stage.Root.Add(new Watch { Ready = outputs.Sprites });

        town.Settle().Tap("gift-box").Tap("round-gift-box").Expect("round-gift-box").IsGone();
        town.Drag("patty").Onto("bun").Expect("burger").OnTheFloor();
        // The newest seedling is the target, so the drag needs two different ones in the room.
        town.Drag("seedling").Onto(town.Newest("seedling")).Expect("young-plant").OnTheFloor();
        town.Tap("camera").Click(town.Find<Button>("camera")).Wait(2).Expect("photo").OnTheFloor();
        Assert.Empty(watch.Late);
        var content = town.Stage.Content;
        Assert.Contains(content.FindSound(content.FindTemplate("kit/fanfare")!.Get<Fanfare>()!.sound!), outputs.Sounds);

        // No carrot grows here, nobody has come out of the drawer, and the daily gifts are not opened in a room.
        Assert.DoesNotContain(outputs.Sprites, sprite => sprite.Name.Contains("carrot") || sprite.Name.StartsWith("gifts/unicorn"));
        Assert.DoesNotContain(outputs.Sprites, sprite => sprite.Name.StartsWith("people/hair"));
    }

    [Fact]
    public void Settings_are_followed_through_components_links_and_circles_but_not_into_a_choice_on_demand()
    {
        // Hen and egg lay each other, which Needs must follow without going round for ever. The
        // top is reached only through the egg's link, and the apple stands only in the hen's
        // choice on demand, so it must be missing from the result.
        var content = Fixtures.Content(
            ("test/hen.json", """{ "drawing": "toys/duck", "Laying": { "lays": ["test/egg"], "dreams": ["food/apple"] } }"""),
            ("test/egg.json", """{ "drawing": "food/egg", "Laying": { "lays": ["test/hen"], "toy": "toys/top" } }"""));
        var needs = new Needs(content, [content.FindTemplate("test/hen")!.Root]);
        // One drawing may give several sprites, so the part after # is cut off before duplicates
        // are dropped.
        Assert.Equal(["food/egg", "toys/duck", "toys/top"], needs.Sprites.Select(sprite => sprite.Name.Split('#')[0]).Distinct().Order());
    }

    /// <summary>
    /// A bakehouse thing alone does not bring in the toy shop's clips. Naming "toy-shop/show" in a
    /// setting does, and so does any thing of the toy shop, even with an empty clip name.
    /// </summary>
    [Theory]
    [InlineData("bakehouse", "", false)]
    [InlineData("bakehouse", "toy-shop/show", true)]
    [InlineData("toy-shop", "", true)]
    public void A_worlds_clips_for_people_are_ready_only_where_it_has_a_thing_or_they_are_named(string package, string clip, bool isReady)
    {
        // "show" wears nothing itself; the top comes from its base "hold", so the check on the
        // sprite also covers what a clip inherits. The goat belongs to the thing's own clip and
        // has to be ready in all three cases.
        var content = Fixtures.RoomWith(
            $$""" "things": [{ "is": "{{package}}/thing", "at": [300, 1050] }], "people": [{ "is": "people/ana", "at": [700, 1100] }] """,
            (package + "/thing.json", $$"""
                { "drawing": "food/egg", "Careless": { "optionalClip": "{{clip}}" },
                  "clips": { "crack": { "events": [[0, "PlaySound", "animals/goat"]] } } }
                """),
            ("toy-shop/human.clips.json", """
                { "hold": { "wear": ["head toys/top"] }, "show": { "base": "hold", "events": [[0, "PlaySound", "animals/cow"]] } }
                """));
        var needs = SceneLayout.Read(content, Fixtures.Room).NeedsIn(content);
        Assert.Equal(isReady, needs.Sprites.Contains(content.FindSprite("toys/top")!));
        Assert.Equal(isReady, needs.Sounds.Contains(content.FindSound("animals/cow")!));
        Assert.Contains(content.FindSound("animals/goat")!, needs.Sounds);
    }

    [SideBySide]
    [MemberData(nameof(EveryScene.Rooms), MemberType = typeof(EveryScene))]
    public void Whatever_is_tapped_pressed_and_carried_in_a_room_brings_out_only_what_was_ready(string scene)
    {
        using var town = Town.Open(scene).KeepToTheRoom();
        // Worked out before anything is touched. The lines below widen the set by what may rightly
        // come late, and they too must run before the play starts.
        var watch = town.Stage.Root.Add(new Watch { Ready = new Needs(town.Stage.Content, [town.Stage.Root]).Sprites });
        // The picker offers the clips of all worlds, and those of others may come late.
        var skeleton = town.Stage.Content.FindTemplate("people/ana")!.Root.GetBelow<Figure>()!.skeleton;
        // A slash in the name marks a clip that belongs to a world's folder.
        watch.Ready.UnionWith(skeleton.Clips.Clips.Values.Where(clip => clip.Name.Contains('/')).SelectMany(clip => clip.Sprites));
        // Wide choices are painted when the room is open.
        var choices = new Needs(town.Stage.Content, []);
        foreach (var component in town.Stage.Root.GetAllBelow<Component>(includeInactive: true))
            foreach (var setting in component.GetType().GetFields().Where(one => one.IsDefined(typeof(OnDemandAttribute), false)))
                choices.Add(setting.GetValue(component));
        foreach (var catalogue in town.Stage.Root.GetAllBelow<CharacterAssetManagerBase>(includeInactive: true))
            catalogue.AddChoices(choices);
        watch.Ready.UnionWith(choices.Sprites);
        // Keeps the random touches from opening the drawer, whose contents are not part of the
        // room.
        town.Drawer.toggleButton.interactable = false;
        // The fixed seed gives the same touches on each run, so a failure can be repeated.
        var chance = new Random(5);
        foreach (var thing in town.Scene.Objects.FindAll(thing => thing is not IOWrapper))
        {
            // A thing may have been used up by the play with an earlier one, and some cannot be
            // reached, so both are asked before the tap. The loop below asks again before each
            // touch for the same reason.
            if (thing.IsLive && EveryScene.AnswersTaps(thing) && town.TryReach(thing, toCarry: false) != null) town.Tap(thing).Wait(0.3f);
            for (int step = 0; step < 6 && thing.IsLive; step++)
                town.Fidget(chance, town.Scene.Camera.ToView(thing.TouchCollider.Bounds.Centre));
            // Lets go of whatever the last touch still holds, and the tick passes that on before
            // the next thing has its turn.
            town.Stage.Pointers.CancelAll();
            town.Tick();
        }
        town.CalmDown();
        Assert.True(watch.Late.Count == 0, $"name these in a setting, or with {nameof(IHasNeeds)}: {string.Join(", ", watch.Late)}");
    }

    /// <summary>
    /// Looks at the scene ten times a second. A dyed copy has the pixels of the plain one. A photo, which is no drawing's, cannot be ready
    /// before it is taken.
    /// </summary>
    sealed class Watch : Component, ILateUpdates
    {
        public HashSet<Sprite> Ready { get; init; } = [];

        public HashSet<string> Late { get; } = [];

        public void LateUpdate()
        {
            // Looks only at frames 0, 6, 12 and so on, since going through all renderers in each
            // frame would be slow.
            if (Stage.Frame % 6 != 0) return;
            // Besides the letters, a sprite counts only if the content finds that very sprite
            // under its name. A photo fails this test and is therefore left out.
            foreach (var sprite in Node.GetAllBelow<Renderer>().SelectMany(renderer => renderer.Sprites))
                if (!Ready.Contains(sprite) && !Ready.Contains(sprite.Undyed)
                    && (sprite.Name.StartsWith("letter ") || Stage.Content.FindSprite(sprite.Name) == sprite))
                    Late.Add(sprite.Name);
        }
    }

    /// <summary>
    /// All ways of preparing sprites end in one set, so it does not matter at which stage of the
    /// journey a sprite was handed over. Playing is ignored, as only the preparation is of
    /// interest.
    /// </summary>
    sealed class Outputs : IScreen, ISpeaker
    {
        public HashSet<Sprite> Sprites { get; } = [];

        /// <summary>
        /// The items may be null in type only so that the result of FindSound can be looked up here
        /// directly.
        /// </summary>
        public List<SoundClip?> Sounds { get; } = [];

        public bool IsReady => true;

        public void PrepareScene(IEnumerable<Sprite> sprites) => Prepare(sprites);

        public void CompleteScene(IEnumerable<Sprite> sprites) => Prepare(sprites);

        public void Prepare(IEnumerable<Sprite> sprites) => Sprites.UnionWith(sprites);

        public void Prepare(SoundClip clip) => Sounds.Add(clip);

        public void Play(AudioSource source) { }

        public void Stop(AudioSource source) { }
    }
}

/// <summary>
/// Offers Needs three kinds of setting: a list of components, a link and a choice on demand. The
/// hen sets no toy and the egg no dreams, so unset ones are met as well.
/// </summary>
public sealed class Laying : Component
{
    [Own] public Laying[] lays = [];
    public Link<IObject> toy;
    [OnDemand] public Template[] dreams = [];
}
