/*
 * Checks what becomes of things in a character's hands across restarts, scene changes, the drawer,
 * sitting, sleeping and playing. Most rooms are built from short JSON snippets, with small test
 * templates where a particular setting is needed. A held thing may be hidden while it is played,
 * so tests look at both the node's active flag and the hand it belongs to. Comparisons are made by
 * name after each journey, as the scene may have been rebuilt.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;

namespace Wuvi.Tests.Play.Characters;

public class HeldThingsTests
{
    /// <summary>
    /// The text given becomes the settings of the toy's IOSimple; an empty one leaves them at their
    /// defaults. The fruit lies off centre in the bowl, at 0.22 and 0.78, so a swap or a reset to
    /// the middle would be noticed.
    /// </summary>
    static Playtime Open(string toy = "") => Fixtures.OpenRoom("""
        "fixed": [{ "is": "apartment/chair", "at": [1500, 1000] }],
        "things": [{ "is": "kit/bowl", "at": [300, 1100] }, { "is": "food/orange", "in": "bowl", "along": 0.22 },
                   { "is": "food/pear", "in": "bowl", "along": 0.78 }, { "is": "test/toy", "at": [600, 1100] }],
        "people": [{ "is": "people/ana", "at": [1000, 1120] }]
        """, ("test/toy.json", $$"""{ "drawing": "kit/cup", "IOSimple": { {{toy}} } }"""));

    static void AssertFruitLiesAsBefore(Playtime town, Action meanwhile)
    {
        // Places are taken relative to the parent, so moving the bowl itself makes no difference;
        // nodes are looked up on each call and survive a restart.
        Vector2[] Places() => [.. ((string[])["orange", "pear"]).Select(fruit => town.Node(fruit).LocalPosition.AsVector2())];
        var before = Places();
        meanwhile();
        Assert.All(before.Zip(Places()), place => Assert.Equal(0, Vector2.Distance(place.First, place.Second), 0.005f));
    }

    [Theory]
    [InlineData("LHand_Script")]
    [InlineData("RHand_Script")]
    public void The_fruit_lies_in_Anas_bowl_as_it_did_after_a_journey_and_a_visit_to_the_drawer(string hand)
    {
        using var town = Open();
        town.Drag("bowl").Onto($"ana/{hand}").Expect("bowl").In($"ana/{hand}");
        AssertFruitLiesAsBefore(town, () => town.LeaveAndReturn());
        // The restart happens while Ana is in the drawer, so bowl and fruit have to be restored
        // from what was saved with her.
        AssertFruitLiesAsBefore(town, () => town.PutBack("ana").Restart().Take("ana").ToAFreeSpot());
    }

    [Fact]
    public void A_file_that_has_only_the_fruits_places_in_the_room_gives_the_same_bowl()
    {
        using var town = Open();
        string file = Path.Combine(town.Folder, "Storage", "CharacterPalette.json");
        town.Drag("bowl").Onto("ana/RHand_Script");
        // Renaming the key while the game is down makes the local places unreadable, so the loader
        // has only the places in the room to work from and must reach the same layout.
        AssertFruitLiesAsBefore(town, () =>
            town.Restart(meanwhile: () => File.WriteAllText(file, File.ReadAllText(file).Replace("localPosition", "unknown"))));
    }

    [Theory]
    [InlineData("ana/LHand_Script", "ana/RHand_Script")]
    [InlineData("ana/RHand_Script", "ana/LHand_Script")]
    public void What_was_given_after_a_pipe_is_still_in_its_hand_tomorrow(string first, string second)
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "test/pipe", "at": [300, 1100] }, { "is": "kit/cup", "at": [600, 1100] }],
            "people": [{ "is": "people/ana", "at": [1000, 1120] }]
            """, ("test/pipe.json", """{ "drawing": "kit/cup", "IOBarbell": {} }"""));
        // The pipe carries an IOBarbell and goes into one hand first; the cup given to the other
        // hand must still be there after loading. Both orders are run because the hands may be
        // restored one after the other.
        town.Drag("pipe").Onto(first).Drag("cup").Onto(second).Restart().Expect("cup").In(second);
    }

    [Theory]
    [InlineData("drink", "L")]
    [InlineData("instrument_7", "L")]
    [InlineData("instrument_7", "R")]
    public void A_sitter_plays_what_a_thing_asks_for_in_her_seat_until_it_is_taken_away(string clip, string side)
    {
        // With a duration of -1 the clip is expected to go on until the toy is taken, as the
        // checks below show.
        using var town = Open($""" "characterAnimNameOnHandleByCharacter": "{clip}", "characterAnimDurationOnHandleByCharacter": -1 """);
        var ana = town.Find<CharacterBehaviour>("ana");
        // Measures how much a hand moves in 120 ticks, as the diagonal of the box around its
        // places: a spread of 0.3 by 0.4 gives 0.5.
        float Sweep()
        {
            // ToList is needed because the sequence is read twice, for Min and for Max; left lazy,
            // it would run the ticks again and compare two different stretches of time.
            var places = Enumerable.Range(0, 120).Select(_ => town.Tick().Node($"ana/{side}Hand_Script").Position.AsVector2()).ToList();
            return Vector2.Distance(places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
        }

        town.Drag("ana").Onto("chair").Drag("toy").Onto($"ana/{side}Hand_Script").Wait(6);
        // The hand must move while the body clip stays "sit", so the playing is laid over the
        // seated pose and does not replace it.
        Assert.InRange(Sweep(), 0.15f, 3);
        Assert.Equal("sit", ana.animator.CurrentClip);
        // Sounds are cleared as the toy goes, so that anything heard during the second sweep comes
        // from playing that did not stop. The small limit still allows for breathing-sized
        // movement.
        town.Drag("toy").ToAFreeSpot().Ear.Heard.Clear();
        Assert.InRange(Sweep(), 0, 0.08f);
        Assert.Empty(town.Ear.Heard);
    }

    [Fact]
    public void Nothing_and_nobody_is_in_a_hand_that_the_balloons_basket_hides()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "flying/balloon-basket", "at": [1200, 700] }], "things": [{ "is": "kit/cup", "at": [300, 1100] }],
            "people": [{ "is": "people/ana", "at": [600, 1100] }, { "is": "animals/rabbit", "at": [900, 1100] }]
            """);
        town.Drag("cup").Onto("ana/LHand_Script").Drag("rabbit").Onto("ana/RHand_Script").Expect("rabbit").In("ana/RHand_Script");
        town.Drag("ana").Onto("balloon-basket").Expect("ana").In("balloon-basket");
        // Both must drop out within reach, since a thing left in a hidden hand could not be picked
        // up again.
        town.Expect("cup").OnTheFloor().IsWithinReach();
        town.Expect("rabbit").OnTheFloor().IsWithinReach();
        // The hidden hand still has a place in the tree. Letting the cup go exactly there must put
        // it on the floor and not into the hand.
        var hand = SceneLayout.ToDrawing(town.Node("ana/LHand_Script").Position.AsVector2());
        town.Drag("cup").To(hand.X, hand.Y).Expect("cup").OnTheFloor();
    }

    [Fact]
    public void What_hides_while_it_is_used_does_so_in_a_sitters_hand_too_and_comes_back()
    {
        using var town = Open("""
            "characterAnimNameOnHandleByCharacter": "instrument_7", "characterAnimDurationOnHandleByCharacter": -1,
            "disableOnCharacterInteraction": true
            """);
        var toy = town.Node("toy");
        town.Drag("ana").Onto("chair").Drag("toy").Onto("ana/RHand_Script");
        Assert.False(toy.ActiveSelf);
        // The thing is only switched off meanwhile; it has to be visible again in the same hand,
        // though she never gets up.
        town.WaitUntil(() => town.Expect("toy").In("ana/RHand_Script").IsWithinReach());
    }

    [Theory]
    [InlineData("toys/trumpet", "toy-fanfare")]
    [InlineData("toys/ukulele", "ukulele")]
    [InlineData("toys/drum", "drum-roll")]
    [InlineData("toys/maracas", "maraca-shake")]
    [InlineData("toys/tambourine", "tambourine-jingle")]
    [InlineData("gifts/accordion", "accordion-polka")]
    [InlineData("monsters/nose-horn", "horn-toots")]
    public void Ana_plays_the_instrument_that_she_gets_and_has_it_in_her_hand_again_afterwards(string template, string tune)
    {
        string instrument = template.Split('/')[1];
        using var town = Fixtures.OpenRoom($$"""
            "things": [{ "is": "{{template}}", "at": [600, 1100] }], "people": [{ "is": "people/ana", "at": [1000, 1120] }]
            """);
        var thing = town.Node(instrument);
        // After a second and a half the instrument's own node is off and its tune has been heard;
        // the later wait covers its return to the hand.
        town.Drag(instrument).Onto("ana/RHand_Script").Wait(1.5f);
        Assert.False(thing.ActiveSelf);
        Assert.Contains(tune, town.Ear.Heard);
        town.WaitUntil(() => town.Expect(instrument).In("ana/RHand_Script").IsWithinReach());

        // A tap on the held instrument starts it anew, but it stays visible for its own notes
        // before the playing hides it.
        town.Tap(instrument).Wait(0.1f);
        Assert.True(thing.ActiveSelf, "its own notes come first");
        town.Wait(3);
        Assert.False(thing.ActiveSelf);
        // She leaves while the instrument is hidden again, so this also checks that the hidden
        // state is not carried into the next visit.
        town.LeaveAndReturn().Expect(instrument).In("ana/RHand_Script").IsWithinReach();
    }

    [Fact]
    public void Who_is_put_to_bed_while_he_plays_has_his_ukulele_there()
    {
        using var town = Town.Open("apartment/roof").Drag("jan").To(3000, 1110).Drag("ukulele").Onto("jan/LHand_Script").Wait(1)
            .Drag("jan").Onto("sun-bed/bed").Wait(2);
        // Going to bed cuts the playing short, and the hidden ukulele must be shown again in the
        // same hand.
        town.Expect("ukulele").In("jan/LHand_Script").IsWithinReach();
    }

    [Fact]
    public void Who_is_put_to_bed_while_she_skips_hugs_her_paper_there_as_she_will_tomorrow()
    {
        using var town = Town.Open("apartment/bedroom").Drag("ida").ToAFreeSpot().Drag("paper-roll").Onto("ida/RHand_Script");
        town.Tap("ida").Click("exercise").Click("skipping").Wait(1).Drag("ida").Onto("bed").Wait(2).Expect("ida").In("bed");
        // Taken once she lies in bed, so the way she holds the paper now, after broken-off
        // skipping, must equal the way a fresh load places it.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void A_ukulele_that_comes_back_for_a_dance_does_not_play_itself_in_its_place()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Drag("ukulele").Onto("finn/RHand_Script").Wait(3);
        town.Tap("finn").Click("musical").Click("instrument_5").Wait(1).Click("dance").Click("dance-act_1").Wait(0.7f);
        // Looked at shortly after the dance begins, when the returning ukulele might start its own
        // clip over it; hence both the hand and the clip are checked.
        town.Expect("ukulele").In("finn/RHand_Script").IsWithinReach();
        town.Expect("finn").Plays("dance-act_1");
    }

    [Fact]
    public void A_trolley_is_too_large_for_a_hand_but_who_holds_one_in_an_older_file_keeps_it()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "kit/trolley", "at": [300, 1100] }, { "is": "kit/cup", "at": [600, 1100] }],
            "people": [{ "is": "people/ana", "at": [1000, 1120] }]
            """);
        town.Drag("cup").Onto("ana/LHand_Script").Drag("trolley").Onto("ana/RHand_Script").Expect("trolley").OnTheFloor();
        town.Heard("wrong", times: 0);
        const string file = "CharacterPalette.json";
        // The save is edited while the game is down, turning the cup in her hand into a trolley.
        // Loading must accept what the drag above was refused.
        town.Restart(meanwhile: () => StorageManager.Write(
            file, File.ReadAllText(Path.Combine(town.Folder, "Storage", file)).Replace("kit/cup", "kit/trolley")));
        // Asked through the hand, because another trolley still lies in the room and a search by
        // name could find that one.
        Assert.Equal("trolley", town.Find<CharacterHand>("ana/LHand_Script").Child?.Name);
    }
}
