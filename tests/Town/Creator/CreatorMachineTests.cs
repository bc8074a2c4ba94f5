/*
 * Plays with the machine that dresses a model and makes people after it. Choose opens a category
 * and clicks one of its choices, which changes the model; Make presses the green button and
 * returns whoever then stands at the spawn point. LooksOf turns a person into text, so that model,
 * twin and their later selves can be compared after a restart has replaced the objects. Whoever is
 * made stays in the way of the next one, so a test that needs two drags the first aside.
 */
using Wuvi.Characters;
using Wuvi.Creator;

namespace Wuvi.Tests.Play.Creator;

/// <summary>The machine of the salon, in a workshop.</summary>
public sealed class CreatorMachineTests : IDisposable
{
    /// <summary>
    /// The names are split at the spaces and looked up in the rig. A change on a bone that is not
    /// listed here goes unnoticed by LooksOf.
    /// </summary>
    const string Look = "RUHand LUHand shirt lowerBody RULeg hairWear head RFoot";

    readonly Playtime town = Town.Open("workshop/creators");

    InSceneCharacterCreator Machine => town.Find<InSceneCharacterCreator>("look-alike");

    /// <summary>
    /// Read anew at each use, because growing can put another character in its place and a restart
    /// replaces the whole scene.
    /// </summary>
    CharacterBehaviour Model => Machine.character.Value!;

    List<Button> Choices => Machine.itemContent.Node.GetAllBelow<Button>();

    public void Dispose() => town.Dispose();

    /// <summary>What is drawn on the bones that the choices change.</summary>
    static string LooksOf(CharacterBehaviour someone) => string.Join(", ", Look.Split().Select(bone =>
        $"{someone.Rig[bone].Skin.tint.ToHex()} {someone.Rig[bone].Skin.sprite} {someone.Rig[bone].Cloth.sprite}"));

    Playtime Choose(string category, int place)
    {
        // A category whose button is not live cannot be chosen, so the test stops here with its
        // name and not later with a puzzling difference.
        if (!Machine.Node.Find($"panel/{category}")!.Get<Button>()!.IsLive) throw new PlayException(category);
        // C# evaluates Choices[place] after the wait, so the place, counted from 0, refers to the
        // page that has just been opened.
        return town.Click(category).Wait(0.5f).Click(Choices[place]);
    }

    CharacterBehaviour Make()
    {
        town.Click("green").Wait(1).Settle();
        // Single throws when nobody stands at the spawn point, and also when two do.
        return town.Scene.Node.GetAllBelow<CharacterBehaviour>().Single(someone => someone.Node.IsWithin(Machine.spawnPoint.Node));
    }

    [Fact]
    public void A_child_can_be_made_too_and_model_and_child_are_as_small_tomorrow()
    {
        float grownUp = Model.Height;
        Choose("MaleShirt", 2);
        while (Model.Height > grownUp * 0.8f) town.Click("grow").Wait(0.5f);
        // Noted before the child is made, so that a change to the model during the making would
        // show up as well.
        var (looks, height) = (LooksOf(Model), Model.Height);
        string guid = Make().PreferredGuid;
        town.KillAndRestart().Settle();
        // The restart has made new objects, so the child is found again by her id.
        var child = town.Scene.gameplay.paletteObjects.OfType<CharacterBehaviour>().Single(someone => someone.PreferredGuid == guid);
        Assert.Equal((looks, height, looks, height), (LooksOf(Model), Model.Height, LooksOf(child), child.Height));
    }

    [Fact]
    public void With_a_model_of_another_age_the_room_has_each_thing_once_tomorrow()
    {
        using var room = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/fridge", "at": [400, 910] }, { "is": "creators/look-alike", "at": [2400, 910] }],
            "things": [{ "is": "food/apple", "in": "fridge/shelf" }]
            """);
        var stock = new Stock(room);
        // The entries are booked after the model has grown, so the stock already counts what that
        // changed in the room.
        stock.Book(room.Look(2400).Click("grow").Wait(1).Scene.Ledger.Entries);
        room.LeaveAndReturn();
        // Without this the test could pass with a model that had fallen back to its first age,
        // which would prove nothing.
        Assert.NotEqual("creators/Creator_WUVI_2", room.Find<InSceneCharacterCreator>("look-alike").character.Value!.PrefabGuid);
        stock.AssertIs(room);
    }

    [Fact]
    public void Whoever_it_makes_looks_like_the_model_keeps_her_looks_and_exists_once()
    {
        Choose("MaleHair", 3).Click("color6");
        Choose("MaleShirt", 1);
        Choose("MalePant", 2);
        Choose("Shoes", 1);
        var first = Make();
        string looks = LooksOf(first), guid = first.PreferredGuid;
        Assert.Equal(looks, LooksOf(Model));
        Assert.Matches("^CharacterBehaviour/InSceneCreator/Apartment/[0-9a-f-]{36}$", guid);

        // She is in the way of the next one, and has nothing to do with what the model wears from now on.
        Choose("MaleShirt", 4);
        // The first one still stands at the spawn point, so the press makes nobody and Make finds
        // her again.
        Assert.Same(first, Make());
        town.Drag(first).ToAFreeSpot();
        var second = Make();
        Assert.Equal((looks, LooksOf(Model)), (LooksOf(first), LooksOf(second)));

        string now = LooksOf(Model);
        foreach (var restart in (Func<Playtime>[])[town.LeaveAndReturn, () => town.Restart(), town.KillAndRestart])
        {
            restart().Settle();
            // CustomizedGuid is empty for those whom no machine made. False sorts before true, so
            // the first twin leads and the second follows, as in the expected list.
            Assert.Equal([looks, now], town.Scene.gameplay.paletteObjects.OfType<CharacterBehaviour>()
                .Where(someone => someone.CustomizedGuid != "").OrderBy(someone => someone.PreferredGuid != guid).Select(LooksOf));
            Assert.Equal(now, LooksOf(Model));
        }
        town.OpenDrawer().Scene.gameplay.Find(guid)!.PlaceInsidePalette();
        town.Settle().Browse("created").Settle();
        Assert.Equal(looks, LooksOf((CharacterBehaviour)town.InDrawer.Single(someone => someone.PreferredGuid == guid)));
    }

    /// <summary>
    /// The two delays cut the power at different moments after the press. Either way there must be
    /// exactly one file, and it must hold the full looks.
    /// </summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.9f)]
    public void A_power_cut_soon_after_somebody_was_made_costs_neither_her_nor_any_looks(float seconds)
    {
        Choose("MaleHair", 3);
        Choose("MaleShirt", 1).Wait(1);
        string looks = LooksOf(Model);
        town.Click("green").Wait(seconds).KillAndRestart().Settle();
        string made = Assert.Single(StorageManager.FilesIn("CharacterBehaviour/InSceneCreator/Apartment"));
        Assert.Equal((looks, looks), (LooksOf(Model), LooksOf((CharacterBehaviour)town.Drawer.database.Bring(made)!)));
        Assert.Contains(town.Scene.gameplay.paletteObjects, someone => someone.Name == "ana");
    }

    [Fact]
    public void What_it_has_dressed_somebody_in_lies_about_as_it_was_worn()
    {
        Choose("MaleShirt", 1);
        Choose("MalePant", 2);
        var twin = Make();
        // The sprites are read now, because the twin loses them when sunny is put on her.
        var (shirt, trousers) = (twin.Rig["shirt"].Cloth.sprite!, twin.Rig["lowerBody"].Cloth.sprite!);
        town.Drag(twin).ToAFreeSpot().Drag("sunny").Onto(twin).Restart();
        SpriteRenderer Layer(string name) => town.Newest("underwear").Node.Find(name)!.Get<SpriteRenderer>()!;
        // The shirt lies there folded: a sprite named x#shirt comes back as x-folded#top. The
        // trousers are checked by their dye, which has to become the tint of the layer.
        Assert.Equal(shirt.Name.Replace("#shirt", "-folded#top"), Layer("top").sprite!.Name);
        Assert.Equal(trousers.Dye, Layer("bottom").tint);
    }

    [Fact]
    public void The_slider_makes_a_colour_pale_or_strong_on_hair_and_skin_and_a_reset_leaves_a_blank_model()
    {
        string blank = LooksOf(Model);
        foreach (string category in (string[])["MaleHair", "Skin"])
        {
            Choose(category, 1).Click("color8");
            var track = Machine.slider.Get<Collider>()!.Bounds;
            // The presses land 0.1 inside either end of the track. The colour may change in
            // saturation, from below 0.4 to above 0.8, while its hue stays within 0.01.
            var (pale, strong) = (ColourAt(track.Left + 0.1f), ColourAt(track.Right - 0.1f));
            Assert.True(pale.Saturation < 0.4f && strong.Saturation > 0.8f && Math.Abs(pale.Hue - strong.Hue) < 0.01f, $"{pale} {strong}");

            (float Hue, float Saturation, float) ColourAt(float x)
            {
                town.Hand.Press(town.Scene.Camera.ToView(new(x, track.Centre.Y))).Lift();
                var skin = Model.skinData;
                return (category == "Skin" ? skin.bodyColorHandler.bodySkinColor : skin.hairHandler.GetHairColor()).ToHsv();
            }
        }
        var twin = Make();
        string looks = LooksOf(twin);
        town.Click("reset").Wait(1);
        Assert.Equal((blank, looks), (LooksOf(Model), LooksOf(twin)));
        Assert.DoesNotContain(Choices, choice => choice.Get<SpriteRenderer>()!.sprite == Machine.itemSelectionSprite);
        // Growing and resetting bring the twin's looks back to the model, and it takes one more
        // reset to blank it. That blank has to survive the restart.
        town.Click("grow").Click("reset").Wait(1);
        Assert.Equal(looks, LooksOf(Model));
        town.Click("reset").Wait(1).Restart();
        Assert.Equal(blank, LooksOf(Model));
        // The twin is the one person on file; no reset has added a file or removed hers.
        Assert.Single(StorageManager.FilesIn("CharacterBehaviour/InSceneCreator/Apartment"));
    }

    [Fact]
    public void Who_stands_before_its_buttons_is_taken_away_without_pressing_them()
    {
        town.Drag("ana").To(950, 1100);
        float x = town.Find<CharacterBehaviour>("ana").Position.X;
        // The press falls on the green button where ana stands before it. She has to follow the
        // slide, and the button must not react.
        town.Hand.Press(town.Scene.Camera.ToView(Machine.Node.Find("green")!.Position.AsVector2())).Slide(600, 0, 20).Lift().Settle();
        Assert.InRange(town.Find<CharacterBehaviour>("ana").Position.X - x, 4, 7);
        // Ana alone is left in the list; a pressed button would have added a second person.
        Assert.Single(town.Scene.gameplay.paletteObjects);
    }

    [Theory]
    [InlineData("creators/look-alike")]
    [InlineData("mermaids/merfolk-maker")]
    [InlineData("garden/treefolk-maker")]
    [InlineData("aliens/alien-maker")]
    [InlineData("heroes/hero-maker")]
    [InlineData("jungle/villager-maker")]
    [InlineData("monsters/monster-maker")]
    [InlineData("fairies/fairy-maker")]
    [InlineData("beach/pirate-maker")]
    public void Every_category_offers_six_choices_or_more_and_each_of_them_changes_the_model(string maker)
    {
        using var room = Fixtures.OpenRoom($$""" "fixed": [{ "id": "maker", "is": "{{maker}}", "at": [1000, 910] }] """);
        var machine = room.Look(1000).Find<InSceneCharacterCreator>("maker");
        foreach (var category in machine.Node.GetAllBelow<CreatorCategory>(includeInactive: true))
        {
            // Categories within subCategory lie in a drawer, which has to be opened before one of
            // them can be clicked.
            if (category.Node.IsWithin(machine.subCategory)) room.Click("moreHandle").Wait(0.5f);
            room.Click(category).Wait(0.5f);
            HashSet<string> looks = [];
            var choices = machine.itemContent.Node.GetAllBelow<Button>();
            foreach (var choice in choices)
            {
                room.Click(choice);
                var model = machine.character.Value!;
                // LooksOf covers just the bones in Look, so the saved data, drape, cape and held
                // thing are added. Otherwise two choices that differ there would count as one.
                looks.Add($"{model.skinData.ToJSON()} {model.wearablesData.ToJSON()} {LooksOf(model)} "
                    + $"{model.Rig["drape"].Cloth.sprite} {model.Rig["cape"].Cloth.sprite} {model.Hands.First().Child}");
            }
            // The set drops repeats, so equal counts mean that no two choices leave the model in
            // the same state.
            Assert.True(looks.Count >= 6 && looks.Count == choices.Count, $"{category.Name}: {looks.Count} for {choices.Count} choices");
        }
    }
}
