/*
 * Plays through the spa's wardrobe, face booth and hair machine, each in a small room built for
 * the one test. RoomWith places the machine, a sun hat and the named people. The test then drags
 * somebody onto the machine and presses its buttons, and the short helpers read what that person
 * now wears, has painted on or has on the head. Playtime calls act on the running town, so their
 * order is the order of play, and a restart in the middle shows what was saved.
 */
using Wuvi.Characters;
using Wuvi.Characters.Variants;
using Wuvi.Characters.Wearables;

namespace Wuvi.Tests.Play.Worlds.Spa;

public class NewLookTests
{
    /// <summary>
    /// People stand in a row by their order in the list, the first at x 200 and the second at 450,
    /// well clear of the machine at 1300.
    /// </summary>
    static Playtime RoomWith(string machine, params string[] people)
    {
        var entries = people.Select((person, place) => $$"""{ "is": "{{person}}", "at": [{{200 + 250 * place}}, 1100] }""");
        return Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "spa/{{machine}}", "at": [1300, 910] }], "things": [{ "is": "clothes/hat-sun", "at": [1900, 1100] }],
            "people": [{{string.Join(",", entries)}}]
            """);
    }

    static CharacterBehaviour Person(Playtime town, string name) => town.Find<CharacterBehaviour>(name);

    /// <summary>
    /// A null in the pair means that nothing is worn in that place. Pip is read through BabyClothes
    /// instead, because a baby's clothes hang on a handler of their own.
    /// </summary>
    static (string? Outfit, string? Hat) Clothes(Playtime town, string name)
    {
        var wears = (WearablesData)Person(town, name).wearablesData;
        return (wears.bodyWearHandler!.current?.PrefabGuid, wears.headWearHandler.current?.PrefabGuid);
    }

    static string? BabyClothes(Playtime town) =>
        ((BabyCharacterBehaviour)Person(town, "pip")).babyWearablesData.babyWearHandler.current?.PrefabGuid;

    /// <summary>
    /// Inactive nodes count too, so a picture that was merely hidden would still be found. Zero
    /// therefore means that the pictures are really gone.
    /// </summary>
    static int Tattoos(Playtime town, string name) =>
        Person(town, name).Rig.Node.GetAllBelow<SpriteRenderer>(includeInactive: true).Count(picture => picture.Node.Name == "Tattoo");

    static string? Hair(Playtime town, string name) => Person(town, name).Rig["hairWear"].Skin.sprite?.Name;

    [Fact]
    public void The_wardrobes_own_clothes_come_and_go_and_what_somebody_came_in_lies_beside_it()
    {
        using var town = RoomWith("wardrobe", "people/ana").Drag("hat-sun").Onto("ana").Drag("ana").Onto("wardrobe");
        town.Click("wardrobe/right").Wait(1).Expect("sunny").OnTheFloor().IsWithinReach();
        town.Expect("hat-sun").OnTheFloor().IsWithinReach();
        Assert.Equal(("spa/look-disco", "spa/wig-sky"), Clothes(town, "ana"));
        // Right, left and right again end one step beyond the disco look. Going back and forth
        // also gives the wardrobe a chance to drop doubles, which the counts below would show.
        town.Click("wardrobe/right").Click("wardrobe/left").Click("wardrobe/right").Wait(1);
        Assert.Equal(("spa/look-gala", "spa/hat-rose"), Clothes(town, "ana"));
        Assert.Equal((1, 1), (town.HowMany("sunny"), town.HowMany("hat-rose")));
        town.Expect("wig-sky").IsGone();

        Assert.Equal(("spa/look-gala", "spa/hat-rose"), Clothes(town.Restart(), "ana"));
        town.Expect("ana").In("wardrobe");
        // Ana leaves in the gala look, the wardrobe is pressed while empty, and one more press
        // with her inside must bring the disco look.
        town.Drag("ana").ToAFreeSpot().Click("wardrobe/right").Drag("ana").Onto("wardrobe").Click("wardrobe/right");
        Assert.Equal(("spa/look-disco", "spa/wig-sky"), Clothes(town, "ana"));
    }

    [Fact]
    public void Toddlers_and_pregnant_women_find_something_that_fits()
    {
        using var town = RoomWith("wardrobe", "people/priya", "people/pip").Drag("pip").Onto("wardrobe").Click("wardrobe/right");
        Assert.Equal("spa/look-plum-baby", BabyClothes(town));
        // Pip still sits in the wardrobe, so Priya is turned away. She gets in once Pip has been
        // taken out.
        town.Drag("priya").Onto("wardrobe").Expect("priya").OnTheFloor();
        town.Drag("priya").ToAFreeSpot().Drag("pip").ToAFreeSpot().Drag("priya").Onto("wardrobe").Click("wardrobe/right");
        // The look for a pregnant woman comes without anything for the head, hence the null.
        Assert.Equal(("spa/look-gala-belly", null), Clothes(town, "priya"));
        Assert.Equal("spa/look-stripes-belly", Clothes(town.Click("wardrobe/left"), "priya").Outfit);
    }

    [Theory]
    [InlineData("wardrobe")]
    [InlineData("face-booth")]
    public void Newborns_and_animals_stay_outside(string machine)
    {
        using var town = RoomWith(machine, "people/momo", "animals/dog");
        // Landing on the floor is the sign of being refused; somebody accepted would be held by
        // the machine.
        foreach (string name in (string[])["momo", "dog"]) town.Drag(name).Onto(machine).Expect(name).OnTheFloor();
    }

    [Theory]
    [InlineData("ana")]
    [InlineData("pip")]
    public void A_painted_picture_is_changed_by_the_next_press_joined_by_the_next_visits_and_there_tomorrow(string name)
    {
        using var town = RoomWith("face-booth", $"people/{name}").Drag(name).Onto("face-booth");
        town.Click("face-booth/paint").Click("face-booth/paint").Click("face-booth/paint");
        Assert.Equal(1, Tattoos(town, name));
        // The press on the empty booth must add nothing. The first visit left one picture and this
        // one adds one, which makes two.
        town.Drag(name).ToAFreeSpot().Click("face-booth/paint").Drag(name).Onto("face-booth").Click("face-booth/paint");
        Assert.Equal(2, Tattoos(town, name));
        Assert.Equal(2, Tattoos(town.Restart(), name));
        // Washing takes away the pictures of both visits. The two presses after it belong to one
        // visit, so they leave a single picture.
        Assert.Equal(0, Tattoos(town.Click("face-booth/wash"), name));
        Assert.Equal(1, Tattoos(town.Click("face-booth/paint").Click("face-booth/paint"), name));
    }

    [Theory]
    [InlineData("ana")]
    [InlineData("mia")]
    [InlineData("pip")]
    public void The_hood_gives_its_sitter_the_hair_on_its_display_only_when_it_is_pulled_right_down(string name)
    {
        using var town = RoomWith("hair-machine", $"people/{name}").Drag(name).Onto("hair-machine/seat");
        string? own = Hair(town, name), wanted = town.Find<SpriteRenderer>("hair-machine/fore").sprite?.Name;
        // If the display happens to show the sitter's own hair, a change could not be seen, so it
        // is moved on by one.
        if (wanted == own) wanted = town.Click("hair-machine/right").Find<SpriteRenderer>("hair-machine/fore").sprite?.Name;
        // Half way down, at 500, nothing may happen yet; at 1000 the hood is right down and puffs
        // once.
        town.Drag("hair-machine/hood").To(1300, 500).Wait(1);
        Assert.Equal(own, Hair(town, name));
        town.Drag("hair-machine/hood").To(1300, 1000).Wait(1).Heard("puff", times: 1);
        Assert.Equal(wanted, Hair(town, name));
        var colour = town.Find<SpriteRenderer>("hair-machine/fore").tint;
        Assert.Equal(colour, Person(town, name).skinData.hairHandler.GetHairColor());
        // Tuples are evaluated from left to right, so the colour on the second line is read after
        // the restart as well.
        Assert.Equal((wanted, colour),
            (Hair(town.KillAndRestart().Settle(), name), Person(town, name).skinData.hairHandler.GetHairColor()));
        // With the seat empty the hood can be pulled down without a puff.
        town.Drag(name).ToAFreeSpot().Drag("hair-machine/hood").To(1300, 1000).Wait(1).Heard("puff", times: 0);
    }
}
