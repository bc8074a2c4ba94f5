/*
 * Plays the studio, where the people of three saved slots are dressed in a chamber next to a
 * stage, and checks that looks, ages and borrowed things outlast changes of person, of room and of
 * day. A test usually enters through EnterChamber, acts through Choose, TapInDrawer or the
 * buttons, and reads the result with ShirtOf, LooksOf or AssertAllWear. Whatever brings somebody
 * else into the chamber has to be followed by InChamber, because Dressed can be null until she has
 * come. The saved slots are what tests look for after a restart, and a slot not yet dressed is
 * known by its underwear.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Creator;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Creator;

public class StudioTests
{
    /// <summary>
    /// Naked is written without the bone, as ShirtOf returns it, so the two can be compared
    /// directly.
    /// </summary>
    const string Studio = "studio/studio", Naked = "clothes/underwear";

    /// <summary>
    /// In ascending order, because AssertAllWear sorts the drawer by id and compares it with this
    /// list place by place.
    /// </summary>
    static readonly string[] Slots = ["CharacterBehaviour/SLOT_0", "CharacterBehaviour/SLOT_1", "CharacterBehaviour/SLOT_2"];

    /// <summary>
    /// Can be called only while the studio is the scene, as the cast throws for another kind of
    /// scene.
    /// </summary>
    static CharacterCreatorInteractiveSystem Creator(Playtime town) => (CharacterCreatorInteractiveSystem)town.Scene;

    static CharacterBehaviour? Dressed(Playtime town) => Creator(town).characterCreator.character;

    /// <summary>Waits in the chamber until somebody stands there and the drawer is shut.</summary>
    static Playtime InChamber(Playtime town) => town.WaitUntil(
        () => Dressed(town) != null && !Creator(town).characterCreator.IsBusy && town.Drawer.Openness == 0, "somebody has come");

    static Playtime EnterChamber() => InChamber(Town.Open(Studio));

    /// <summary>Opens the tab and the category, if need be.</summary>
    static List<Button> Page(Playtime town, string category)
    {
        // A test names just the category; its tab is found by climbing up from it, and the tab's
        // button is called like the tab with "Tab" behind it.
        var tab = town.Find<CreatorCategory>($"dresser/{category}").Node.GetAbove<CharacterCreatorCategoryUI>()!;
        if (!tab.isTabOpen) town.Click($"{tab.Name}Tab").Wait(1);
        town.Click(category).Wait(0.5f);
        // These are the pictures of the page that is shown now. After a page is turned they have
        // to be fetched again.
        return town.Node("dresser/items").GetAllBelow<Button>();
    }

    /// <summary>
    /// Page runs first, as part of the argument, so the category is open before the picture is
    /// pressed. The item counts from 0 on the page shown, and a number beyond it throws.
    /// </summary>
    static Playtime Choose(Playtime town, string category, int item) => town.Click(Page(town, category)[item]);

    /// <summary>
    /// Cuts the bone off the sprite's name: clothes/underwear#shirt becomes clothes/underwear.
    /// Without a cloth the result is null, which is not the same as Naked.
    /// </summary>
    static string? ShirtOf(CharacterBehaviour someone) => someone.Rig["shirt"].Cloth.sprite?.Name.Split('#')[0];

    /// <summary>
    /// Writes name, sprite and tint of the layers below the joints into one text, so that two looks
    /// can be compared as strings. A layer without a sprite leaves two blanks before its tint, and
    /// by these the catalogue test drops it.
    /// </summary>
    static string LooksOf(CharacterBehaviour someone) => string.Join(' ', someone.Rig.Joints
        .SelectMany(joint => joint.Node.GetAllBelow<SpriteRenderer>()).Select(layer => $"{layer.Name} {layer.sprite?.Name} {layer.tint}"));

    static Playtime TapInDrawer(Playtime town, int place)
    {
        // The remainder lets callers count on without knowing how many are there: with two people,
        // place 3 is place 1. The drawer must not be empty, or the remainder divides by zero. The
        // finger works in view coordinates, hence the conversion by the camera.
        town.Hand.Press(town.Scene.Camera.ToView(town.InDrawer[place % town.InDrawer.Count].MainCollider.Bounds.Centre)).Lift();
        return town;
    }

    /// <summary>In the kitchen, so that nobody is there who was only in the studio's memory.</summary>
    static void AssertAllWear(Playtime town, params string?[] shirts)
    {
        town.GoTo(Fixtures.Kitchen);
        var drawer = town.Browse("created").InDrawer;
        // Comparing whole sorted lists also finds somebody who is missing, doubled or too many.
        // Only then do the shirts below stand in the order of Slots.
        Assert.Equal(Slots, drawer.Select(someone => someone.PreferredGuid).Order());
        Assert.Equal(shirts, drawer.OrderBy(someone => someone.PreferredGuid).Select(someone => ShirtOf((CharacterBehaviour)someone)));
    }

    [Fact]
    public void Every_category_has_pictures_that_dress_whoever_stands_there_and_pages_are_turned_only_where_there_are_more()
    {
        using var town = EnterChamber();
        bool CanTurn(string button) => town.Node($"dresser/{button}").ActiveSelf;
        var categories = town.Scene.Node.GetAllBelow<CreatorCategory>(includeInactive: true).ConvertAll(category => category.Name);
        // Categories on shut tabs are inactive and still count. The fixed number keeps the loop
        // from passing because the search found too few.
        Assert.Equal(30, categories.Count);
        foreach (string category in categories)
        {
            var page = Page(town, category);
            Assert.True(page.Count > 1, $"{category} has {page.Count} pictures");
            // ConvertAll goes through the pictures in order, so each look is read straight after
            // its own press. Two equal texts mean that two pictures dress her alike.
            var looks = page.ConvertAll(picture =>
            {
                town.Click(picture);
                return LooksOf(Dressed(town)!);
            });
            Assert.True(looks.Distinct().Count() == looks.Count, $"{category} has pictures that change nothing");
            Assert.False(CanTurn("previous"), category);
            // A category with a single page never enters the loop. On later pages at least one
            // picture is demanded, so a turn onto an empty page fails.
            for (int pages = 1; CanTurn("next"); pages++)
            {
                town.Click("next");
                Assert.InRange(town.Node("dresser/items").GetAllBelow<Button>().Count, 1, 9);
                Assert.True(CanTurn("previous"), category);
            }
        }
    }

    /// <summary>Somebody new is read from the files after each choice: as tomorrow, but quicker.</summary>
    [Fact]
    public void Each_choice_of_the_catalogue_is_still_worn_tomorrow()
    {
        using var town = EnterChamber();
        var creator = Creator(town).characterCreator;
        // A face that moves shows other sprites for a moment.
        static IEnumerable<string> Looks(CharacterBehaviour someone) =>
            LooksOf(someone).Split('}').Where(layer => !layer.Contains("people/face-") && !layer.Contains("  Tint")).Order();
        // The creator is driven directly, without tabs and waiting. The inner loop has no
        // condition of its own: it selects the category, turns one page after each round, and ends
        // at the break once the forward button is gone.
        foreach (var category in town.Scene.Node.GetAllBelow<CreatorCategory>(includeInactive: true))
            for (creator.OnCategorySelected(category); ; creator.UpdateAsset(isIncrement: true))
            {
                foreach (var picture in town.Tick().Node("dresser/items").GetAllBelow<Button>())
                {
                    town.Click(picture);
                    creator.SaveData();
                    // A database of its own has seen nothing of the choice, so whatever it brings
                    // must come from what SaveData wrote.
                    var files = new CharacterDatabase(town.Scene);
                    files.Load();
                    var tomorrow = (CharacterBehaviour)files.Bring(Dressed(town)!.PreferredGuid)!;
                    town.Tick();
                    Assert.Equal(creator.itemSelectionSprite, picture.Get<SpriteRenderer>()!.sprite);
                    Assert.Equal(Looks(Dressed(town)!), Looks(tomorrow));
                    // Otherwise one more copy with the same id would stay in the scene for each
                    // picture.
                    tomorrow.DestroySceneObject();
                }
                if (!creator.forwardButton.Node.ActiveSelf) break;
            }
    }

    [Fact]
    public void Whoever_comes_while_another_begins_anew_keeps_her_looks()
    {
        using var town = EnterChamber();
        Choose(town, "FemaleShirt", 3);
        // Dresses whoever in the drawer is still bare, one per round, until nobody is found. The
        // condition opens the drawer before it looks, so the drawer is open when the loop ends, as
        // the next steps need it.
        while (town.OpenDrawer().InDrawer.Cast<CharacterBehaviour>().FirstOrDefault(someone => ShirtOf(someone) == Naked) is { } bare)
        {
            TapInDrawer(town, town.InDrawer.IndexOf(bare)).Wait(2).ShutDrawer();
            Choose(InChamber(town), "FemaleShirt", 3);
        }
        string blank = Dressed(town)!.PreferredGuid;
        var carrying = town.Take(town.InDrawer[0].Name);
        // The first finger keeps hold of the carried person while the second works the drawer and
        // then the button, so she is let go just after another was told to begin anew.
        town.Finger(1).Press(town.Drawer.toggleButton.CentreInView).Lift();
        carrying.Finger.MoveTo(new(500, 300), 20).Rest(1);
        town.Finger(1).Press(town.Button("anew").CentreInView).Lift();
        carrying.Finger.Lift();
        town.Wait(3);
        Assert.NotEqual(blank, Dressed(town)!.PreferredGuid);
        // Beginning anew was meant for the one who stood there before, so whoever came from the
        // drawer must still have the shirt that the loop gave her.
        Assert.NotEqual(Naked, ShirtOf(Dressed(town)!));
    }

    [Fact]
    public void Three_people_are_made_one_after_the_other_and_are_in_the_drawer_of_every_room_tomorrow()
    {
        using var town = EnterChamber();
        var shirts = new Dictionary<string, string?>();
        while (true)
        {
            // The number of people dressed so far is also the picture, so the three get items 0, 1
            // and 2 and can be told apart by their shirts.
            Choose(town, "FemaleShirt", shirts.Count);
            shirts[Dressed(town)!.PreferredGuid] = ShirtOf(Dressed(town)!);
            if (shirts.Count == 3) break;
            // The green button calls the next one, and a tap in the drawer anybody.
            InChamber(town.Click("done").Wait(5.5f));
            // Taps one after the other until somebody stands there who has no shirt in the
            // dictionary yet. If the green button has already brought such a person, nothing is
            // tapped.
            for (int next = 0; shirts.ContainsKey(Dressed(town)!.PreferredGuid); next++)
                InChamber(TapInDrawer(town.OpenDrawer(), next).Wait(1).ShutDrawer());
        }
        Assert.Equal(3, shirts.Values.Distinct().Count());
        AssertAllWear(town.Restart(), [.. Slots.Select(slot => shirts[slot])]);
        InChamber(town.GoTo(Studio)).OpenDrawer();
        // The third stands in the chamber and is therefore not in the drawer.
        Assert.Equal(2, town.InDrawer.Count);
    }

    [Fact]
    public void Somebody_of_any_age_can_be_made_and_keeps_her_clothes_and_her_age()
    {
        using var town = EnterChamber();
        Choose(town, "FemaleShirt", 3);
        var (slot, shirt) = (Dressed(town)!.PreferredGuid, ShirtOf(Dressed(town)!));
        var heights = new HashSet<float>();
        for (int age = 0; age < 4; age++) heights.Add(Dressed(town.Click("grow").Wait(1))!.Height);
        // Four presses give four different heights, so the ages do not repeat before the fourth
        // press.
        Assert.Equal(4, heights.Count);
        // Two further presses lead to the smallest age. Height is divided by the node's scale
        // because people stand larger in the chamber than elsewhere, and the value is compared
        // with somebody in the kitchen's drawer below.
        float child = Dressed(town.Click("grow").Click("grow").Wait(1))!.Height / Dressed(town)!.Node.Scale.Y;
        Assert.Equal(heights.Min(), Dressed(town)!.Height);
        AssertAllWear(town.KillAndRestart(), [.. Slots.Select(each => each == slot ? shirt : Naked)]);
        // AssertAllWear has left the town in the kitchen with the drawer open at the created
        // people, so she can be looked for at once.
        var found = town.InDrawer.Single(someone => someone.PreferredGuid == slot);
        Assert.Equal(child, found.Height / found.Node.Scale.Y, 0.01);
    }

    [Theory]
    [InlineData(1240, true), InlineData(700, false)]
    public void A_picture_can_be_carried_to_whoever_stands_there(float x, bool isWorn)
    {
        using var town = EnterChamber();
        town.Hand.Press(Page(town, "FemaleShirt")[3].CentreInView).MoveTo(new(x, 800), 20).Lift();
        Assert.Equal(isWorn, ShirtOf(Dressed(town)!) != Naked);
    }

    [Theory]
    [InlineData("visit"), InlineData("tick")]
    public void Whoever_makes_somebody_new_gets_no_friend_while_one_is_left_of_whom_nobody_was_made(string way)
    {
        using var town = EnterChamber();
        Choose(town, "FemaleShirt", 3);
        string friend = Dressed(town)!.PreferredGuid;
        // Two of three slots are still unused. Nine rounds are enough for a plain turn through the
        // three to bring the friend back, which must not happen.
        for (int time = 0; time < 9; time++)
        {
            // A look around uses nobody up.
            if (way == "tick") town.Click("done").Wait(5.5f);
            else town.GoBack().Settle().GoTo(Studio);
            Assert.NotEqual(friend, Dressed(InChamber(town))!.PreferredGuid);
        }
    }

    [Fact]
    public void Whoever_began_anew_by_mistake_comes_back_with_the_next_tap()
    {
        using var town = EnterChamber();
        Choose(town.Click("grow"), "FemaleShirt", 3);
        Choose(town, "FemaleHair", 4);
        (string, string?, string?, float) Who()
        {
            var person = Dressed(town)!;
            return (person.PreferredGuid, ShirtOf(person), person.Rig["hairWear"].Skin.sprite?.Name, person.Height);
        }
        var before = Who();
        // The first press undresses her, and the second, with no choice in between, gives back id,
        // shirt, hair and height together.
        town.Click("anew").Wait(1);
        Assert.Equal(Naked, ShirtOf(Dressed(town)!));
        town.Click("anew").Wait(1);
        Assert.Equal(before, Who());

        // A choice made after beginning anew ends the way back: the next press leads to underwear
        // and not to the earlier looks.
        Choose(town.Click("anew").Wait(1), "FemaleShirt", 5);
        town.Click("anew").Wait(1);
        Assert.Equal(Naked, ShirtOf(Dressed(town)!));
    }

    /// <summary>Somebody whom the child has made comes into the chamber in the theatre's own things.</summary>
    static Playtime EnterInThingsOfTheTheatre()
    {
        var town = EnterChamber();
        string made = Dressed(town)!.PreferredGuid;
        town.Click("stageButton").Wait(5);
        var person = (CharacterBehaviour)town.Scene.gameplay.Find(made)!;
        town.Drag(person).ToAFreeSpot().Drag("pirate").Onto(person).Drag("hat-cat").Onto(person).Drag("star-mask").Onto(person)
            .Drag("queen-puppet").Onto(person.Hands.First());
        // The names are sorted, so their order does not depend on how the things hang on her. The
        // pirate costume is put on too but is not among the names Borrowed looks for.
        Assert.Equal("hat-cat queen-puppet star-mask", Borrowed(person));
        return InChamber(town.Drag(person).Onto("machine/stand").Wait(5));
    }

    /// <summary>What somebody wears and holds of the theatre's own things.</summary>
    static string Borrowed(CharacterBehaviour person) => string.Join(' ', person.Node.GetAllBelow<IOSimple>()
        .Select(thing => thing.Name).Where(name => name is "hat-cat" or "star-mask" or "queen-puppet").Order());

    [Theory]
    [InlineData(1, "queen-puppet")]
    [InlineData(2, "hat-cat queen-puppet star-mask")]
    public void Whoever_begins_anew_keeps_what_she_holds_and_the_theatres_own_hat_and_mask_lie_on_its_stage(int taps, string kept)
    {
        using var town = EnterInThingsOfTheTheatre();
        for (int i = 0; i < taps; i++) town.Click("anew").Wait(1);
        // Choosing a shirt settles the matter: after one press the hat and mask are given up,
        // after two she has them back and keeps them.
        Choose(town, "FemaleShirt", 2);
        Assert.Equal(kept, Borrowed(Dressed(town)!));
        town.Click("stageButton").Wait(5).Restart().OntoTheStage();
        foreach (string thing in (string[])["hat-cat", "star-mask", "queen-puppet"])
        {
            // A count of one finds a thing that was lost as well as one that was doubled, wherever
            // it is. The name is in the pair just to show up in a failure.
            Assert.Equal((thing, 1), (thing, town.HowMany(thing)));
            if (!kept.Contains(thing)) town.Expect(thing).OnTheFloor().IsWithinReach();
        }
    }

    [Fact]
    public void What_is_chosen_gives_way_to_the_next_choice_and_the_theatres_own_hat_and_costume_lie_on_its_stage()
    {
        using var town = EnterInThingsOfTheTheatre();
        string made = Dressed(town)!.PreferredGuid;
        Choose(town, "FemaleShirt", 3);
        Choose(town, "Caps", 1).Click("stageButton").Wait(5).Drag(town.Scene.gameplay.Find(made)!).To(400, 1120);
        town.Restart().OntoTheStage().Expect("hat-cat").OnTheFloor().IsWithinReach();
        town.Expect("pirate").OnTheFloor().IsWithinReach();
        // Counted while she wears the first chosen cap. After the second the number must be the
        // same, so the first has vanished instead of being left lying like the theatre's own hat.
        int hats = town.Things.OfType<HeadWear>().Count();
        town.Drag(town.Scene.gameplay.Find(made)!).Onto("machine/stand");
        Choose(InChamber(town.Wait(5)), "Caps", 2).Click("stageButton").Wait(5);
        Assert.Equal(hats, town.Things.OfType<HeadWear>().Count());
    }

    /// <summary>
    /// Fifteen moments for each of three endings make 45 cases. The number is the time in seconds
    /// between the last press or tap and the interruption.
    /// </summary>
    public static TheoryData<string, float, string> Interruptions
    {
        get
        {
            var all = new TheoryData<string, float, string>();
            foreach (string end in (string[])["back", "kill", "close"])
            {
                all.Add("somebody is tapped in the drawer", 0.2f, end);
                // Elsewhere 5.5 seconds are waited after the green button, and these moments lie
                // within that time.
                foreach (float moment in (float[])[0.5f, 1.9f, 3.2f, 3.6f, 4.5f]) all.Add("the green button is pressed", moment, end);
                foreach (float moment in (float[])[0.5f, 1.5f, 2.5f, 3.2f, 3.5f]) all.Add("the chamber is left", moment, end);
                foreach (float moment in (float[])[1, 3.3f, 3.6f]) all.Add("the machine is entered", moment, end);
                all.Add("she begins anew", 0.4f, end);
            }
            return all;
        }
    }

    [SideBySide]
    [MemberData(nameof(Interruptions))]
    public void Whatever_is_interrupted_everybody_is_there_once_and_no_look_is_lost(string what, float after, string end)
    {
        using var town = EnterChamber();
        Choose(town, "FemaleShirt", 4);
        string slot = Dressed(town)!.PreferredGuid;
        string? shirt = ShirtOf(Dressed(town)!);
        // If the picture had not dressed her, a lost look could not be told from a kept one.
        Assert.NotEqual(Naked, shirt);
        void Press(string button) => town.Hand.Press(town.Button(button).CentreInView).Lift();
        switch (what)
        {
            case "somebody is tapped in the drawer": TapInDrawer(town.OpenDrawer(), 0); break;
            case "the green button is pressed": Press("done"); break;
            case "the chamber is left": Press("stageButton"); break;
            case "the machine is entered":
                Press("stageButton");
                // The machine can be tapped only from the stage, so the way there is finished
                // first and the moment counts from the tap.
                town.WaitUntil(() => !Creator(town).IsCreatorMode, "the stage is there").Wait(2).Tap(town.Find<IObject>("machine"));
                break;
            case "she begins anew":
                Press("anew");
                // Back leaves her time to remember who she was.
                if (end != "back") shirt = Naked;
                break;
        }
        town.Wait(after);
        if (end == "back") town.Town.GameManager.OnBack();
        else if (end == "kill") town.KillAndRestart();
        else town.Restart();
        // However it ended, the three slots must be there once, the one with its expected shirt
        // and the other two still bare.
        AssertAllWear(town.Wait(1).Settle(), [.. Slots.Select(one => one == slot ? shirt : Naked)]);
    }

    [Fact]
    public void Somebody_let_go_anywhere_in_the_chamber_flies_to_her_place_and_the_drawer_opens_for_whoever_makes_room()
    {
        using var town = EnterChamber();
        var before = Dressed(town)!;
        string shirt = ShirtOf(Dressed(Choose(town, "FemaleShirt", 2))!)!, made = before.PreferredGuid;
        var carrying = town.Take(before.Name);
        town.Finger(1).Press(town.Drawer.toggleButton.CentreInView).Lift();
        carrying.Finger.MoveTo(new(500, 300), 20).Rest(1).Lift();
        Assert.NotEqual(made, Dressed(town)!.PreferredGuid);
        town.Wait(3);
        // Somebody in the chamber has the scale 1.4 and on the stage 1, so this shows that she has
        // arrived and is not stuck at another size.
        Assert.Equal(1.4f, Dressed(town)!.LocalScale.X, 0.001f);
        Assert.Equal(shirt, ShirtOf((CharacterBehaviour)town.InDrawer.Single(someone => someone.PreferredGuid == made)));
    }

    /// <summary>
    /// The number seeds the random choices, so a failing run can be repeated with the same choices.
    /// </summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void Three_wild_fingers_in_the_chamber_lose_nobody(int seed)
    {
        using var town = EnterChamber();
        // The buttons of the game manager lie outside the studio's scene. Switched off, they do
        // not answer the wild fingers.
        foreach (var button in town.Town.GameManager.Node.GetAllBelow<Button>(includeInactive: true)) button.interactable = false;
        var chance = new Random(seed);
        for (int step = 0; step < 4000; step++)
        {
            var buttons = town.Scene.Node.GetAllBelow<Button>();
            // In one step of three, or when there is no button, Fidget gets no target. The buttons
            // are collected anew in each step because they change with the place.
            var target = chance.Next(3) == 0 || buttons.Count == 0 ? (Vector2?)null : buttons[chance.Next(buttons.Count)].CentreInView;
            town.Fidget(chance, target);
        }
        town.CalmDown();
        // Inactive people are searched too, so a hidden double is found. None is allowed here, as
        // the drawer in the kitchen must show the three afterwards.
        Assert.All(Slots, slot => Assert.InRange(
            town.Stage.Root.GetAllBelow<CharacterBehaviour>(includeInactive: true).Count(someone => someone.PreferredGuid == slot), 0, 1));
        town.GoTo(Fixtures.Kitchen).Browse("created");
        Assert.Equal(Slots, town.InDrawer.Select(someone => someone.PreferredGuid).Intersect(Slots).Order());
    }

    [Fact]
    public void The_stage_is_a_room_whose_machine_lets_in_only_those_whom_the_child_has_made()
    {
        using var town = EnterChamber();
        string made = Dressed(town)!.PreferredGuid;
        CharacterBehaviour Made() => (CharacterBehaviour)town.Scene.gameplay.Find(made)!;
        town.Click("stageButton").WaitUntil(() => Assert.Equal(("stand", 1), (Made().Parent?.Name, Made().LocalScale.X)));

        town.Drag(Made()).ToAFreeSpot();
        // Dora was not made by the child, so the machine refuses her with a sound and she lands on
        // the floor.
        town.Drag("dora").Onto("machine/stand").Heard("wrong").Expect("dora").OnTheFloor();
        town.Drag(Made()).Onto("machine/stand");
        InChamber(town.Wait(5));
        Assert.Equal((made, 1.4f), (Dressed(town)!.PreferredGuid, Dressed(town)!.LocalScale.X));
        town.Expect("dora").OnTheFloor();

        // Whoever is left on the stage is there tomorrow, also if somebody else is dressed meanwhile.
        town.Click("stageButton").Wait(5).Drag(Made()).Onto("throne");
        var machine = town.Find<IObject>("machine");
        // The second tap comes 0.3 seconds after the first, while the way into the chamber is
        // still going on, and must not disturb it.
        InChamber(town.Tap(machine).Wait(0.3f).Tap(machine).Wait(4));
        Assert.NotEqual(made, Dressed(town)!.PreferredGuid);
        town.Restart().OntoTheStage();
        Assert.Equal(("throne", CharacterState.SIT), (Made().Parent?.Name, Made().State.Name));
    }

    [Fact]
    public void It_opens_from_the_street_and_from_the_silhouette_in_the_drawer_and_back_leads_there_again()
    {
        using var town = Town.Open(SceneNames.LevelSelectionScene);
        var house = town.Scene.Node.GetAllBelow<Wuvi.Shell.Boards.WorldSelectionItem>()
            .Find(house => house._islandName == IslandNames.CharacterCreator)!;
        town.Tap(house).Wait(1).Settle();
        Assert.Equal(Studio, town.SceneName);
        // Back depends on where the studio was entered from: here it is the street, and below,
        // after the silhouette, the kitchen.
        InChamber(town).GoBack().Settle();
        Assert.Equal(SceneNames.LevelSelectionScene, town.SceneName);

        town.GoTo(Fixtures.Kitchen).Browse("created");
        var silhouette = town.Drawer.content.GetCharactersLoadedInPalette().OfType<PalettePlaceHolder>().Single();
        town.Hand.Press(town.Scene.Camera.ToView(silhouette.Position.AsVector2() + Vector2.UnitY)).Lift();
        InChamber(town.Wait(1).Settle()).GoBack().Settle();
        Assert.Equal(Fixtures.Kitchen, town.SceneName);
    }
}
