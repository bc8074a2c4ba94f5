/*
 * Checks that things put into boxes, presents and copiers are neither lost nor doubled. A table
 * packs what lies on its tray into one box, a belt wraps each thing by itself, and a tap opens
 * either. The tests break in with restarts, a journey and a dustbin, and afterwards look for the
 * things themselves or count them.
 */
using Wuvi.Kit.Gadgets;

namespace Wuvi.Tests.Play.Kit;

public sealed class PackingTests
{
    /// <summary>
    /// The apple and the duck already lie on the tray, so one tap on the table packs both. The ball
    /// and the disc are for the belt.
    /// </summary>
    const string Workplace = """
        "fixed": [{ "is": "office/packing-table", "at": [500, 905] }, { "is": "office/wrapping-belt", "at": [1300, 905] },
                  { "is": "kit/dustbin", "at": [1850, 905] }],
        "things": [{ "is": "food/apple", "in": "packing-table/tray", "along": 0.2 },
                   { "is": "toys/duck", "in": "packing-table/tray", "along": 0.8 },
                   { "is": "toys/ball", "at": [800, 1100] }, { "is": "living/letters-disc", "at": [1000, 1100] }]
        """;

    [Fact]
    public void A_box_gives_back_the_very_things_that_were_packed()
    {
        using var town = Open();
        // Kept from before the packing, so that the test can follow these very objects: in the box
        // they are inactive, not destroyed.
        IObject[] packed = [town.Find<IObject>("apple"), town.Find<IObject>("duck")];
        town.Tap("packing-table").Heard("packing", times: 1).Expect("packed-box").In("packing-table").IsWithinReach();
        Assert.All(packed, thing => Assert.False(thing.Node.ActiveInTree));
        town.Drag("packed-box").ToAFreeSpot().Tap("packed-box").Heard("unpacking").Wait(1).Expect("packed-box").IsGone();
        // Unpacked things stand on one level and must be touchable again; the next line asks for
        // more than half a unit between them.
        Assert.All(packed, thing => Assert.True(thing.TouchCollider.IsLive && Math.Abs(thing.Bottom - packed[0].Bottom) < 0.01f));
        Assert.True(Math.Abs(packed[0].Position.X - packed[1].Position.X) > 0.5f, "one hides the other");

        // With nothing on it the table packs nothing, and says so.
        town.Tap("packing-table").Heard("wrong").Heard("packing", times: 0);
        // A box that is opened on the table fills the tray again.
        town.Drag("duck").Onto("packing-table/tray").Tap("packing-table").Wait(1).Tap("packed-box").Wait(1)
            .Expect("duck").In("packing-table/tray");
    }

    [Fact]
    public void What_is_packed_or_wrapped_is_still_in_there_the_next_day()
    {
        using var town = Open();
        town.Tap("packing-table").Drag("ball").Onto("wrapping-belt/belt").Wait(8).Restart();
        town.Expect("packed-box").In("packing-table");
        town.Expect("wrapped-gift").In("wrapping-belt");
        // A second restart with the box off its table, so that its contents are kept wherever it
        // stands.
        town.Drag("packed-box").ToAFreeSpot().Restart().Tap("packed-box").Tap("wrapped-gift").Wait(1);
        foreach (string thing in (string[])["apple", "duck", "ball"]) town.Expect(thing).IsWithinReach();
        Assert.Equal(0, town.HowMany("packed-box") + town.HowMany("wrapped-gift"));
    }

    [Fact]
    public void Each_thing_on_the_belt_gets_a_present_of_its_own()
    {
        using var town = Open();
        town.Drag("ball").Onto("wrapping-belt/belt").Drag("letters-disc").Onto("wrapping-belt/belt");
        town.Expect("wrapping-belt").Plays("anim1");
        town.Wait(9).Expect("wrapping-belt").Plays("anim0");
        var gifts = town.Things.OfType<NewGift>().ToList();
        // Sorted by name, since it does not matter which present was finished first.
        Assert.Equal(["ball", "letters-disc"], gifts.Select(gift => Assert.Single(gift.Packed).Name).Order());
        Assert.All(gifts, gift => Assert.True(gift.TouchCollider.IsLive));
        town.Tap(gifts[0]).Tap(gifts[1]).WaitUntil(() => town.Expect("ball").IsWithinReach());
    }

    [Fact]
    public void A_present_is_carried_into_another_room_with_what_is_in_it()
    {
        using var town = Open().Invite("office/kofi");
        // The box itself is wrapped, so the present holds a box that holds two things, and all of
        // it travels in Kofi's hand.
        town.Tap("packing-table").Drag("packed-box").Onto("wrapping-belt/belt").Wait(8).Drag("wrapped-gift").Onto("kofi/RHand_Script");
        town.PutBack("kofi").GoTo("apartment/kitchen").Take("kofi").ToAFreeSpot().ShutDrawer();
        // Two layers need two taps: the first sets the box free, the second what is in it.
        town.Drag("wrapped-gift").To(1150, 1100).Tap("wrapped-gift").Wait(1).Tap("packed-box").Wait(1);
        // "newest" means the one that arrived, should the kitchen have another apple.
        town.Expect("newest apple").IsWithinReach();
        town.Expect("newest duck").IsWithinReach();
    }

    [Fact]
    public void Nothing_of_the_child_s_is_thrown_away_with_its_box()
    {
        using var town = Open();
        // The dustbin gives the box back, so the test waits until it can be reached and then opens
        // it.
        town.Tap("packing-table").Drag("packed-box").Onto("dustbin").WaitUntil(() => town.Expect("packed-box").IsWithinReach())
            .Tap("packed-box").Wait(1);
        town.Expect("apple").IsWithinReach();
        town.Expect("duck").IsWithinReach();
    }

    [Fact]
    public void A_copier_prints_on_the_paper_that_is_laid_into_it_and_on_nothing_else()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "office/hippo-copier", "at": [700, 905] }],
            "things": [{ "is": "office/paper", "at": [1100, 1080] }, { "id": "second-paper", "is": "office/paper", "at": [1300, 1080] },
                       { "is": "bank/notes", "at": [1500, 1080] }]
            """).Wait(2.5f);
        // Both sheets are named "paper" in spite of the second one's id, so they are told apart by
        // their order.
        var (first, second) = (town.Things.Find(thing => thing.Name == "paper")!, town.Things.FindLast(thing => thing.Name == "paper")!);
        town.Drag("notes").Onto("hippo-copier").Expect("notes").OnTheFloor();
        // The first tap shuts the lid and the paper is refused; the second tap, below, opens it
        // again.
        town.Tap("hippo-copier/lid").Drag(first).Onto("hippo-copier").Heard("wrong");
        Assert.Null(first.Parent);
        town.Tap("hippo-copier/lid").Drag(first).Onto("hippo-copier");
        // While it works it takes no second sheet, and a restart neither loses nor doubles one.
        town.Drag(second).Onto("hippo-copier").Heard("wrong");
        Assert.Null(second.Parent);
        town.Restart().Wait(9).Expect("hippo-print").In("hippo-copier").IsWithinReach();
        town.Expect("hippo-copier/lid").IsOpen();
        // The first sheet has become the print, and the second, which was refused, is still there.
        Assert.Equal((1, 1), (town.HowMany("paper"), town.HowMany("hippo-print")));
        // The next print finds its place free.
        town.Drag("paper").Onto("hippo-copier").Wait(9);
        // The last sheet is used up as well, and the first print did not block the second.
        Assert.Equal((0, 2), (town.HowMany("paper"), town.HowMany("hippo-print")));
        Assert.All(town.Things, thing => Assert.True(thing.TouchCollider.IsLive));
    }

    [Fact]
    public void A_copier_uses_one_sheet_of_a_pile_and_opens_again_when_it_was_left_before_that()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "office/hippo-copier", "at": [700, 905] }],
            "things": [{ "is": "office/paper", "at": [1100, 1080] }, { "id": "second-paper", "is": "office/paper", "at": [1400, 1080] }]
            """).Wait(2.5f);
        var papers = town.Things.FindAll(thing => thing.Name == "paper");
        // Dragging the lower sheet brings the whole pile, of which one is used and the other goes
        // back to the floor.
        town.Drag(papers[1]).Onto(papers[0]).Drag(papers[0]).Onto("hippo-copier")
            .WaitUntil(() => town.HowMany("hippo-print") == 1, "it has printed");
        town.Expect("paper").OnTheFloor().IsWithinReach();
        // Left after printing but before the lid had opened: it must open after the restart
        // without printing again.
        town.Restart().WaitUntil(() => town.Expect("hippo-copier/lid").IsOpen());
        Assert.Equal((1, 1), (town.HowMany("paper"), town.HowMany("hippo-print")));
    }

    static Playtime Open() => Fixtures.OpenRoom(Workplace).Wait(2.5f);
}
