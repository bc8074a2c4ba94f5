/*
 * Plays rooms with simulated fingers and checks the drawer that people are kept in: who is listed,
 * how pages and faces choose among them, and that coming, going and restarting neither lose nor
 * double anybody. Tests with a made-up cast get its files from Crowd or Worlds. Chained calls act
 * on one town from left to right, so each depends on where the one before left drawer, camera and
 * people. Page and Shown turn the drawer into short strings to compare, and LeafThrough collects
 * page after page. Where saving matters, the Story before a restart is compared with the one after
 * it.
 */
using Wuvi.Characters;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Kit.Sewing;
using Wuvi.Palette;
using Wuvi.Shell.Travel;
using Wuvi.Tests.Content;
using Wuvi.Tests.Play.Characters;

namespace Wuvi.Tests.Play.Palette;

public class DrawerTests
{
    const string PalettePath = "palette/palette.json";

    /// <summary>
    /// The palette as it is shipped, so that a test can change one spot in it and hand the result
    /// back under PalettePath.
    /// </summary>
    static string PaletteText => Playtime.SharedContent.Files.Find(AssetKind.Template, "palette/palette")!.ReadText();

    /// <summary>
    /// The people are names with spaces between them, such as "mia ana sam", and they stand in the
    /// room from the start. The test's own files come last in the list, after those of
    /// LaterWorlds.Hidden.
    /// </summary>
    static Playtime OpenFlat(string people = "mia", params (string, string)[] files) =>
        Town.Open(Fixtures.Room, PeopleTests.Flat(people, "", [.. LaterWorlds.Hidden, .. files]));

    /// <summary>Files that put these worlds in place of the town's own.</summary>
    static (string, string)[] Worlds(params string[] lists) =>
    [
        .. Playtime.SharedContent.Files.InEveryPackage(AssetKind.Template, "people").Select(list => (list.Path, "{}")),
        .. lists.Select((list, i) => ($"world{i}/people.json", $$"""{ "CharacterPaletteData": { {{list}} } }""")),
    ];

    /// <summary>People called p0, p1 and so on, who are boys and girls in turn.</summary>
    static (string, string)[] Crowd(int count)
    {
        // Quotes and joins the GUIDs of those whose number suits: for a count of 3 the even ones
        // give "test/p0","test/p2".
        string Listed(Func<int, bool> suits) => string.Join(',', Enumerable.Range(0, count).Where(suits).Select(i => $"\"test/p{i}\""));
        // Even numbers are like finn and odd ones like ida. Everybody stands in the adult list and
        // again in a teen list, so the face "all" has to show each of them once although two lists
        // name them.
        return
        [
            .. Enumerable.Range(0, count).Select(i => ($"test/p{i}.json", $$"""{ "like": "people/{{(i % 2 == 0 ? "finn" : "ida")}}" }""")),
            .. Worlds($"""
                "adultGUIDs": [{Listed(_ => true)}],
                "teenMaleGUIDs": [{Listed(i => i % 2 == 0)}], "teenFemaleGUIDs": [{Listed(i => i % 2 == 1)}]
                """),
        ];
    }

    /// <summary>
    /// Names only those on the page that is open, from first to last. An empty drawer gives an
    /// empty string.
    /// </summary>
    static string Page(Playtime town) => string.Join(' ', town.InDrawer.Select(someone => someone.Name));

    /// <summary>
    /// The arrows are among these buttons only while there is a page on their side, so this string
    /// also tells whether the first or the last page is open.
    /// </summary>
    static string Shown(Playtime town) => string.Join(' ', town.Drawer.drawer.GetAllBelow<Button>().Select(button => button.Name));

    /// <summary>
    /// A room that opens in create mode has to leave it first, because the drawer is not live
    /// there.
    /// </summary>
    static Playtime InPlay(Playtime town) => town.Scene.IsCreateMode ? town.Click("creatorSwitch").Settle() : town.OntoTheStage();

    /// <summary>
    /// Keeps a name as often as it is met, so that a caller who compares the list also notices
    /// somebody who is shown twice.
    /// </summary>
    static List<string> LeafThrough(Playtime town)
    {
        // Going by way of "boys" makes "all" a fresh choice, even if it was the chosen face
        // before.
        List<string> met = [.. town.Browse("boys").Browse("all").InDrawer.Select(someone => someone.Name)];
        while (Shown(town).Contains("rightScroll")) met.AddRange(town.Browse("rightScroll").InDrawer.Select(someone => someone.Name));
        return met;
    }

    /// <summary>
    /// Looks both ways: whoever a package brings must be in some world's list, and each line of the
    /// package's own list must name somebody.
    /// </summary>
    [SideBySide]
    [MemberData(nameof(EveryTemplate.Packages), MemberType = typeof(EveryTemplate))]
    public void Every_person_and_animal_is_in_a_list_and_every_line_of_a_list_names_one(string package)
    {
        var content = Playtime.SharedContent;
        var templates = content.Files.All(AssetKind.Template).ToList();
        var bases = Fixtures.Bases;
        // An unknown GUID gives null and so counts as nobody, just like a placeholder or a
        // mannequin.
        bool IsSomebody(string guid) => content.FindTemplate(guid)?.Get<PaletteObject>() is not (null or PalettePlaceHolder or IOMannequin);
        var worlds = CharacterPaletteData.OfAllWorlds(content);
        // The lists of all worlds are taken together, so a person of one package may be listed in
        // the people.json of another.
        var listed = worlds.SelectMany(world => world.GuidsOf(TabType.All)).ToList();
        // What a creator begins with is nobody yet.
        var missing = templates.Where(asset => asset.Package == package && package != "creators").Select(asset => asset.Guid)
            .Except(listed).Where(guid => !bases.Contains(guid) && IsSomebody(guid)).ToList();
        Assert.True(missing.Count == 0, $"add to a world's people.json, such as the apartment's: {string.Join(", ", missing)}");
        // A package without a people.json is done here, since the checks below are about its own
        // list.
        if (content.FindTemplate($"{package}/{CharacterPaletteData.FileName}")?.Get<CharacterPaletteData>() is not { } own) return;
        Assert.True(own.island != Wuvi.Shell.Travel.IslandNames.None, $"{package}/people.json: \"island\" is missing");
        Assert.All(own.GuidsOf(TabType.All),
            guid => Assert.True(IsSomebody(guid), $"{package}/people.json: \"{guid}\" is not the whole GUID of anybody"));
    }

    [SideBySide]
    [MemberData(nameof(EveryScene.Rooms), MemberType = typeof(EveryScene))]
    public void In_every_room_somebody_is_pulled_out_stays_there_and_is_put_back(string scene)
    {
        using var town = Town.Open(scene);
        InPlay(town);
        // Opening the drawer moves the camera, so its height has to be read before that.
        float eye = town.Scene.CameraPosition.Y;
        int things = town.Things.Count;
        string name = town.OpenDrawer().InDrawer[0].Name;
        // Those who wait in the drawer do not count as things of the room.
        Assert.Equal(things, town.Things.Count);
        var front = town.Drawer.drawer.Get<SpriteRenderer>()!.Bounds;
        // The front has to cover all that comes into view as the camera goes down. If it went from
        // 0 to -3, the front would have to reach from -8.76 or lower up to -5.76 or higher.
        Assert.True(front.Top >= eye - 5.76f && front.Bottom <= town.Scene.CameraPosition.Y - 5.76f, "something beyond the room shows");

        town.Take(name).Finger.MoveTo(new(1024, 500), 20).Rest(0.5f).Lift().Settle();
        // Whoever comes out must have the size that people have in this room, whatever size the
        // drawer showed.
        Assert.Equal(new(town.Scene.CharScale), town.Find<IObject>(name).LocalScale);
        // The story is taken only once the room is calm, or else a movement still going on would
        // look like a difference after the restart.
        var story = town.CalmDown().Story();
        InPlay(town.Restart()).AssertStoryIs(story);
        Assert.Contains(name, Page(town.PutBack(name)));
        Assert.Equal(things, InPlay(town.Restart()).Things.Count);
    }

    [Fact]
    public void It_is_empty_while_shut_fills_one_by_one_and_takes_people_back_only_while_open()
    {
        using var town = OpenFlat("mia", Crowd(18));
        // Counts inactive nodes too, so people who were made in advance and hidden would be
        // noticed. The one that is expected is mia.
        int nodes = town.Scene.Node.GetAllBelow<CharacterBehaviour>(includeInactive: true).Count;
        town.Hand.Press(town.Drawer.toggleButton.CentreInView).Lift().Tick(9);
        // Nine ticks after the press only two people are there, which shows that the page is
        // filled bit by bit and not in a single tick.
        Assert.Equal((1, 2), (nodes, town.InDrawer.Count));
        // A page takes seven. Of the 18 people nine are boys, so p14 and p16 are left for the
        // second page.
        town.WaitUntil(() => Assert.Equal("p0 p2 p4 p6 p8 p10 p12", Page(town)));
        Assert.Equal("rightScroll all boys girls", Shown(town));

        town.Take("p2").ToAFreeSpot().Expect("p2").OnTheFloor();
        // Whoever is put back goes where the finger lets go: p2 now stands between p10 and p12 and
        // not in the old place after p0.
        Assert.Equal("p0 p4 p6 p8 p10 p2 p12", Page(town.PutBack("p2", x: 1500)));
        // A pull of 300 is too short to turn the page, and it swings back. The pull of 600 below
        // turns it.
        town.Hand.Press(1500, 900).Slide(-300, -60, 30).Lift().Wait(2);
        Assert.Equal("p0 p4 p6 p8 p10 p2 p12", Page(town));
        town.Hand.Press(1500, 900).Slide(-600, -60, 30).Lift().Wait(2);
        Assert.Equal(("p14 p16", "leftScroll all boys girls"), (Page(town), Shown(town)));
        // With these two gone the second page is empty, so the drawer has to go back to the first.
        // The seven boys left fill just one page, and both arrows disappear.
        town.Take("p14").ToAFreeSpot().Take("p16").ToAFreeSpot().Wait(1);
        Assert.Equal(("p0 p4 p6 p8 p10 p2 p12", "all boys girls"), (Page(town), Shown(town)));

        // A tap into the room shuts the drawer. The wait goes on until it is hidden and the camera
        // is back at 0.
        town.Hand.Press(1300, 100).Lift()
            .WaitUntil(() => Assert.Equal((State.Hidden, 0f), (town.Drawer.IsShowing, town.Scene.CameraPosition.Y)));
        Assert.Empty(town.Drawer.Node.GetAllBelow<CharacterBehaviour>(includeInactive: true));
        // So low in the view an open drawer could take p14 in, but a shut one must leave p14 on
        // the floor.
        town.Drag("p14").To(1400, 1300).Expect("p14").OnTheFloor();

        // After coming back the drawer opens with p2 alone, who was put back by hand. When p2 is
        // taken out, nobody is left under that face, and the bar changes to "all", which leaves
        // out the three who are in the room.
        Assert.Equal("p2", Page(town.LeaveAndReturn().OpenDrawer()));
        town.Take("p2").ToAFreeSpot().Wait(1);
        Assert.Equal(("all", "p0 p1 p3 p4 p5 p6 p7"), (town.Drawer.bar.Chosen!.Name, Page(town)));
    }

    [Theory]
    [InlineData("skeletons", "knox ossi rippa")]
    [InlineData("stick", "krakel kritzel zettel")]
    public void Whoever_is_made_of_bones_or_lines_has_a_face_in_the_bar_and_eats_and_dresses_up_like_everybody(string face, string people)
    {
        // Each name goes with the costume at the same place: knox with dino, ossi with tiger,
        // rippa with astronaut.
        string[] names = people.Split(' '), costumes = ["dino", "tiger", "astronaut"];
        string things = PeopleTests.Lying([.. costumes.Select(costume => "clothes/" + costume), "food/apple"]);
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat(more: things));
        // Pulls the bar to the left, so that faces further along come into view.
        town.OpenDrawer().Hand.Press(1500, 1076).Slide(-1000, 0).Lift().Wait(1);
        // The page is sorted first, so the names in the test data must be in alphabetical order.
        // Their order in the drawer does not matter here.
        Assert.Equal(names, Page(town.Browse(face)).Split(' ').Order());
        foreach (var (name, costume) in names.Zip(costumes))
        {
            town.Take(name).ToAFreeSpot().ShutDrawer().Drag(costume).Onto(name).Drag("apple").Onto(name + "/Mouth_Script");
            Assert.True(town.Find<IOSimple>("apple").IsAway);
            var hand = town.Find<CharacterBehaviour>(name).Rig["RGlove"];
            // Under a costume the hand must show the glove of that costume and hide its own skin,
            // also when the skin is bones or a line.
            Assert.Equal(($"clothes/suit-{costume}#RGlove", false), (hand.Cloth.sprite?.Name, hand.Skin.Node.Visible));
            // There is only one apple for all three, so the wait must be long enough for the eaten
            // one to be back for the next round.
            town.Wait(9).PutBack(name);
        }
    }

    /// <summary>
    /// The part is the share of her height that is above the drawer's edge when the finger lifts:
    /// 0.8 of her stays in the room, 0.3 goes back.
    /// </summary>
    [Theory]
    [InlineData(true, 0.8f, true), InlineData(false, 0.8f, true), InlineData(true, 0.3f, false)]
    public void Whoever_is_let_go_too_early_stays_in_the_room_if_most_of_her_is_there(bool mouse, float part, bool stays)
    {
        using var town = OpenFlat("mia", Crowd(3));
        var carrying = town.UseMouse(mouse).Take("p1");
        var p1 = town.Find<CharacterBehaviour>("p1");
        carrying.Finger.Rest(1);
        // How far she must rise until that share is above the edge. If she reached from 0 to 2 and
        // the edge were at 1, a part of 0.8 would give 1 - (2 - 1.6) = 0.6, and 1.6 of her 2 would
        // then be above it. The view counts downwards, hence the minus below.
        float up = town.Drawer.Top - (p1.Top - part * (p1.Top - p1.Bottom));
        carrying.Finger.Slide(0, -up * Units.PerWorldUnit, 20).Rest(0.3f).Lift().Settle();
        Assert.Equal(!stays, town.InDrawer.Contains(p1));
        if (stays) town.Expect("p1").OnTheFloor().IsWithinReach();
    }

    /// <summary>
    /// Here the finger decides and not how much of her is over the edge: half a unit below it she
    /// is put away, 0.3 above it she stays.
    /// </summary>
    [Theory]
    [InlineData(-0.5f, true), InlineData(0.3f, false)]
    public void Whoever_comes_from_the_room_is_put_away_as_soon_as_the_finger_is_in_the_drawer(float aboveEdge, bool isAway)
    {
        using var town = OpenFlat("mia", Crowd(3));
        var mia = town.OpenDrawer().Find<CharacterBehaviour>("mia");
        // The place is worked out only after the drawer has opened, because the camera and the
        // edge have moved by then.
        var place = town.Scene.Camera.ToView(new(mia.Position.X, town.Drawer.Top + aboveEdge));
        town.Drag("mia").Finger.MoveTo(place, 20).Rest(0.5f).Lift().Settle();
        Assert.Equal(isAway, town.InDrawer.Contains(mia));
    }

    [Fact]
    public void What_somebody_wears_and_holds_goes_along_is_out_of_reach_there_and_survives_a_power_cut()
    {
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat(more: PeopleTests.Lying("clothes/hat-crown", "clothes/hat-cap")));
        town.Drag("hat-crown").Onto("mia").Drag("teddy").Onto("mia/RHand_Script").PutBack("mia").Wait(1);
        var mia = town.InDrawer.Single(someone => someone.Name == "mia");
        // The crown and the teddy have left the room together with mia. Only what she did not have
        // on her is still there.
        Assert.Equal(["ball", "chair", "cup", "hat-cap"], town.Things.Select(thing => thing.Name).Order());

        var crown = mia.Node.GetBelow<HeadWear>()!;
        // At the middle of the crown the drawer has to be the first to hear a finger. Otherwise
        // the hat could be pulled off her head in there.
        Assert.Same(town.Drawer, town.Scene.iInputSystem!.OverlappingListeners(crown.MainCollider.Bounds.Centre).First());
        // People in the drawer take nothing: neither a hat for the head nor a cup for the free
        // hand, and both must end up on the floor.
        town.Drag("hat-cap").Onto(mia).Expect("hat-cap").OnTheFloor();
        town.Drag("cup").Onto(mia.Node.FindDeepChild("LHand_Script")!.Get<IEntity>()!).Expect("cup").OnTheFloor();

        // The second before the kill leaves time for saving. What is checked below has to come
        // from what was stored by then.
        town.Wait(1).KillAndRestart();
        Assert.DoesNotContain(town.Things, thing => thing.Name is "mia" or "teddy" or "hat-crown");
        town.Take("mia").ToAFreeSpot().Expect("teddy").In("mia/RHand_Script");
        town.Drag("hat-crown").ToAFreeSpot().Expect("hat-crown").OnTheFloor();

        // Put away by this direct call and not by a finger, mia goes alone, and the teddy in her
        // hand must land on the floor.
        town.Find<PaletteObject>("mia").PlaceInsidePalette();
        town.Settle().Expect("teddy").OnTheFloor();
        Assert.Contains("mia", Page(town));
    }

    [Fact]
    public void A_rider_gets_a_place_beside_her_horse_and_nothing_small_hides_behind_the_handle()
    {
        using var town = OpenFlat();
        town.Browse("animals").Take("horse").To(1300, 1130).ShutDrawer().Drag("mia").Onto("horse/seat").Expect("mia").In("horse/seat");
        // Once the horse is put back, its rider can be taken out by herself, so she has a place of
        // her own. When the horse comes out after her, she must not be on its back again.
        town.PutBack("horse").Take("mia").To(600, 1100).Take("horse").To(1300, 1130).ShutDrawer().Expect("mia").OnTheFloor();
        town.Drag("cup").To(4030, 1120).Expect("cup").IsWithinReach();
    }

    /// <summary>
    /// A hammer or a nozzle stays in the room while mia goes into the drawer. The pen does not let
    /// her go, so she stays out with it.
    /// </summary>
    [Theory]
    [InlineData("museum/hammer", "hammer", true)]
    [InlineData("airport/fuel-post", "fuel-post/nozzle", true)]
    [InlineData("machines/pen-desk", "pen-desk/pen", false)]
    public void Whoever_holds_a_part_of_the_room_leaves_it_there_and_only_a_cord_keeps_her_from_the_drawer(
        string from, string part, bool goes)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "{{from}}", "at": [700, 900] }], "people": [{ "is": "people/mia", "at": [1000, 1110] }]
            """);
        var thing = town.Find<IObject>(part);
        town.Drag(thing).Onto("mia/RHand_Script");
        // Without the part in her hand the rest would prove nothing, so this is made sure of
        // first.
        Assert.Equal("RHand_Script", thing.Parent?.Name);
        town.PutBack("mia").Wait(1);
        Assert.Equal(goes, Page(town).Contains("mia"));
        if (goes) town.ShutDrawer().Expect(part).IsWithinReach();
    }

    /// <summary>In the town's own lists.</summary>
    [Theory]
    [InlineData("cute", "lulette ombo nubi")]
    [InlineData("food", "rubina anselmo krosti")]
    public void Whoever_a_face_on_the_bar_stands_for_comes_out_and_dresses_sits_eats_and_dances_like_everybody(string face, string names)
    {
        string[] suits = ["tiger", "dino", "wizard"];
        using var town = Town.Open(Fixtures.Room,
            PeopleTests.Flat("mia", PeopleTests.Lying(["food/apple", "clothes/hat-crown", .. suits.Select(suit => "clothes/" + suit)])));
        // She stands before the suits.
        town.PutBack("mia").OpenDrawer().Hand.Press(1500, 1076).Slide(-1400, 0).Lift().Wait(1);
        // Here the order counts as well, unlike in the test with bones and lines.
        Assert.Equal(names, Page(town.Browse(face)));
        foreach (var (name, suit) in names.Split(' ').Zip(suits))
        {
            // The crown goes on before the suit, so the check below also shows that a suit does
            // not push a hat off.
            town.Take(name).ToAFreeSpot().ShutDrawer().Drag("hat-crown").Onto(name).Drag(suit).Onto(name).Drag(name).Onto("chair");
            town.Expect("hat-crown").In(name);
            town.Expect(name).In("chair");
            town.Drag("apple").Onto(name + "/Mouth_Script");
            var person = town.Find<CharacterBehaviour>(name);
            Assert.Equal(($"clothes/suit-{suit}#shirt", true),
                (person.Rig["shirt"].Cloth.sprite?.Name, town.Find<IOSimple>("apple").IsAway));
            town.Wait(8).Drag(name).ToAFreeSpot().Tap(name).Click("dance").Click("dance-act_2");
            Assert.Equal("dance-act_2", person.animator.CurrentClip);
            // One crown, one chair and one apple serve all three, so each has to give them back
            // before the next comes out.
            town.Drag("hat-crown").ToAFreeSpot().PutBack(name);
        }
    }

    [Fact]
    public void A_baby_on_an_arm_goes_into_the_drawer_beside_its_mother_and_is_there_once()
    {
        using var town = OpenFlat("ana");
        town.Browse("babies").Take("momo").ToAFreeSpot().ShutDrawer().Drag("momo").Onto("ana/LHand_Script");
        town.Expect("momo").In("ana/LHand_Script");
        // The page also shows others, so only these two are picked out. Mother and baby each have
        // a place of their own there.
        Assert.Equal(["ana", "momo"], Page(town.PutBack("ana")).Split(' ').Where(name => name is "ana" or "momo").Order());
        town.Wait(1).KillAndRestart().Take("ana").ToAFreeSpot();
        // If the baby were still tied to the arm as well, it would come out with ana, and there
        // would be two people in the room.
        Assert.Equal("ana", Assert.Single(town.Things.OfType<PaletteObject>()).Name);
    }

    [Fact]
    public void A_hundred_people_are_each_met_once_and_a_page_that_overflows_loses_nobody()
    {
        using var town = OpenFlat("mia", Crowd(100));
        // Comparing the whole list in order finds anybody who is missing, doubled or misplaced.
        Assert.Equal(Enumerable.Range(0, 100).Select(i => $"p{i}"), LeafThrough(town));
        // Pages that were left must be cleared away. Fourteen pages of seven take 98, so the last
        // holds p98 and p99, and with mia that makes three.
        Assert.Equal(3, town.Scene.Node.GetAllBelow<CharacterBehaviour>(includeInactive: true).Count);

        town.Browse("girls");
        string[] girls = ["p1", "p3", "p5", "p7"];
        foreach (var (i, girl) in girls.Index()) town.Take(girl).ToAFreeSpot();
        town.Browse("boys");
        foreach (string girl in girls) town.PutBack(girl);
        // Seven boys and four girls would be eleven on one page. It keeps nine, and p10 and p12
        // move on to the start of the next page.
        Assert.Equal("p0 p2 p4 p6 p1 p3 p5 p7 p8".Split(' ').Order(), Page(town).Split(' ').Order());
        Assert.StartsWith("p10 p12 p14", Page(town.Browse("rightScroll")));

        // An open drawer that nobody touches must not use any new memory. The wait lets everything
        // that is still moving come to an end before the counting starts.
        town.Wait(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        town.Tick(300);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_machine_with_little_memory_shows_four_people_at_a_time()
    {
        using var town = OpenFlat("mia", Crowd(9));
        // The memory is set before the restart, and then a page takes four instead of seven: nine
        // people make pages of 4, 4 and 1.
        town.Surroundings = new() { Memory = 2000 };
        Assert.Equal("p0 p1 p2 p3", Page(town.Restart().Browse("all")));
        Assert.Equal(("p4 p5 p6 p7", "p8"), (Page(town.Browse("rightScroll")), Page(town.Browse("rightScroll"))));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Wild_fingers_that_flick_pages_press_faces_and_pull_people_lose_double_and_strand_nobody(int seed)
    {
        using var town = OpenFlat("mia", Crowd(40));
        // The seed makes the same course come again, so that a failure can be repeated.
        var chance = new Random(seed);
        // Otherwise a chance press on this button could leave the room in the middle of the test.
        town.Town.GameManager.backButton.interactable = false;
        int takenOut = 0, putBack = 0;
        // Chance decides how soon enough people have come and gone, and any change to the room changes its course.
        for (int step = 0; step < 5000 || (Math.Min(takenOut, putBack) <= 5 && step < 10000); step++)
        {
            // The list of people changes as they come and go, so its count is kept as a number
            // before the finger acts.
            int id = chance.Next(3), before = town.Scene.gameplay.paletteObjects.Count;
            var buttons = town.Drawer.Node.GetAllBelow<Button>();
            var people = town.Scene.gameplay.paletteObjects;
            // While there are several buttons and somebody is in the room, about 5 of 100 places
            // are on a button, 35 on a person and 60 anywhere. A 0 that does not take the button
            // falls through to the people, or to anywhere if nobody is there.
            var place = chance.Next(10) switch
            {
                0 when buttons[chance.Next(buttons.Count)] is var button
                    && (buttons.Count == 1 || chance.Next(2) == 0) => button.CentreInView,
                < 4 when people.Count > 0 => town.Scene.Camera.ToView(people[chance.Next(people.Count)].MainCollider.Bounds.Centre),
                _ => new Vector2(chance.Next(2048), chance.Next(300, 1100)),
            };
            // A finger that is up can only press. One that is down moves or lifts with equal
            // chance, so up to three are down at once.
            if (!town.Stage.Pointers.Down.Any(pointer => pointer.Id == id)) town.Finger(id).Press(place);
            else if (chance.Next(2) == 0) town.Finger(id).MoveTo(place, chance.Next(1, 20));
            else town.Finger(id).Lift();

            (takenOut, putBack) = (takenOut + Math.Max(0, people.Count - before), putBack + Math.Max(0, before - people.Count));
            var made = town.Scene.Node.GetAllBelow<CharacterBehaviour>(includeInactive: true);
            // Holds after each step, not just at the end: nobody exists twice, and each person is
            // either in the drawer or in the room's list, never in both or neither.
            Assert.Equal(made.Count, made.DistinctBy(person => person.Name).Count());
            Assert.All(made, person => Assert.NotEqual(person.inPalette, people.Contains(person)));
        }
        // A run in which hardly anybody came or went would pass without having tested much.
        Assert.True(takenOut > 5 && putBack > 5, $"{takenOut} came out and {putBack} went back");
        // Fingers may still be down when the loop ends, and those they hold have to come to rest
        // before anything is checked.
        town.Stage.Pointers.CancelAll();
        town.Wait(2).Settle();
        foreach (var someone in town.Scene.gameplay.paletteObjects)
        {
            // The sign is ignored, since somebody who faces the other way has a mirrored scale.
            Assert.Equal(Vector2.One, Vector2.Abs(someone.Node.Scale));
            if (someone.Parent == null) town.Expect(someone.Name).OnTheFloor();
        }
        // Those on the pages and those in the room must together be p0 to p39, each once. As mia
        // may have ended up in either, she is left out.
        var everybody = LeafThrough(town.ShutDrawer().Browse("girls"))
            .Concat(town.Scene.gameplay.paletteObjects.Select(someone => someone.Name));
        Assert.Equal(Enumerable.Range(0, 40).Select(i => $"p{i}").Order(), everybody.Where(name => name != "mia").Order());
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void Ten_people_put_into_three_rooms_are_each_where_they_were_after_a_restart_and_only_there()
    {
        string[] rooms = [Fixtures.Kitchen, Fixtures.LivingRoom, Fixtures.Roof];
        using var town = Town.Open(rooms[0], Fixtures.Content(Crowd(10)));
        // Matches a p, one digit and a space, so "p3 " counts but a pear does not. With more than
        // ten people this would miss p10.
        List<Stories.Detail> Guests() => town.Story().FindAll(detail => detail.What is ['p', >= '0' and <= '9', ' ', ..]);

        town.Take("p9").ToAFreeSpot();
        // ToList makes the visits happen now and only once. Without it they would run when the
        // result is counted, and again after the restart.
        var left = rooms.Select((room, at) =>
        {
            town.GoTo(room);
            // The rooms get p0 to p2, p3 to p5 and p6 to p9. The remainder by 4 keeps the people
            // of one room apart: p6 to p9 stand at 500, 750, 0 and 250 from the first place.
            for (int i = at * 3; i < (at == 2 ? 10 : at * 3 + 3); i++) town.Take($"p{i}").To(town.LookingAt - 400 + i % 4 * 250, 1140);
            // In the first room p9 is left out, because taking p9 in the third room moves p9 away
            // from there.
            return Guests().FindAll(detail => at == 2 || !detail.What.StartsWith("p9"));
        }).ToList();
        Assert.Equal([3, 3, 4], left.Select(guests => guests.Count));
        town.Restart();
        foreach (var (room, guests) in rooms.Zip(left))
        {
            town.GoTo(room);
            Assert.Equal(guests, Guests(), (was, now) => was.IsSameAs(now));
        }
    }

    [Fact]
    public void The_bin_of_an_own_room_sends_people_back_into_the_drawer_also_with_the_chair_they_sit_on()
    {
        using var town = Town.Open("own-room/room");
        Assert.False(town.Drawer.IsLive);
        town.Click("creatorSwitch").Settle().Take("finn").Onto("chair").Expect("finn").In("chair");
        town.Take("theo").ToAFreeSpot().Click("creatorSwitch").Settle();
        Assert.Equal((false, 0f), (town.Drawer.IsLive, town.Scene.CameraPosition.Y));

        var bin = town.Scene.Camera.ToView(town.Node("Camera/bin").Position.AsVector2());
        // The chair is thrown away with finn on it, theo by himself.
        foreach (var thing in (IObject[])[town.Scene.FindFixed("chair")!, town.Find<IObject>("theo")])
            town.Drag(thing).Finger.MoveTo(bin, 20).Rest(0.5f).Lift().Settle();
        Assert.Null(town.Scene.FindFixed("chair"));
        Assert.Empty(town.Scene.Node.GetAllBelow<CharacterBehaviour>(includeInactive: true));
        // Both can be taken out again, so the bin has not thrown finn away with the chair.
        town.Click("creatorSwitch").Settle().Take("finn").ToAFreeSpot().Take("theo").ToAFreeSpot().Expect("finn").OnTheFloor();
    }

    [Fact]
    public void The_current_world_comes_first_nobody_is_listed_twice_and_a_name_that_is_nobody_leaves_no_gap()
    {
        using var town = OpenFlat("mia", Worlds(
            """ "island": "Beach", "teenMaleGUIDs": ["people/finn", "people/gone", "people/theo"], "maleGUIDs": ["people/sam"] """,
            """ "island": "Farm", "worldIconAnimation": "palette/house", "teenMaleGUIDs": ["people/ren", "people/finn", "people/mia"] """));
        // Beach comes first with finn and theo, and "people/gone" is passed over. Of Farm only ren
        // is new, since finn was there already and mia is in the room.
        Assert.Equal(("finn theo ren", "worldBtn all men boys"), (Page(town.OpenDrawer()), Shown(town)));
        Assert.Equal("ren finn theo", Page(town.Browse("worldBtn")));
        // Now Farm leads with ren and finn. Of Beach sam and theo are left, and men come before
        // boys.
        Assert.Equal("ren finn sam theo", Page(town.Browse("all")));

        var database = town.Drawer.database;
        // This count includes "people/gone": the list is given as written, without looking whether
        // each name is somebody.
        Assert.Equal(4, database.GetCharacterGuidsFromIsland(IslandNames.Beach).Count());
        Assert.Equal((true, CharacterType.KID), (database.ToggleCharacterType(), database.currentType));
        database.SetCharacterType(CharacterType.PET);
        Assert.Equal((false, CharacterType.PET), (database.ToggleCharacterType(), database.currentType));
    }

    [Fact]
    public void With_more_faces_than_fit_the_bar_is_pulled_sideways()
    {
        // Fills each list the type has, also one that is added later, so that the bar is as full
        // as it can get. Only the food face has somebody else, by whom it is recognised.
        var lists = typeof(CharacterPaletteData).GetFields()
            .Where(list => list.FieldType == typeof(string[]) && list.Name != "foodFaceGUIDs");
        string withFinn = string.Concat(lists.Select(list => $"\"{list.Name}\": [\"people/finn\"], "));
        using var town = OpenFlat("mia", Worlds(withFinn + "\"foodFaceGUIDs\": [\"people/ida\"]"));
        town.OpenDrawer().Hand.Press(1500, 1076).Slide(-1000, 0).Lift().Wait(1);
        // Chosen is read before Browse changes it, and pulling the bar must not have chosen a
        // face.
        Assert.Equal(("boys", "ida"), (town.Drawer.bar.Chosen!.Name, Page(town.Browse("food"))));
    }

    [Fact]
    public void Once_there_is_a_creator_the_star_shows_a_silhouette_that_leads_there()
    {
        using var town = OpenFlat("mia",
            ("test/creator.scene.json",
                """{ "world": "CharacterCreator", "storey": 0, "width": 2048, "backdrop": "apartment/kitchen" }"""));
        string made = $"CharacterBehaviour/InSceneCreator/Apartment/{Guid.NewGuid()}";
        StorageManager.Write(made, "{}");
        // A file with this ending and half its text stands for a write that was broken off. It
        // must not turn up among the created people.
        StorageManager.Write(made + ".new", "{");
        var created = town.Restart().Drawer.database.GetTab(TabType.Created).characters;
        // The favourites come first and the newly made person after them.
        Assert.Equal([.. JsonNode.Parse(StorageManager.ReadNow("FavouritesTab.json")!)!.AsArray().GetValues<string>(), made], created);

        StorageManager.Delete(made);
        var silhouette = town.Restart().Browse("created").Drawer.content.Row!.paletteObjects[0];
        var place = town.Scene.Camera.ToView(silhouette.MainCollider.Bounds.Centre);
        // Pulling does not bring the silhouette into the room, where mia remains the only one.
        // Only a tap on it leads to the creator.
        town.Hand.Press(place).Slide(0, -300).Lift().Settle();
        Assert.Single(town.Scene.gameplay.paletteObjects);
        Assert.Equal("test/creator", town.Hand.Press(place).Lift().Settle().SceneName);
        Assert.Equal("", Shown(town.OpenDrawer()));
    }

    [Fact]
    public void A_single_strip_holds_only_those_dropped_on_it_in_the_order_of_their_places()
    {
        // Replace changes nothing if the words are not found, so they must match the shipped
        // palette letter for letter.
        using var town = OpenFlat("mia ana sam",
            (PalettePath, PaletteText
                .Replace("""BatchPaletteContent": { "placeHolder": "placeholder" }""", """CharacterPaletteContent": {}""")));
        Assert.Equal("", Page(town.OpenDrawer()));
        // The order follows the places and not the time: ana at 400, mia let go without a place of
        // her own, sam at 1600.
        Assert.Equal("ana mia sam", Page(town.PutBack("mia").PutBack("ana", x: 400).PutBack("sam", x: 1600)));
        // With so few on it the strip has nowhere to go and must swing back to 0.
        town.Hand.Press(1024, 900).Slide(600, 0).Lift().Wait(2);
        Assert.Equal(0, town.Drawer.content.Node.LocalPosition.X, 0.01f);
        town.Take("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
        Assert.Equal("ana sam", Page(town));
    }
}
