/*
 * Tests the magic garden: fruits and pills that change their eater, the plant that turns fruit
 * into magic fruit, and the wand, berry, chest, mushroom and egg. Most tests open the shared Room
 * text, some after replacing a piece of it, and feed Mia by dropping things on her mouth. Mia,
 * Wings and Oddity read her state afresh at each call, so they stay right after a restart. Waiting
 * times matter throughout, because the effects start and end by themselves.
 */
using Wuvi.Characters;
using Wuvi.Kit.Food;
using Wuvi.Kit.Magic;
using Wuvi.Kit.Toys;

namespace Wuvi.Tests.Play.Kit;

public class MagicTests
{
    /// <summary>
    /// Tests change this text with Replace, which does nothing if its pattern is not found; the
    /// bread entry and the plant's position must therefore keep their exact wording.
    /// </summary>
    const string Room = """
        "fixed": [
          { "is": "garden/magical-plant", "at": [300, 905] }, { "is": "garden/weird-plant", "at": [620, 905] },
          { "is": "garden/herb-table", "at": [920, 905] }, { "is": "garden/mushroom-house", "at": [1200, 905] },
          { "is": "garden/root-chest", "at": [880, 1080] }, { "is": "garden/dragon-egg", "at": [1180, 1090] },
          { "is": "apartment/chair", "at": [1500, 930] }
        ],
        "things": [
          { "is": "food/apple", "at": [480, 1080] }, { "is": "food/pear", "at": [580, 1080] }, { "is": "food/bread", "at": [680, 1080] },
          { "is": "magic/butterfly-pill", "in": "herb-table/top", "along": 0.16 },
          { "is": "magic/dragon-pill", "in": "herb-table/top", "along": 0.5 },
          { "is": "magic/vanishing-pill", "in": "herb-table/lower", "along": 0.16 },
          { "is": "magic/healing-sweet", "in": "herb-table/lower", "along": 0.5 },
          { "is": "magic/bud-wand", "at": [1340, 1080] }
        ],
        "people": [ { "is": "people/mia", "at": [1700, 1080] }, { "is": "people/ana", "in": "chair" } ]
        """;

    const string Mouth = "mia/Mouth_Script";

    static CharacterBehaviour Mia(Playtime town) => town.Find<CharacterBehaviour>("mia");

    /// <summary>
    /// The search covers everything below her node, so wings on a toy in her hand are counted along
    /// with those she has grown.
    /// </summary>
    static List<IODinoWings> Wings(Playtime town) => Mia(town).Node.GetAllBelow<IODinoWings>();

    /// <summary>All that a fruit can change: how large the bones are, how much of her is seen, and her colour.</summary>
    static string Oddity(CharacterBehaviour person) => string.Join(" ",
        person.Rig.Joints.Where(joint => joint.Swell != Vector2.One
            && joint.Bone.Name is "head" or "nose" or "mouth" or "eyeLid" or "RFist" or "RFoot")
            .Where(joint => joint.Swell != Vector2.One).Select(joint => $"{joint.Bone.Name} {joint.Swell.X:0.0}").Order()
            .Append(person.Rig.Swell == Vector2.One ? "" : $"all {person.Rig.Swell.X:0.0}")
            .Append(person.Rig.Node.Pose.Alpha == 1 ? "" : $"seen {person.Rig.Node.Pose.Alpha:0.0}")
            .Append(person.skinData.bodyColorHandler.bodySkinColor.ToHex() == person.Get<Looks>()!.skin.ToHex() ? "" : "coloured")
            .Where(part => part != ""));

    /// <summary>
    /// The expected text is what Oddity builds: swollen bones sorted by name with one decimal, then
    /// the whole body, then how much is seen, then the colour. Papaya thus gives "RFist 1.5 RFoot
    /// 1.5", and pomegranate the same with "coloured" behind it. An eater without any change gives
    /// an empty text.
    /// </summary>
    [Theory]
    [InlineData("apple", "head 1.5")]
    [InlineData("pear", "seen 0.7")]
    [InlineData("cherries", "eyeLid 1.7")]
    [InlineData("banana", "RFist 1.5")]
    [InlineData("carrot", "RFoot 1.5")]
    [InlineData("strawberry", "nose 2.8")]
    [InlineData("orange", "mouth 2.4")]
    [InlineData("raspberry", "RFist 0.5")]
    [InlineData("grapes", "RFoot 0.5")]
    [InlineData("blueberries", "coloured")]
    [InlineData("watermelon", "all 1.5")]
    [InlineData("lemon", "head 0.5")]
    [InlineData("papaya", "RFist 1.5 RFoot 1.5")]
    [InlineData("pomegranate", "RFist 1.5 RFoot 1.5 coloured")]
    public void A_magical_fruit_changes_its_eater_also_seated_until_the_healing_one(string fruit, string oddity)
    {
        // The magic fruit takes the bread's place on the floor, so the room is otherwise the same
        // for each case.
        using var town = Fixtures.OpenRoom(Room.Replace("food/bread", $"magic/magic-{fruit}"));
        town.Drag($"magic-{fruit}").Onto(Mouth).Wait(7);
        Assert.Equal(oddity, Oddity(Mia(town)));
        // Ana has to leave the chair first so that Mia can sit on it; sitting down must not reset
        // the swollen bones.
        town.Drag("ana").ToAFreeSpot().Drag("mia").Onto("chair").Wait(1);
        Assert.Equal(oddity, Oddity(Mia(town)));

        // Tomorrow only a colour is still there, and can still be healed.
        Assert.Equal(oddity.Contains("coloured") ? "coloured" : "", Oddity(Mia(town.Restart())));
        town.Drag("healing-sweet").Onto(Mouth).Wait(7);
        Assert.Equal("", Oddity(Mia(town)));
    }

    [Fact]
    public void The_plant_knows_all_sixteen_fruits()
    {
        using var town = Fixtures.OpenRoom(Room);
        var plant = town.Find<IOMagicalPlant>("magical-plant");
        var grown = plant.magicalFruits.Select(each => each.Get<IOMagicalFruits>()!).ToList();
        // The grown fruits are sorted and compared one by one with the enum, so a missing, doubled
        // or extra kind fails, and a new enum value needs a fruit here too.
        Assert.Equal(Enum.GetValues<FruitCategory>().Where(kind => kind != FruitCategory.None),
            grown.Select(each => each.fruitSelected).Order());
        // No two fruits may agree in all three settings, since they would then do the same thing.
        Assert.Equal(grown.Count,
            grown.Select(each => (each.keyValue, each.isNormalTablet, each.assignRandomBehaviour)).Distinct().Count());
    }

    [Fact]
    public void The_plant_eats_a_fruit_also_over_night_and_keeps_what_it_has_grown_until_that_is_taken()
    {
        using var town = Fixtures.OpenRoom(Room);
        // Bread is no fruit the plant takes, so it ends on the floor.
        town.Drag("bread").Onto("magical-plant").Expect("bread").OnTheFloor();
        // The restart comes right after the apple is dropped, so the change has to go on from what
        // was saved.
        town.Drag("apple").Onto("magical-plant").Restart().WaitUntil(() => town.Expect("magic-apple").In("magical-plant").IsWithinReach());

        // While the magic apple still lies in the plant, a pear is turned away; once Mia has eaten
        // the apple, the same pear is taken.
        town.Drag("pear").Onto("magical-plant").Expect("pear").OnTheFloor();
        town.Restart().Drag("magic-apple").Onto(Mouth).Drag("pear").Onto("magical-plant")
            .WaitUntil(() => town.Expect("magic-pear").In("magical-plant"));
        // The orchard's own fruit comes back.
        town.Wait(8).Expect("apple").IsWithinReach();
    }

    [Fact]
    public void What_the_plant_has_no_magic_for_comes_back_as_it_was_and_a_second_fruit_does_not_open_its_mouth_meanwhile()
    {
        // An empty list leaves the plant with no magic fruit to offer, so the apple has to come
        // out again as an apple.
        using var town =
            Fixtures.OpenRoom(Room.Replace("\"at\": [300, 905]", "\"at\": [300, 905], \"IOMagicalPlant\": { \"magicalFruits\": [] }"));
        town.Drag("apple").Onto("magical-plant");
        // The pear is only held near by while the plant chews; the chewing clip must go on and not
        // give way to the opening of the mouth.
        var pear = town.Drag("pear").Over(800, 700);
        town.Expect("magical-plant").Plays("chew");
        pear.LetGo().Wait(4).Expect("newest apple").In("magical-plant").IsWithinReach();
        // The returned apple is fed a second time to show that the plant is not stuck after giving
        // something back.
        town.Drag("newest apple").Onto("magical-plant").WaitUntil(() => town.Expect("newest apple").In("magical-plant").IsWithinReach());
    }

    [Fact]
    public void A_wand_blossoms_once_and_shines_from_the_plants_mouth_on()
    {
        using var town = Fixtures.OpenRoom(Room);
        // The third tap must not carry the wand past state 2 or close it again.
        town.Tap("bud-wand").Tap("bud-wand").Tap("bud-wand").Expect("bud-wand").InState(2).Shows("open");
        town.Drag("bud-wand").Onto("magical-plant").Wait(3).Expect("bud-wand").In("magical-plant");
        town.Drag("bud-wand").ToAFreeSpot().Drag("bud-wand").Onto("magical-plant").Drag("bud-wand").ToAFreeSpot();
        // The wand has been in the plant twice, yet it may carry only one set of particles, and
        // that set must survive the restart.
        Assert.Single(town.Restart().Node("bud-wand").GetAllBelow<Particles>());
        town.Expect("bud-wand").InState(2).Shows("open");
    }

    [Fact]
    public void The_berry_can_be_taken_only_while_its_plant_is_open_and_another_one_grows()
    {
        using var town = Fixtures.OpenRoom(Room);
        town.Wait(2).Expect("bubble-berry").IsShutAway();
        // The open state is saved, so the berry can be taken after the restart without another
        // tap.
        town.Tap("weird-plant").Restart().Expect("weird-plant").InState(1);
        town.Drag("bubble-berry").Onto(Mouth).Wait(2).Expect("weird-plant").InState(0);
        // One berry was eaten and one is counted, so a new one has grown, and it is shut away
        // because the plant has closed.
        Assert.Equal(1, town.HowMany("bubble-berry"));
        town.Expect("bubble-berry").In("weird-plant").IsShutAway();
    }

    [Fact]
    public void The_chest_gives_a_key_that_opens_the_mushroom_for_good()
    {
        using var town = Fixtures.OpenRoom(Room);
        // Without the key a tap leaves the house in state 0 with its lights off.
        town.Tap("mushroom-house").Expect("mushroom-house").InState(0).Hides("lights");
        town.Tap("root-chest").Tap("root-chest").Wait(1).Drag("root-chest/key").Onto("mushroom-house").Wait(1);
        town.Tap("mushroom-house").Expect("mushroom-house").InState(1).Shows("lights").Hides("padlock");
        // A tap after the restart moves the house from state 1 to 2, which it could not do if the
        // padlock were back.
        town.Restart().Tap("mushroom-house").Expect("mushroom-house").InState(2).Shows("lights").Hides("padlock");
    }

    [Fact]
    public void The_egg_hatches_again_and_again_and_no_dragon_is_doubled_or_lost()
    {
        using var town = Fixtures.OpenRoom(Room);
        for (int egg = 1; egg <= 2; egg++)
        {
            town.Tap("dragon-egg").Tap("dragon-egg").Expect("dragon-egg").InState(2).Hides("whole");
            Assert.Equal(egg, town.HowMany("little-dragon"));
            // Only the first round waits for the egg to be whole again; the second leaves it
            // broken, so that the restart below meets it in that state.
            if (egg == 1) town.WaitUntil(() => town.Expect("dragon-egg").InState(0).Hides("broken"));
        }
        town.Restart().Wait(3).Expect("dragon-egg").InState(0).Shows("whole");
        // Two hatchings give two dragons, and a restart with a broken egg neither adds a third nor
        // drops one.
        Assert.Equal(2, town.HowMany("little-dragon"));
    }

    [Fact]
    public void An_egg_that_needs_only_one_tap_waits_for_that()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/egg", "at": [600, 1100] }] """, ("test/egg.json", """
            { "drawing": "garden/dragon-egg",
              "IOSimpleTapLimited": { "totalStates": 1, "simulateTapOnStart": false, "spawnObj": "garden/little-dragon" },
              "clips": { "anim0": {} } }
            """));
        Assert.Equal(0, town.HowMany("little-dragon"));
        // Ten idle seconds after the tap must not hatch another dragon; the second tap brings the
        // second.
        Assert.Equal(1, town.Tap("egg").Wait(10).HowMany("little-dragon"));
        Assert.Equal(2, town.Tap("egg").HowMany("little-dragon"));
    }

    [Fact]
    public void An_egg_whose_clip_brings_the_reward_gives_one_and_not_before()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/egg", "at": [600, 1100] }] """, ("test/egg.json", """
            { "drawing": "garden/dragon-egg",
              "IOSimpleTapLimited": { "totalStates": 2, "spawnObj": "garden/little-dragon", "enableAfterAnim": true },
              "clips": { "anim0": {}, "anim1": { "length": 2, "events": [[1.5, "EnableKey"]] } } }
            """));
        // The tap by itself gives nothing yet: the clip calls EnableKey at 1.5 seconds, so the
        // count is 0 now and 1 after the 2 seconds below.
        Assert.Equal(0, town.Tap(town.Find<IObject>("egg")).HowMany("little-dragon"));
        Assert.Equal(1, town.Wait(2).HowMany("little-dragon"));
    }

    [Fact]
    public void Wings_grow_give_way_to_others_and_are_gone_after_a_while()
    {
        using var town = Fixtures.OpenRoom(Room);
        town.Drag("butterfly-pill").Onto(Mouth).Wait(30).Drag("dragon-pill").Onto(Mouth);
        // The second pill replaces the first one's wings, so there is one pair and its number is
        // 2.
        Assert.Equal(2, Assert.Single(Wings(town)).wingID);
        // The wings are still there 40 seconds after the dragon pill and gone after 65, although
        // the butterfly pill was taken 30 seconds earlier still.
        Assert.Single(Wings(town.Wait(40)));
        Assert.Empty(Wings(town.Wait(25)));
        // The pills have come back, but each works only once in a visit.
        Assert.Single(Wings(town.Restart().Drag("dragon-pill").Onto(Mouth)));
        Assert.Empty(Wings(town.LeaveAndReturn()));
    }

    [Fact]
    public void Whoever_grows_wings_keeps_the_winged_toy_in_her_hand()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "museum/wing-dino-sky", "at": [400, 1080] }, { "is": "magic/butterfly-pill", "at": [900, 1080] }],
            "people": [{ "is": "people/mia", "at": [1500, 1080] }]
            """);
        town.Drag("wing-dino-sky").Onto("mia/RHand_Script").Drag("butterfly-pill").Onto(Mouth).Wait(1)
            .Expect("wing-dino-sky").In("mia/RHand_Script");
        // One pair belongs to the toy and one has grown from the pill; a count of 1 would mean
        // that the new wings had pushed out the toy's.
        Assert.Equal(2, Wings(town).Count);
    }

    [Fact]
    public void The_pale_pill_hides_its_eater_for_ten_seconds()
    {
        using var town = Fixtures.OpenRoom(Room);
        // This is read from the head's flourish and not from the pose that Oddity looks at, and as
        // a local function it is read anew on each try of WaitUntil.
        float Seen() => Mia(town).Rig["head"].Node.Flourish.Alpha;
        town.Drag("vanishing-pill").Onto(Mouth).WaitUntil(() => Assert.Equal(0, Seen()));
        town.Wait(10);
        Assert.Equal(1, Seen());
    }
}
