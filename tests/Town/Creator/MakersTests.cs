/*
 * Plays with several makers in rooms built for the purpose, from the first choice to the next day.
 * The usual path is to open a category, click a choice, press green and compare whoever appears
 * with the model through LooksOf, which lists the visible sprites in sorted order. Model, Made and
 * Choices search the scene at each call, so they stay valid across a restart, whereas a person
 * kept in a variable does not. A new person blocks the spot until she is dragged away.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Creator;
using Wuvi.Kit.Liquids;

namespace Wuvi.Tests.Play.Creator;

/// <summary>The machines that put monsters, pirates and fairies together.</summary>
public class MakersTests
{
    public static TheoryData<string> Makers => ["monsters/monster-maker", "fairies/fairy-maker", "beach/pirate-maker"];

    /// <summary>
    /// Look brings the maker into view, so that its buttons can be clicked at once. The caller
    /// disposes of the town.
    /// </summary>
    static Playtime Open(string maker) => Fixtures.OpenRoom($$"""
        "fixed": [{ "id": "maker", "is": "{{maker}}", "at": [1000, 910] }]
        """).Look(1000);

    static InSceneCharacterCreator Machine(Playtime town) => town.Find<InSceneCharacterCreator>("maker");

    static CharacterBehaviour Model(Playtime town) => Machine(town).character.Value!;

    static CharacterBehaviour[] Made(Playtime town) => [.. town.Scene.gameplay.paletteObjects.OfType<CharacterBehaviour>()];

    /// <summary>
    /// Looks at the first hand alone, and gives null when it is empty or holds something that is no
    /// IOSimple.
    /// </summary>
    static IOSimple? Held(CharacterBehaviour someone) => someone.Hands.First().Child as IOSimple;

    /// <summary>All that is seen of somebody, with what is worn. What is held stays in the room when its owner goes.</summary>
    static string LooksOf(CharacterBehaviour someone) => string.Join(", ",
        someone.Rig.Node.GetAllBelow<SpriteRenderer>()
            .Where(image => image.sprite != null && (Held(someone) is not { } held || !image.Node.IsWithin(held.Node)))
            .Select(image => $"{image.Name} {image.sprite!.Name} {image.tint.ToHex()}").Order());

    static void Open(Playtime town, CreatorCategory category)
    {
        if (category.Node.IsWithin(Machine(town).subCategory)) town.Click("moreHandle").Wait(0.5f);
        town.Click(category).Wait(0.5f);
    }

    static List<Button> Choices(Playtime town) => Machine(town).itemContent.Node.GetAllBelow<Button>();

    [Fact]
    public void Whoever_begins_to_choose_has_all_choices_before_her_and_sees_whom_she_makes()
    {
        using var town = Town.Open("monsters/den").Look(4250);
        // The wait gives the camera time to arrive. From a view at 4250 it comes to rest at 46.7,
        // and from 4700 at 47, so the goal depends on where it sets out.
        town.Click("monster-maker/Horn").Wait(2.2f);
        Assert.Equal(46.7f, town.Scene.CameraPosition.X, 0.01f);
        town.Look(4700).Click("monster-maker/Face").Wait(2.2f);
        Assert.Equal(47, town.Scene.CameraPosition.X, 0.01f);
        town.Look(4250).Click("monster-maker/green").Wait(1.2f);
        Assert.Equal(46.7f, town.Scene.CameraPosition.X, 0.01f);
    }

    [Fact]
    public void The_room_stays_under_the_finger_of_who_chooses_when_nothing_covers_the_choices()
    {
        using var town = Town.Open("mermaids/lagoon");
        float x = town.Scene.CameraPosition.X;
        // The wait is as long as in the test above, so a camera that wanted to move would have
        // done so by now.
        town.Click(town.Find<InSceneCharacterCreator>("merfolk-maker").itemContent.Node.GetAllBelow<Button>()[2]).Wait(2.2f);
        Assert.Equal(x, town.Scene.CameraPosition.X, 0.01f);
    }

    [Theory]
    [MemberData(nameof(Makers))]
    public void Whoever_is_made_looks_like_the_model_and_is_found_in_the_room_and_in_the_drawer_tomorrow(string maker)
    {
        using var town = Open(maker);
        foreach (var category in Machine(town).Node.GetAllBelow<CreatorCategory>(includeInactive: true))
        {
            Open(town, category);
            // The last choice of each category is taken, and Choices is read after the category
            // has opened, so it belongs to the new page.
            town.Click(Choices(town)[^1]);
        }
        town.Click("green").Wait(4).Settle();
        var twin = Assert.Single(Made(town));
        string looks = LooksOf(twin), id = twin.PreferredGuid;
        Assert.Equal(LooksOf(Model(town)), looks);

        // She is dragged off the spot first, so tomorrow she has to be found where she was put and
        // not where she was made.
        town.Drag(twin).ToAFreeSpot().KillAndRestart().Settle();
        Assert.Equal((looks, looks), (LooksOf(Assert.Single(Made(town))), LooksOf(Model(town))));
        town.OpenDrawer().Scene.gameplay.Find(id)!.PlaceInsidePalette();
        town.Settle().Browse("created").Settle();
        Assert.Equal(looks, LooksOf((CharacterBehaviour)town.InDrawer.Single(someone => someone.PreferredGuid == id)));
    }

    [Theory]
    [InlineData("mermaids/merfolk-maker", "gift")]
    [InlineData("jungle/villager-maker", "villager-made")]
    public void While_somebody_is_in_the_way_of_the_next_one_both_she_and_the_button_say_no(string maker, string made)
    {
        using var town = Open(maker);
        town.Wait(2.5f).Click("green").Wait(4).Heard(made, times: 1);
        var twin = Assert.Single(Made(town));
        var button = Machine(town).green!;
        town.Hand.Press(button.Get<Button>()!.CentreInView).Lift();
        // Only 0.05 seconds pass, so that both are still shaking when their turn is read below.
        town.Wait(0.05f).Heard("wrong").Heard(made, times: 0);
        Assert.All([twin.Node, button], node => Assert.NotEqual(0, node.Shake.Turn));
        // Once the spot is free the same button works again, so the refusal has left nothing
        // locked.
        town.Drag(twin).ToAFreeSpot().Look(1000).Click("green").Wait(1).Heard(made, times: 1);
    }

    [Theory]
    [MemberData(nameof(Makers))]
    public void Buttons_pressed_fast_and_in_the_wrong_order_double_nobody_and_lock_nothing(string maker)
    {
        using var town = Open(maker);
        // LooksOf joins the parts with commas, so the number of commas is one less than the number
        // of visible parts. A part that was doubled or lost would change it.
        int parts = LooksOf(Model(town)).Count(letter => letter == ',');
        string[] buttons =
            ["green", "grow", "green", "reset", "moreHandle", "green", "grow", "reset", "reset", "green", "moreHandle", "green"];
        // The pauses are 0, 0.05 and 0.1 seconds, so the presses meet the machine at different
        // stages of its work.
        for (int round = 0; round < 3; round++)
            foreach (string button in buttons) town.Click(button).Wait(0.05f * round);
        // Green was pressed fifteen times, yet one person may come of it, because she blocks the
        // spot for the rest.
        var first = Assert.Single(Made(town.Wait(2).Settle()));
        Assert.Equal(parts, LooksOf(first).Count(letter => letter == ','));

        // The kill follows straight on the press, so the second person may or may not have been
        // saved. Both outcomes are allowed below, one or two people.
        town.Drag(first).ToAFreeSpot().Click("green").KillAndRestart().Settle().Look(1000);
        foreach (var someone in Made(town)) town.Drag(someone).ToAFreeSpot();
        int before = Made(town).Length;
        Assert.InRange(before, 1, 2);
        // The next press has to add exactly one, which shows that the cut has not left the machine
        // stuck.
        town.Look(1000).Click("green").Wait(1).Settle();
        Assert.Equal(before + 1, Made(town).Length);
    }

    [Theory]
    [MemberData(nameof(Makers))]
    public void Whoever_is_made_goes_home_to_breakfast_and_is_found_there_tomorrow(string maker)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "id": "maker", "is": "{{maker}}", "at": [1000, 910] }, { "is": "apartment/chair", "at": [2000, 1000] },
                      { "is": "bedroom/bed", "at": [2700, 1000] }],
            "things": [{ "is": "food/apple", "at": [1750, 1100] }, { "is": "garden/lemonade", "at": [1850, 1110] },
              { "is": "clothes/hat-party", "at": [2200, 1110] }, { "is": "clothes/red-jumper", "at": [2350, 1120] }]
            """);
        town.Look(1000).Click("green").Wait(3).Settle();
        // Searched at each call, because the restart below replaces her; it also fails as soon as
        // there are two of her.
        CharacterBehaviour Twin() => Assert.Single(Made(town));
        void AssertIsIn(string seat) => Assert.True(Twin().Node.IsWithin(town.Find<IEntity>(seat).Node), seat);
        town.Drag(Twin()).Onto("chair").Settle();
        AssertIsIn("chair");
        town.Drag("apple").HoldOver(Twin().Node.GetBelow<CharacterMouth>()!, 3).LetGo().Wait(2).Expect("apple").IsGone();
        // Checked before she drinks, so that an empty glass afterwards is her doing.
        Assert.True(town.Find<IOGlass>("lemonade").isFilled);
        town.Drag("lemonade").HoldOver(Twin().Node.GetBelow<CharacterMouth>()!, 2).LetGo();
        Assert.False(town.Find<IOGlass>("lemonade").isFilled);
        town.Drag("hat-party").Onto(Twin()).Drag("red-jumper").Onto(Twin()).Wait(1).Settle();
        string looks = LooksOf(Twin());
        // The hat and jumper must be part of the noted looks, or the comparison at the end would
        // pass without them.
        Assert.Contains("hat-party", looks);
        Assert.Contains("top-jumper", looks);
        town.Drag(Twin()).Onto("bed").Settle().KillAndRestart().Settle();
        AssertIsIn("bed");
        // The looks were noted after she had been put on the chair, so she goes back there before
        // they are compared.
        town.Drag(Twin()).Onto("chair").Wait(2).Settle();
        Assert.Equal(looks, LooksOf(Twin()));
    }

    [Fact]
    public void Tomorrow_the_page_shows_its_parts_in_the_colour_that_the_model_was_given()
    {
        using var town = Open("monsters/monster-maker");
        string Shown() => string.Join(" ", Machine(town).itemContent.Node.GetAllBelow<SpriteRenderer>()
            .Where(image => image.sprite?.TintedAs == "skin").Select(image => image.tint.ToHex()).Distinct());
        string first = Shown();
        town.Click("color2").Wait(0.5f);
        string chosen = Shown();
        // If the click changed no colour, the comparison after the restart would prove nothing.
        Assert.NotEqual(first, chosen);
        town.Restart();
        Assert.Equal(chosen, Shown());
    }

    [Fact]
    public void A_tap_beside_the_panel_opens_nothing_that_lies_in_the_shut_drawer()
    {
        using var town = Open("monsters/monster-maker");
        var hidden = Machine(town).subCategory.GetAllBelow<CreatorCategory>(includeInactive: true)
            .Select(category => category.Node.Position.AsVector2()).ToList();
        var page = Choices(town);
        for (int round = 0; round < 2; round++)
        {
            // Of the places in the shut drawer, those in the leftmost column are pressed, all that
            // share the smallest X. No press may change the page.
            foreach (var place in hidden.Where(place => place.X == hidden.Min(other => other.X)))
                town.Hand.Press(town.Scene.Camera.ToView(place)).Lift().Wait(0.3f);
            Assert.Equal(page, Choices(town));
            // The drawer is opened and shut once, so the second round tests one that has been
            // used.
            town.Click("moreHandle").Wait(0.5f).Click("moreHandle").Wait(0.5f);
        }
    }

    [Fact]
    public void Every_pirate_gets_a_sword_of_her_own_and_the_model_keeps_its()
    {
        using var town = Open("beach/pirate-maker");
        Assert.Null(Held(Model(town)));
        // The second sword is chosen 0.1 seconds after the first and green follows at once, so a
        // slow change of swords would leave the wrong one in a hand.
        town.Click("Sword").Wait(0.5f).Click(Choices(town)[2]).Wait(0.1f).Click(Choices(town)[3]).Click("green").Wait(3).Settle();
        var first = Assert.Single(Made(town));
        Assert.Equal(("beach/sword-balloon", "beach/sword-balloon"), (Held(first)!.PrefabGuid, Held(Model(town))!.PrefabGuid));

        // She gives hers away, and the next one has another.
        town.Drag(first).ToAFreeSpot().Drag(Held(first)!).ToAFreeSpot()
            .Look(1000).Click(Choices(town)[1]).Click("green").Wait(3).Settle();
        town.KillAndRestart().Settle();
        // The model has changed to another sword, so the one balloon left is the one that was
        // given away. A second would mean that a sword had been copied or left behind.
        Assert.Single(town.Scene.Node.GetAllBelow<IOSimple>(), thing => thing.Name == "sword-balloon");
        // The first pirate has an empty hand, written as an empty string, which sorts before the
        // second one's wooden sword.
        Assert.Equal(["", "beach/sword-wood"], Made(town).Select(someone => Held(someone)?.PrefabGuid ?? "").Order());
        Assert.Equal("beach/sword-wood", Held(Model(town))!.PrefabGuid);
        town.Look(1000).Click("Sword").Wait(0.5f).Click(Choices(town)[0]);
        Assert.Null(Held(Model(town)));
    }
}
