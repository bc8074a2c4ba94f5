using Wuvi.Core.Landings;

namespace Wuvi.Tests.Play.Core;

/// <summary>
/// What is let go lands where a child means it to, and nobody says no. Above each line stands where it has once gone instead.
/// </summary>
public class LandingTests
{
    /// <param name="lines">One after the other: what is done, and where the thing must be then.</param>
    [Theory]
    // Into the hand of whoever stood beside it.
    [InlineData("cinema/cinema",
        "open all; use mouse; take sam 1376 1010; shut drawer; drag nachos 1376 910 -> nachos in snack-counter/shelf")]
    // To the feet of whoever stood before it.
    [InlineData("hospital/entrance", "use mouse; drag hamid 710 1010; drag bed 710 851 -> bed in ambulance")]
    [InlineData("bank/hall", "use mouse; take sam 1990 945; shut drawer; drag account-book 1990 771 -> account-book in counter/top")]
    [InlineData("mall/ground-floor",
        // Onto the face of whoever stood below the shelf.
        "open all; drag mask-elephant 3955 578 -> mask-elephant in mask-shelf/top",
        // Past it, to the foot of the wall.
        "use mouse; drag duck 1757 770 -> duck in elephant-basin")]
    [InlineData("police/sewer",
        // Onto the head of whoever sat beside the shelf.
        "open all; use mouse; drag hat-pirate 3470 677 -> hat-pirate in tool-shelf/top",
        // Onto the shelf behind him.
        "drag gero 3470 975; drag cup 3526 907 -> cup in gero/LHand_Script",
        "drag hat-pirate 3470 685 -> hat-pirate in gero",
        "drag fish 3478 785 -> fish is gone")]
    // Past it, to the foot of the wall.
    [InlineData("farm/barn", "open all; drag grain-packet 1170 829 -> grain-packet in manger/top")]
    [InlineData("apartment/kitchen",
        // Onto the cupboard below.
        "open all; drag fish-can 1484 494 -> fish-can in spice-cupboard/shelf",
        // Onto the chair before the cupboard.
        "use mouse; drag plant 1462 952 -> plant in base-cupboard/left",
        // To the foot of the shelf on which the bowl stands, for a fin looked out of that.
        "drag goldfish 3456 599 -> goldfish in fish-bowl",
        // Beside the flames.
        "drag pan 1283 520 -> pan in stove/burnerRight",
        "drag pan 1884 1130; drag pan 1283 727 -> pan in stove/burnerRight",
        // Behind the footstool.
        "drag dog 200 960 -> dog in step/top",
        // Onto the chair beside the table.
        "use mouse; drag kettle 1920 920 -> kettle in table/top",
        // Onto the chair, beside which she was put down.
        "drag ana 1300 1130 -> ana is loose")]
    // Onto the floor, for a jug was thought to have poured there.
    [InlineData("apartment/living-room",
        "open all; look 2200; drag teapot 2800 1130; look 300; drag teapot 620 1020 -> teapot in coffee-table/top")]
    // Onto the blanket before it, and onto the road: held by the chest or the head, somebody hangs far below the finger.
    [InlineData("beach/beach", "use mouse; press 264 896; move 440 808; let go -> dario in deck-chair-fish")]
    [InlineData("hospital/entrance", "use mouse; press 235 848; move 1400 896; let go -> jorin in bed/bed",
        // Before the bell, which nobody saw any more.
        "use mouse; drag clipboard hand-bell; drag hand-bell 2500 1100 -> hand-bell is loose")]
    // Beside the desk.
    [InlineData("school/classroom", "use mouse; press 978 882; move 242 682; let go -> abacus in teacher-desk/top")]
    // Below the balls.
    [InlineData("playground/playground", "use mouse; drag foam-ball 2930 760; wait 4; drag foam-ball 2300 1120 -> foam-ball is loose")]
    [InlineData("princess/kitchen",
        // To the feet of whoever stood before it.
        "use mouse; drag ottokar 1490 940; drag heart-pin 1485 690 -> heart-pin in work-table/chopping")]
    [InlineData("castle/kitchen",
        // Onto the floor before the drums.
        "drag tilo 870 1116 -> tilo in pot-drums/drummer",
        // Before the plate.
        "use mouse; drag broccoli 2878 742 -> broccoli in royal-table/plate",
        // Onto the floor before them.
        "drag onion 992 990 -> onion in pot-drums/in2")]
    // Onto the floor, for only the legs were felt.
    [InlineData("castle/hall", "use mouse; drag balduin 2900 1120; take omar 3360 927 -> omar in throne")]
    [InlineData("school/classroom", "use mouse; drag mats 1400 1120; take omar 900 1101 -> omar in school-desk/seat")]
    [InlineData("fire-station/quarters",
        // To the feet of whoever stood before it.
        "drag barbell 4700 1110; drag barbell 4994 697 -> barbell in gym-stand/rest",
        // Beside the flames.
        "use mouse; drag pan 4287 515 -> pan in stove/burnerRight")]
    // Into the niche inside the stove.
    [InlineData("restaurant/kitchen", "use mouse; drag pan 2876 523 -> pan in pot-stove/burner")]
    // Past it, or beside the coals.
    [InlineData("garden/pond", "use mouse; drag pan 2792 900 -> pan in campfire/left")]
    [InlineData("apartment/roof", "use mouse; drag patty 2480 530 -> patty in barbecue/left")]
    [InlineData("monsters/garden", "use mouse; drag slime-bun 3087 690 -> slime-bun in tooth-fire/right")]
    [InlineData("apartment/bedroom", "use mouse; drag bomb-star 5790 480 -> bomb-star is gone")]
    [InlineData("hotel/lobby", "use mouse; drag duck 2312 760 -> duck in wading-basin")]
    [InlineData("spa/baths", "use mouse; drag beach-ball 2300 235 -> beach-ball in pool", "drag duck 3150 500 -> duck in tub")]
    [InlineData("supermarket/shop", "use mouse; drag cake 4570 480 -> cake in till-ring")]
    // Before the television whose cupboard that is.
    [InlineData("apartment/living-room", "use mouse; press 690 995; move 1720 810; let go -> cup in tv/right")]
    [InlineData("mall/first-floor",
        // Onto the stool beside the low table.
        "use mouse; look 9999; press 330 685; move 1622 880; let go -> hat-captain in low-table/top",
        // Onto the floor under the table on which the piggy bank stands.
        "use mouse; drag bank-card 1408 750 -> bank-card in pig-console/top")]
    // Into the hand beside the knee, the shoe and the belly; the last is let go on that very hand.
    [InlineData("clinic/doctor",
        "drag juna 1480 1120; drag sticky-heart 1460 1085 -> sticky-heart in juna",
        "use mouse; drag sticky-star 1455 1130 -> sticky-star in juna",
        "drag sticky-cross 1480 1060 -> sticky-cross in juna",
        "drag sticky-smile 1521 1090 -> sticky-smile in juna/LHand_Script")]
    public void What_is_let_go_lands_where_it_is_meant_to(string room, params string[] lines)
    {
        using var town = Town.Open(room);
        List<string> wrong = [];
        foreach (string line in lines)
        {
            string[] halves = line.Split(" -> ");
            town.Ear.Heard.Clear();
            try
            {
                Script.Play(town, halves[0]);
                _ = halves[1].Split(' ') switch
                {
                    [var thing, "in", var holder] => town.Expect(thing).In(holder),
                    [var thing, "is", "gone"] => town.Expect(thing).IsGone(),
                    [var thing, "is", "loose"] => town.Expect(thing).OnTheFloor(),
                    _ => throw new PlayException($"\"{halves[1]}\" says nothing"),
                };
                town.Heard(Refusal.Sound, times: 0);
            }
            catch (PlayException notSo)
            {
                wrong.Add($"{halves[0]}: {notSo.Message}");
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>Above each line stands where no finger had found it again.</summary>
    [Theory]
    // In the sand, behind the place where people dig.
    [InlineData("daycare/yard", "mould-star", "look 3500; drag mould-star 4150 715")]
    // Behind two pieces of the jigsaw.
    [InlineData("daycare/playroom", "band-penguin", "look 3200; open all; use mouse; drag band-penguin 3366 452")]
    // In a hand outside the picture.
    [InlineData("museum/art", "dino-cookie", "open all; drag edda 700 1130; drag dino-cookie 63 926")]
    [InlineData("museum/art", "dino-cookie", "open all; drag edda 10 1040; wait 1; drag dino-cookie edda/RHand_Script")]
    [InlineData("museum/art", "dino-cookie", "open all; drag edda 6130 1000; wait 1; drag dino-cookie edda/LHand_Script")]
    // Behind the back button, and the floors' arrows, at the room's ends.
    [InlineData("arcade/big-top", "poster-seal", "drag poster-seal 51 196")]
    [InlineData("arcade/big-top", "poster-seal", "drag poster-seal 5371 130")]
    // Behind the drawer's handle.
    [InlineData("beach/beach", "starfish", "look 5500; drag starfish 6126 443")]
    [InlineData("apartment/hall", "a", "drag a 5572 1070")]
    // Behind a fan with a round foot.
    [InlineData("hotel/attic-room", "slippers", "use mouse; drag slippers 2558 971")]
    // On the wall, behind a caravan.
    [InlineData("arcade/big-top", "poster-seal", "use mouse; drag poster-seal 3162 440")]
    // In the water, behind a gate.
    [InlineData("stone-age/river", "frog", "use mouse; drag frog 3951 416")]
    // Behind the pot, the bottle and the heap of melons that had stood there first, or were put there after it.
    [InlineData("apartment/kitchen", "jam", "use mouse; drag pot 1702 297")]
    [InlineData("apartment/kitchen", "egg-timer", "use mouse; drag ball 1820 440")]
    [InlineData("supermarket/shop", "melon", "use mouse; drag melon 1019 411")]
    [InlineData("garden/pond", "cupcake", "use mouse; drag bread 355 930")]
    // Behind what was let go, or blown, onto the same spot.
    [InlineData("supermarket/shop", "melon", "use mouse; press 960 1010; move 870 970; let go")]
    [InlineData("playground/playground", "poster-cake", "use mouse; press 1240 1072; move 800 850; move 320 768; wait 0.4; let go")]
    [InlineData("daycare/playroom", "eli",
        "use mouse; take ana 890 790; take omar 1140 790; take eli 1015 740; take emil 1015 740; shut drawer")]
    // In a hand, behind an abacus.
    [InlineData("school/classroom", "apple", "use mouse; press 501 771; move 1000 900; let go")]
    public void What_is_let_go_at_an_edge_or_behind_something_is_found_again(string room, string thing, string steps)
    {
        using var town = Town.Open(room);
        Script.Play(town, $"{steps}; wait 3");
        town.Expect(thing).IsWithinReach();
        var hidden = town.Find<IObject>(thing);
        Assert.Contains(new[] { -0.3f, 0, 0.3f }, aside =>
            !hidden.Node.IsCoveredAt(hidden.MainCollider.Bounds.Centre + aside * hidden.Width * Vector2.UnitX, hidden));
        town.Drag(thing).To(3000, 1100);
    }
}
