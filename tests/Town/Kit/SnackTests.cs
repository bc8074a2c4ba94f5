/*
 * Plays food and kitchen things: packets that burst, a snack machine with a dial, a can that is
 * eaten empty, and small tricks of box, spoon, shaker and onion braid. Most tests open the shared
 * Room, act by taps and drags, and count or look for what came out, often after a restart. The
 * thread through them is that contents come once and that used-up things stay so.
 */
using Wuvi.Kit.Food;

namespace Wuvi.Tests.Play.Kit;

public class SnackTests
{
    /// <summary>
    /// The packet test swaps the text "food/cookie-packet" in here for another template, so that
    /// spelling has to stay, or its second case finds no packet on the shelf.
    /// </summary>
    const string Room = """
        "fixed": [ { "is": "food/cutting-table", "at": [500, 910] }, { "is": "food/snack-machine", "at": [680, 724], "z": 0.8 },
                   { "is": "food/onion-braid", "at": [1000, 300] }, { "is": "kit/dustbin", "at": [250, 910] } ],
        "things": [ { "is": "food/cookie-packet", "in": "cutting-table/shelf", "along": 0.5 },
                    { "is": "food/peach-can", "at": [1000, 1100] },
                    { "is": "food/pacifier-box", "at": [1700, 1100] },
                    { "is": "food/wooden-spoon", "in": "cutting-table/top", "along": 0.5 },
                    { "is": "food/salt-shaker", "at": [1850, 1050] } ],
        "people": [ { "is": "people/mia", "at": [1350, 1120] } ]
        """;

    [Theory]
    [InlineData("food/cookie-packet", "cookie")]
    [InlineData("toys/surprise-packet", "top")]
    public void A_packet_bursts_once_and_what_was_in_it_lies_in_its_place(string packet, string content)
    {
        using var town = Fixtures.OpenRoom(Room.Replace("food/cookie-packet", packet)).Wait(3);
        packet = packet.Split('/')[1];
        // The place is kept as a point, since the packet is gone after bursting and could not be
        // tapped by name. All three taps hit the same spot, and still only one content may come
        // out.
        var place = town.TryReach(town.Find<IObject>(packet), toCarry: false)!.Value;
        for (int tap = 0; tap < 3; tap++) town.Hand.Press(place).Lift();
        town.Settle().Restart().Expect(content).On("cutting-table/shelf");
        town.Expect(packet).IsGone();
        Assert.Equal(1, town.HowMany(content));
    }

    [Fact]
    public void A_packet_may_take_along_the_bowl_that_it_lies_in_but_never_its_food()
    {
        // A bowl with a packet node in it. destroyParent together with "root" makes the burst take
        // the whole bowl, while the cookie has to be left lying on the floor.
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "test/snack", "at": [1000, 1050] }] """, ("test/snack.json", """
            { "like": "kit/bowl", "nodes": { "packet": { "at": [0, -60], "sprite": "food/cookie-packet#body",
              "IOPackets": { "packetfood": "food/cookie", "destroyParent": true, "parentToDestroy": "root" } } } }
            """));
        town.Tap("snack/packet").Wait(1).Expect("snack").IsGone();
        town.Expect("cookie").OnTheFloor();
    }

    [Fact]
    public void The_snack_machine_serves_what_its_dial_shows_one_at_a_time()
    {
        using var town = Fixtures.OpenRoom(Room).Wait(3);
        // The second tap gets neither sound nor packet while the first packet is still in the
        // machine.
        town.Tap("snack-machine/chocolate").Tap("snack-machine/chocolate").Heard("vending", times: 1);
        town.Tap("snack-machine/dial").Heard("option-change").Expect("snack-machine").Shows("lemonade").Hides("chocolate");
        // The restart lies between two turns of the dial. From chocolate one turn gives lemonade
        // and the next cookies; a dial that forgot its place would show lemonade again here.
        town.Restart().Tap("snack-machine/dial").Expect("snack-machine").Shows("cookies");
        Assert.Equal(1, town.HowMany("choco-packet"));

        town.Drag("choco-packet").ToAFreeSpot().Tap("choco-packet").Drag("choco-chips").Onto("mia/Mouth_Script");
        town.Wait(8).Expect("choco-chips").IsGone();
        // A cookie packet lies on the shelf from the start, so "newest" is needed to pick the one
        // just served.
        town.Tap("snack-machine/cookies").Drag("newest cookie-packet").ToAFreeSpot().Expect("snack-machine").Plays("anim0");
    }

    [Fact]
    public void A_can_is_eaten_from_but_not_by_those_whom_it_is_carried_past_and_stays_empty_until_it_is_thrown_away()
    {
        using var town = Fixtures.OpenRoom(Room);
        // Being swept past the mouth is not a meal: the food is still there four seconds later.
        // Held there for 4.5 seconds, the can is emptied.
        town.Drag("peach-can").SweepAcross("mia/Mouth_Script").ToAFreeSpot().Wait(4).Expect("peach-can").Shows("food");
        town.Drag("peach-can").HoldOver("mia/Mouth_Script", 4.5f).ToAFreeSpot();
        town.Restart().Expect("peach-can").Hides("food");
        // An empty can held at the mouth is not eaten up itself.
        town.Drag("peach-can").HoldOver("mia/Mouth_Script", 2).ToAFreeSpot().Expect("peach-can").IsWithinReach();
        // The dustbin is the one way shown here to fill it: it comes back with food and, as
        // checked below, without the open lid.
        town.Drag("peach-can").Onto("dustbin").Wait(9).Expect("peach-can").Shows("food");
        var can = town.Find<IOCannedProduct>("peach-can");
        Assert.NotEqual(can.openLidSprite, can.lid.sprite);
    }

    [Fact]
    public void Small_kitchen_things_have_their_tricks()
    {
        using var town = Fixtures.OpenRoom(Room);
        town.Tap("pacifier-box").Expect("pacifier-pink").OnTheFloor();
        town.Expect("pacifier-box").IsGone();

        town.Drag("wooden-spoon").ToAFreeSpot().Restart().Expect("wooden-spoon").Plays("anim1");
        var spoon = town.Find<IObject>("wooden-spoon");
        town.TryReach(spoon, toCarry: true);
        // Presses half a unit beside the spoon's position, so its touch area has to follow the way
        // it lies outside the table.
        town.Hand.Press(town.Scene.Camera.ToView(spoon.Position.AsVector2() + new Vector2(0.5f, 0.2f)));
        Assert.True(spoon.IsSelected, "where it lies a finger has it");
        town.Hand.Lift();
        town.Drag("wooden-spoon").Onto("cutting-table/top").Expect("wooden-spoon").Plays("anim0");

        var shaker = town.Drag("salt-shaker").Over(1500, 900);
        town.Expect("salt-shaker").Plays("anim1");
        // The shaker plays anim1 only while it is held, hence the check before letting go.
        shaker.LetGo().Expect("salt-shaker").Plays("anim0");

        var braid = town.Node("onion-braid/body").Parent!;
        // The finger takes the braid one unit below its pivot and goes 300 to one side and 270
        // back, so it ends 30 from where it began and the turn must be small, between 5 and 15.
        town.Finger(1).Press(town.Scene.Camera.ToView(braid.Position.AsVector2() - Vector2.UnitY)).Slide(300, 0, 30).Slide(-270, 0, 30);
        Assert.InRange(braid.Flourish.Turn, 5, 15);
        town.Finger(1).Lift().Wait(0.5f);
        Assert.True(braid.Flourish.Turn < 5);
        // Swinging back takes time: below 5 after half a second, and exactly 0 in the end.
        town.WaitUntil(() => Assert.Equal(0, braid.Flourish.Turn));
    }
}
