using Wuvi.Core.Landings;

namespace Wuvi.Tests.Play.Core;

/// <summary>
/// What is let go lands where a child means it to, by the rule that is there for it. Above many lines stands where it once went instead.
/// </summary>
public class LandingTests
{
    /// <summary>The rules in the order in which <see cref="Release"/> asks them.</summary>
    /// <param name="rule">The one that is there for it, and must have won.</param>
    /// <param name="steps">What is done. "return" is the next visit.</param>
    /// <param name="outcome">Where the thing must be then. With "refused", a "no" was heard, and on its own the thing has come to the floor.</param>
    [Theory]
    [InlineData("floats in", "beach/harbour", "use mouse; look 4096; press 1171 796; move 1126 811; let go", "toy-boat in basin/water")]
    // By no rule.
    [InlineData("flies on above", "haunted/parlour",
        "look 1500; take mia 1500 1120; shut drawer; drag mia flying-broom; wait 1; drag flying-broom 1500 500", "flying-broom hangs")]
    [InlineData("has not left", "own-room/reef", "use mouse; look 1536; press 806 847; move 553 607; let go", "goldfish in aquarium")]
    [InlineData("goes on in", "apartment/roof", "use mouse; tap patty", "patty in barbecue/left")]
    [InlineData("was held over", "police/sewer", "open all; use mouse; drag gero 3470 975; drag fish 3478 785", "fish is gone")]
    [InlineData("was held over", "castle/kitchen", "use mouse; press 1642 405; move 1863 713; let go", "tomato is gone")]
    [InlineData("is at home in", "bank/vault", "drag key-blue key-locker/blue; return", "key-blue is home")]
    [InlineData("was only touched at", "bank/vault", "tap key-blue; wait 1", "key-blue is home")]
    [InlineData("belongs to", "bank/vault", "drag key-blue key-locker/blue", "key-blue in key-locker/blue")]
    [InlineData("goes home to", "bank/vault", "drag key-blue 4300 1100", "key-blue is home")]
    [InlineData("was only touched on", "apartment/kitchen", "use mouse; drag kettle 1600 1120; tap kettle", "kettle is loose")]
    [InlineData("was only touched in", "apartment/bedroom",
        "use mouse; look 3392; press 931 923; move 932 923; let go", "dino in play-table/pond")]
    // Onto the blanket before it, and onto the road: held by the chest or the head, somebody hangs far below the finger.
    [InlineData("is meant for", "beach/beach", "use mouse; press 264 896; move 440 808; let go", "dario in deck-chair-fish")]
    [InlineData("is meant for", "hospital/entrance", "use mouse; press 235 848; move 1400 896; let go", "jorin in bed/bed")]
    // Beside the boat, for whoever swam had to be lifted out first.
    [InlineData("is meant for", "beach/beach", "drag kimi 4100 1000; drag kimi 4505 1060", "kimi in jet-boat/seat1")]
    // Behind the boat, and then beside it: she was held by the hair, with the feet far below.
    [InlineData("is meant for", "beach/beach", "use mouse; drag moana-liv 4100 1000; look 4400; wait 2; press 724 690; move 900 740; "
        + "move 1100 800; let go", "moana-liv in jet-boat/seat1")]
    // Onto the floor, for only the legs were felt.
    [InlineData("is meant for", "castle/hall", "use mouse; drag balduin 2900 1120; take omar 3360 927", "omar in throne")]
    [InlineData("is meant for", "school/classroom", "use mouse; drag mats 1400 1120; take omar 900 1101", "omar in school-desk/seat")]
    // Before the seats, or onto the table before them, for she was let go between two who sit there; and into a chair behind the bed.
    [InlineData("is meant for", "space/port", "take mia 804 1095; take finn 1035 1050; shut drawer", "finn in planet-bench/seat3")]
    [InlineData("is meant for", "restaurant/terrace", "drag ruslan sunflower-table", "ruslan in sunflower-table/seat1")]
    [InlineData("is meant for", "apartment/roof", "look 5400; drag sun-bed 5375 1135; drag rosa 5450 1100", "rosa in sun-bed/bed")]
    [InlineData("is meant for", "garden/treehouse",
        "look 900; drag runa 700 1100; drag bela 900 1120; drag runa leaf-bed", "runa in leaf-bed")]
    // Into the hand beside the knee, the shoe and the belly.
    [InlineData("is meant for", "clinic/doctor", "drag juna 1480 1120; drag sticky-heart 1460 1085", "sticky-heart in juna")]
    [InlineData("is meant for", "clinic/doctor", "use mouse; drag juna 1480 1120; drag sticky-star 1455 1130", "sticky-star in juna")]
    [InlineData("is meant for", "clinic/doctor", "use mouse; drag juna 1480 1120; drag sticky-cross 1480 1060", "sticky-cross in juna")]
    // Onto the couch beside her.
    [InlineData("is meant for", "hospital/maternity", "drag mika selma/LHand_Script", "mika in selma/LHand_Script")]
    // Into the gate behind the sofa, and off to another world.
    [InlineData("is meant for", "heroes/rooftops", "use mouse; drag quibbo cape-sofa/second", "quibbo in cape-sofa/second")]
    // Asleep in the hammock before the stool.
    [InlineData("is meant for", "airport/cabin", "drag rafael 1590 930", "rafael in cloud-stool")]
    // Into the basket in which the bun lies, into the pan in which the patty lies, and into the cupboard behind it.
    [InlineData("is set onto", "apartment/kitchen", "open all; use mouse; drag bun basket; drag patty bun", "patty is gone")]
    [InlineData("is set onto", "apartment/kitchen", "drag bun 1286 657", "bun is gone")]
    [InlineData("is set onto", "apartment/kitchen", "drag patty 1860 930; drag bun 1860 912", "bun is gone")]
    [InlineData("is let go on", "apartment/kitchen", "use mouse; drag pan 1884 1130; drag pan 1283 727", "pan in stove/burnerRight")]
    [InlineData("is let go on", "clinic/doctor",
        "use mouse; drag juna 1480 1120; drag sticky-smile 1521 1090", "sticky-smile in juna/LHand_Script")]
    // Into the hand of whoever stood beside it.
    [InlineData("is let go on", "cinema/cinema",
        "open all; use mouse; take sam 1376 1010; shut drawer; drag nachos 1376 910", "nachos in snack-counter/shelf")]
    // To the feet of whoever stood before it.
    [InlineData("is let go on", "hospital/entrance", "use mouse; drag hamid 710 1010; drag bed 710 851", "bed in ambulance")]
    [InlineData("is let go on", "bank/hall",
        "use mouse; take sam 1990 945; shut drawer; drag account-book 1990 771", "account-book in counter/top")]
    [InlineData("is let go on", "fire-station/quarters", "drag barbell 4700 1110; drag barbell 4994 697", "barbell in gym-stand/rest")]
    // Dry-shod before the sea.
    [InlineData("is let go on", "beach/beach", "use mouse; drag kimi 4050 1200", "kimi in sea/water")]
    // Into the water beside the boat.
    [InlineData("leaves the water for", "beach/beach", "drag flamingo-ring 4600 970", "flamingo-ring in jet-boat/bench")]
    // Into the water beside her.
    [InlineData("leaves the water for", "beach/beach",
        "drag kimi 4100 1000; wait 2; drag bottle-post 4144 980", "bottle-post in kimi/LHand_Script")]
    // Onto the face of whoever stood below the shelf, or the head of whoever sat beside it.
    [InlineData("is let go on", "mall/ground-floor", "open all; drag mask-elephant 3955 578", "mask-elephant in mask-shelf/top")]
    [InlineData("is let go on", "police/sewer", "open all; use mouse; drag hat-pirate 3470 677", "hat-pirate in tool-shelf/top")]
    // Onto the shelf behind him.
    [InlineData("is let go on", "police/sewer", "open all; use mouse; drag gero 3470 975; drag cup 3526 907", "cup in gero/LHand_Script")]
    [InlineData("is let go on", "police/sewer", "open all; use mouse; drag gero 3470 975; drag hat-pirate 3470 685", "hat-pirate in gero")]
    // Past it, to the foot of the wall.
    [InlineData("is let go on", "farm/barn", "open all; drag grain-packet 1170 829", "grain-packet in manger/top")]
    // Onto the floor before it, for it was thought to have poured there.
    [InlineData("is let go on", "apartment/kitchen", "open all; look 1700; drag apple-jug glass", "apple-jug in wall-cupboard/top")]
    // Beside the basket from which it had been taken, for the croissant in that was hidden.
    [InlineData("is let go on", "restaurant/dining-room", "drag roll 2800 1100; drag roll bread-basket", "roll in bread-basket")]
    // Onto the cupboard below, and the chair before the cupboard.
    [InlineData("is let go on", "apartment/kitchen", "open all; drag fish-can 1484 494", "fish-can in spice-cupboard/shelf")]
    [InlineData("is let go on", "apartment/kitchen", "open all; use mouse; drag plant 1462 952", "plant in base-cupboard/left")]
    // To the foot of the shelf on which the bowl stands, for a fin looked out of that.
    [InlineData("is let go on", "apartment/kitchen", "use mouse; drag goldfish 3456 599", "goldfish in fish-bowl")]
    // Behind the footstool.
    [InlineData("is let go on", "apartment/kitchen", "use mouse; drag dog 200 960", "dog in step/top")]
    // Onto the floor before the drums.
    [InlineData("is let go on", "castle/kitchen", "drag tilo 870 1116", "tilo in pot-drums/drummer")]
    [InlineData("is let go on", "castle/kitchen", "use mouse; drag tilo 870 1116; drag onion 992 990", "onion in pot-drums/in2")]
    // Before the plate.
    [InlineData("is let go on", "castle/kitchen", "use mouse; drag broccoli 2878 742", "broccoli in royal-table/plate")]
    // Onto the floor, for only his body was on it, and his feet hung below.
    [InlineData("is let go on", "station/station",
        "look 1490; take omar 900 1130; shut drawer; drag omar 1490 927", "omar in gallery/floor")]
    [InlineData("is let go on", "airport/terminal",
        "look 310; take omar 310 1130; shut drawer; drag omar 310 1102", "omar in walking-globe")]
    // Onto the table at which he sits.
    [InlineData("is let go on", "school/classroom", "drag yellow-raincoat 1340 935", "yellow-raincoat is gone")]
    // Before the booth, though the pointer was in its door; and to the floor, past the patient.
    [InlineData("is let go on", "hospital/entrance",
        "take rosa 3860 1130; shut drawer; look 3900; use mouse; press 984 800; move 1184 640; let go", "rosa in gown-booth")]
    [InlineData("is let go on", "hospital/entrance",
        "open all; look 4900; drag hamid 4880 1000; wait 1; drag pack-pink 4905 560", "pack-pink in drip-stand")]
    // Before the pool, in which three toys and a friend floated.
    [InlineData("is let go on", "apartment/roof",
        "look 4500; drag frog pool; drag duck pool; drag tortoise pool; drag tara pool", "tara in pool/water")]
    // Into the hand that reaches through the lift's wall.
    [InlineData("is let go on", "mall/first-floor",
        "look 600; tap lift; wait 1; drag diallo lift; take mia 500 800; take cat 400 850; shut drawer", "cat in diallo/LHand_Script")]
    [InlineData("touches", "mall/first-floor",
        "look 600; tap lift; wait 1; take hugo 400 800; take mia 560 800; take cat 480 850; shut drawer", "cat in mia/RHand_Script")]
    [InlineData("touches", "mall/first-floor",
        "look 600; tap lift; wait 1; take mia 350 800; take cat 260 850; shut drawer", "cat in mia/LHand_Script")]
    // Into the sea behind the table, though it had made a sandwich there.
    [InlineData("is let go on", "beach/harbour", "look 4110; drag bread 4080 930; wait 1", "bread in sail-table/top")]
    // Onto the next hook, whose shirt mixed itself with it.
    [InlineData("is let go on", "mall/second-floor",
        "use mouse; look 4180; press 886 620; move 1000 800; move 923 620; let go", "t-shirt in shirt-rail/hook1")]
    // Before the till, for nobody was let onto its glass before the cashier's face.
    [InlineData("is let go on", "supermarket/shop", "drag jamila 5103 700", "jamila in till/glass refused")]
    // Before the tub, to spare the hamster that swims in it.
    [InlineData("is let go on", "apartment/bedroom", "look 5600; drag hamster 5980 650; drag ida 5600 700", "ida in tub/water")]
    // To her feet, for it tipped back beside her hand.
    [InlineData("stands in", "airport/hangar", "look 1460; drag oil-can runa/RHand_Script", "oil-can in runa/RHand_Script")]
    // Into the hand below that ear.
    [InlineData("is let go on", "apartment/bedroom", "open all; drag earrings-hearts 1760 880", "earrings-hearts in tom/Earring_Script")]
    // Onto the toilet behind it.
    [InlineData("is let go on", "aliens/planet", "use mouse; drag mellu beat-flower", "mellu in beat-flower")]
    // Behind the sofa, beside a mouth that had opened.
    [InlineData("was held near", "haunted/parlour", "open all; use mouse; look 1024; press 870 949; move 617 696; let go", "cocoa is gone")]
    // Beside the pot, which it touches.
    [InlineData("is an ingredient with", "apartment/roof", "use mouse; drag flower-seeds 988 748", "flower-seeds is gone")]
    // Into the drawers that the finger is on, but the mirror's foot is on the board.
    [InlineData("stands in", "clinic/eyes-and-teeth",
        "open all; press 223 381; move 382 829; let go", "table-mirror in glasses-shop/lower")]
    // Onto the boat and into the oven, which the finger was on.
    [InlineData("is right above", "beach/harbour", "drag glass 2060 720", "glass in barrel/top")]
    [InlineData("is right above", "bakery/bakehouse", "drag knife 2400 1110; drag knife 2570 501", "knife in bread-maker/top")]
    [InlineData("is carried above", "garden/orchard", "drag shovel 1080 1100; drag shovel 1080 960", "shovel in stump-seat")]
    [InlineData("is carried above", "clinic/eyes-and-teeth",
        "open all; use mouse; look 3072; press 1513 400; move 360 743; let go", "magnifying-glass in second-bench/left")]
    // Onto the chair beside the table, and the stool beside or behind it.
    [InlineData("is just above", "apartment/kitchen", "use mouse; drag kettle 1920 920", "kettle in table/top")]
    [InlineData("is just above", "mall/first-floor",
        "use mouse; look 9999; press 330 685; move 1622 880; let go", "hat-captain in low-table/top")]
    [InlineData("is just above", "office/office",
        "open all; use mouse; drag stamp 1100 1130; press 1100 1110; move 917 864; let go", "stamp in meeting-table/top")]
    // Onto the stool behind the table's right half.
    [InlineData("is just above", "jungle/village",
        "drag leaf-plate 1200 1120; drag leaf-plate 736 960", "leaf-plate in stump-table/top")]
    // Before the zebra, which stood there, and onto the counter that wraps toys.
    [InlineData("is just above", "mall/first-floor",
        "drag toy-tugboat 3600 1125; drag toy-tugboat 3385 850", "toy-tugboat in bear-shelf/bottom")]
    // Onto the barrel beside it, which its brim grazed.
    [InlineData("is just above", "beach/cove", "drag hat-tricorne 4150 740", "hat-tricorne in barrel-by-wreck-2/top")]
    [InlineData("touches", "apartment/bedroom", "use mouse; look 3392; press 931 923; move 485 988; let go", "dino in toadstool")]
    // Onto the nose of whoever holds out her hand at her knees.
    [InlineData("touches", "bank/vault", "use mouse; press 661 674; move 630 844; let go", "glasses-monocle in casimir/RHand_Script")]
    // Past the grill, for it lay on the coals.
    [InlineData("touches", "restaurant/terrace", "hold steak 300 830; let go", "steak in dragon-grill/fire")]
    // Beside the desk.
    [InlineData("hangs before", "school/classroom", "use mouse; press 978 882; move 242 682; let go", "abacus in teacher-desk/top")]
    // Onto the table behind the trunk.
    [InlineData("comes first to", "apartment/dressing-room",
        "open all; use mouse; look 5120; press 596 881; move 1698 764; let go", "blue-spray in trunk/inside")]
    // Onto the floor, for somebody sits on the seat that it touches first.
    [InlineData("finds room on", "airport/heliport", "use mouse; press 313 757; move 674 937; let go", "cup in moon-bench/middle")]
    // Into the river, for the middle of the free seat is behind Amuna.
    [InlineData("finds room on", "stone-age/river",
        "drag brokko boat/seat2; drag stone-wheel boat/seat2", "stone-wheel in boat/seat0")]
    // What he holds over the free seat is behind whatever lies there.
    [InlineData("finds room on", "museum/planets", "drag comet stellan/LHand_Script; drag ringed-ball stellan/RHand_Script; "
        + "drag space-juice star-seats/seat2", "space-juice in star-seats/seat3")]
    // To the feet of whoever stood before it.
    [InlineData("stays above", "princess/kitchen",
        "use mouse; drag ottokar 1490 940; drag heart-pin 1485 690", "heart-pin in work-table/chopping")]
    [InlineData("stays above", "police/station", "use mouse; press 306 604; move 713 731; let go", "telephone in front-desk/top")]
    // Before the television whose cupboard that is.
    [InlineData("stays above", "apartment/living-room", "use mouse; press 690 995; move 1720 810; let go", "cup in tv/right")]
    // Onto the floor under the table on which the piggy bank stands.
    [InlineData("stays above", "mall/first-floor", "use mouse; drag bank-card 1408 750", "bank-card in pig-console/top")]
    // From the gallery down to the ground floor, for somebody sat there.
    [InlineData("stays above", "airport/lounge", "look 600; drag bertil 330 450; drag paloma 330 450", "paloma in gallery/floor refused")]
    // Without a sign.
    [InlineData("is before", "hospital/maternity", "take dog 3100 1130; shut drawer; drag dog baby-bath", "dog is refused")]
    // Onto the taken seat.
    [InlineData("is before", "bank/vault", "use mouse; press 330 994; move 598 693; let go; wait 2", "money-bag is refused")]
    // Onto the free seat, where it vanished behind Pelle.
    [InlineData("is before", "farm/fields", "drag shovel bale-seats/left; drag lemonade bale-seats/left", "lemonade is refused")]
    // Behind the dustbin.
    [InlineData("is before", "mall/first-floor", "drag hat-bucket 5290 960", "hat-bucket is refused")]
    // Into a hand behind the bonnet, where hardly a bristle was seen.
    [InlineData("is before", "fire-station/garage", "drag scrub-brush 1300 740", "scrub-brush is refused")]
    [InlineData("is before", "fire-station/garage", "use mouse; drag spanner 1480 760", "spanner is loose")]
    [InlineData("comes down on", "hospital/maternity",
        "use mouse; look 5120; press 474 838; move 605 643; let go", "anselm in rocking-chair")]
    // Past the upper bunk, with the pointer on that.
    [InlineData("has the pointer on", "apartment/bedroom",
        "use mouse; look 3392; press 596 439; move 209 560; let go", "bunny in bunk/upper-top")]
    // Before it, for his feet hung below the picture.
    [InlineData("has the pointer on", "apartment/roof",
        "take sam 2700 1120; shut drawer; use mouse; drag sam 3042 1201", "sam in dance-floor")]
    [InlineData("has the pointer on", "haunted/parlour", "use mouse; drag casimir 3384 1241", "casimir in flying-carpet")]
    [InlineData("is let go above", "apartment/kitchen",
        "use mouse; drag pan 1283 520; drag fried-egg 1330 600", "fried-egg in stove/burnerRight/pan")]
    // Past it, to the foot of the wall.
    [InlineData("is let go above", "mall/ground-floor", "use mouse; drag duck 1757 770", "duck in elephant-basin")]
    // Beside the flames or the coals.
    [InlineData("is let go above", "apartment/kitchen", "use mouse; drag pan 1283 520", "pan in stove/burnerRight")]
    [InlineData("is let go above", "fire-station/quarters", "use mouse; drag pan 4287 515", "pan in stove/burnerRight")]
    [InlineData("is let go above", "garden/pond", "use mouse; drag pan 2792 900", "pan in campfire/left")]
    [InlineData("is let go above", "apartment/roof", "use mouse; drag patty 2480 530", "patty in barbecue/left")]
    [InlineData("is let go above", "monsters/garden", "use mouse; drag slime-bun 3087 690", "slime-bun in tooth-fire/right")]
    // Into the niche inside the stove.
    [InlineData("is let go above", "restaurant/kitchen", "use mouse; drag pan 2876 523", "pan in pot-stove/burner")]
    // Past it.
    [InlineData("is let go above", "apartment/bedroom", "use mouse; drag bomb-star 5790 480", "bomb-star is gone")]
    [InlineData("is let go above", "hotel/lobby", "use mouse; drag duck 2312 760", "duck in wading-basin")]
    [InlineData("is let go above", "spa/baths", "use mouse; drag beach-ball 2300 235", "beach-ball in pool")]
    [InlineData("is let go above", "spa/baths", "use mouse; drag duck 3150 500", "duck in tub")]
    [InlineData("is let go above", "supermarket/shop", "use mouse; drag cake 4570 480", "cake in till-ring")]
    // Into the hand, or onto the stool, behind the table.
    [InlineData("is let go above", "office/office",
        "open all; use mouse; press 523 826; move 898 795; let go", "stamp in meeting-table/top")]
    // Behind the furniture that is moved about.
    [InlineData("is let go above", "own-room/night",
        "use mouse; look 1536; press 528 1015; move 172 575; let go; wait 2", "rocket is refused")]
    // Through the foam into the water, where it coloured nothing.
    [InlineData("is let go above", "apartment/bedroom", "drag bomb-star 5880 440", "bomb-star is gone")]
    // Beside the flames, for the middle of a pan is nearer to its handle than the bowl is.
    [InlineData("is let go above", "apartment/kitchen", "use mouse; drag pan 1330 520", "pan in stove/burnerRight")]
    // Behind whoever sits there.
    [InlineData("would stand behind", "office/office", "drag kofi speakers-step; drag magda 1709 680", "magda is loose")]
    [InlineData("falls onto", "apartment/bedroom",
        "open all; use mouse; look 1024; press 353 669; move 322 278; let go", "hero in wardrobe/top")]
    // With a "no" from the taken stool behind the table.
    [InlineData("falls onto", "jungle/village",
        "open all; use mouse; look 1024; press 734 955; move 502 786; let go", "leaf-plate in stump-table/top")]
    // Into the drawer under the board.
    [InlineData("falls onto", "clinic/eyes-and-teeth",
        "open all; use mouse; press 254 731; move 393 669; let go", "lens-red in glasses-shop/lower")]
    // Onto the gift counter beside it, which its claw touched.
    [InlineData("falls onto", "mall/first-floor", "drag toy-crab 3369 520", "toy-crab in bear-shelf/top")]
    // To the foot of the wagon.
    [InlineData("falls onto", "arcade/big-top", "drag poster-seal 4095 640", "poster-seal in picture-rail/ledge")]
    // Onto the chair, beside which she was put down.
    [InlineData("falls before", "apartment/kitchen", "use mouse; drag ana 1300 1130", "ana is loose")]
    // Into the bed behind her face, by which she was held.
    [InlineData("falls before", "hospital/entrance",
        "take ana 1024 1100; shut drawer; look 1024; use mouse; press 1024 720; move 1590 880; let go", "ana is loose")]
    // Onto the stump before which it was put down.
    [InlineData("falls before", "garden/orchard", "drag shovel 1080 1100", "shovel is loose")]
    // Behind the squirrel's snout, headless in the stall and the hen coop, over the dragon's coals, and behind the pots on the stove.
    [InlineData("falls before", "mall/first-floor", "drag diallo 1000 800", "diallo is loose")]
    [InlineData("falls before", "arcade/fairground", "take hugo 1122 1120; shut drawer; drag hugo cracker-stall/counter", "hugo is loose")]
    [InlineData("falls before", "restaurant/terrace", "drag milo dragon-grill/grate", "milo is loose")]
    [InlineData("falls before", "farm/barn", "drag malin hen-coop/nest", "malin is loose")]
    [InlineData("falls before", "bakery/bakehouse", "drag benno cake-line/top", "benno is loose")]
    [InlineData("falls before", "apartment/kitchen", "drag mia stove/hob", "mia is loose")]
    [InlineData("falls before", "apartment/kitchen", "drag dog stove/hob", "dog is loose")]
    // Without a sign.
    [InlineData("falls before", "haunted/parlour", "take dog 2100 1130; shut drawer; drag dog web-trampoline", "dog is refused")]
    // Onto the bench, before the faces of those who sit there.
    [InlineData("falls before", "spa/baths", "take mia 900 780; take hugo 1050 780; shut drawer", "hugo is refused")]
    // From the tightrope onto a stool far below.
    [InlineData("falls before", "arcade/big-top", "look 1690; drag fiammetta 1620 560", "fiammetta hangs")]
    // Before the bell, which nobody saw any more.
    [InlineData("falls before", "hospital/entrance", "use mouse; drag clipboard hand-bell; drag hand-bell 2500 1100", "hand-bell is loose")]
    // Below the balls.
    [InlineData("falls before", "playground/playground",
        "use mouse; drag foam-ball 2930 760; wait 4; drag foam-ball 2300 1120", "foam-ball is loose")]
    // Past the table: nobody sees the hand behind that.
    [InlineData("falls before", "restaurant/dining-room",
        "use mouse; look 3072; press 694 697; move 555 816; let go; wait 1", "rose-vase is loose")]
    // Under the picture's edge, with a "no" from the basket, into which it hops.
    [InlineData("falls before", "garden/pond", "use mouse; press 890 1077; move 1245 1116; let go", "lotus is loose")]
    [InlineData("lies on", "castle/kitchen", "use mouse; press 1480 1023; move 702 895; let go", "flour-bag is loose")]
    [InlineData("is again on", "arcade/big-top", "drag poster-seal 2000 400; return", "poster-seal hangs")]
    [InlineData("lies again on", "apartment/kitchen", "drag apple 1600 1120; return", "apple is loose")]
    public void What_is_let_go_lands_where_it_is_meant_to(string rule, string room, string steps, string outcome)
    {
        using var town = Town.Open(room);
        foreach (var (visit, words) in steps.Split("return").Index()) Script.Play(visit == 0 ? town : town.Restart(), words);
        string[] told = outcome.Split(' ');
        string thing = told[0], landing = town.LogLines.Last(line => line.Contains($"{thing}: "));
        Assert.Contains($"{thing}: {rule} ", landing);
        _ = told switch
        {
            [_, "in", var holder, ..] => town.Expect(thing).In(holder),
            [_, "is", "gone"] => town.Expect(thing).IsGone(),
            [_, "is", "loose" or "refused"] => town.Expect(thing).OnTheFloor(),
            [_, "is", "home"] when town.Find<IObject>(thing).AsLoosePart!.IsInPlace => town.Expect(thing),
            [_, "hangs"] when town.Find<IObject>(thing) is { Parent: null } hung && hung.Bottom > hung.OwnFloor.Top => town.Expect(thing),
            _ => throw new PlayException($"it is not so that {outcome}"),
        };
        town.Heard(Refusal.Sound, times: told[^1] == "refused" ? 1 : 0);
    }

    const float FingersBreadth = 40;

    /// <summary>To be half covered is not to be lost. Above each line stands where it went instead.</summary>
    [Theory]
    // Past all others, to the other end of the board or the table.
    [InlineData("castle/kitchen", "onion", 1604, 546)]
    [InlineData("cinema/cinema", "choc-star", 482, 684)]
    // Over a gap that is narrower than a finger.
    [InlineData("bakery/shop", "macaron-mint", 2542, 735)]
    // To her neighbour's other side, and half a picture away, to spare a toy on the floor or an apple on its plate.
    [InlineData("castle/kitchen", "hildegund", 3438, 1081)]
    [InlineData("underwater/reef", "perlina", 2462, 1132)]
    [InlineData("apartment/kitchen", "mia", 1700, 1120)]
    // Over the friend at the bench's end, to the free seat beyond her.
    [InlineData("airport/lounge", "bertil", 4230, 1130)]
    // To the middle of a place to sit on.
    [InlineData("beach/beach", "hat-shell", 880, 1040)]
    // Behind the piggy bank, at whose side it just looked out.
    [InlineData("mall/first-floor", "mallet", 1406, 740)]
    // A width aside, for her own hat was thought to stand before her.
    [InlineData("haunted/parlour", "bertil", 1300, 1060)]
    // Over his neighbour, to spare a heap of toys.
    [InlineData("castle/yard", "nico", 1100, 1144, "drag yak-wings 1030 1010; drag yak-wreath 1065 960; drag cheese 1190 1060; "
        + "take finn 1005 1098; take theo 1237 1113; take nico 300 1120; shut drawer")]
    public void Where_the_finger_lets_go_there_it_stays(string room, string thing, float x, float y, string before = "")
    {
        using var town = Town.Open(room);
        Script.Play(town, before);
        town.Drag(thing).To(x, y);
        Assert.InRange(SceneLayout.ToDrawing(town.Find<IObject>(thing).Position.AsVector2()).X, x - FingersBreadth, x + FingersBreadth);
    }

    /// <summary>Whoever comes to rest, by whichever way, hides nobody who came before. Above each line stands where she did.</summary>
    [Theory]
    // On the counter, before the cashier.
    [InlineData("supermarket/shop", "drag bodo till/cashier", "bodo nuri")]
    // On a board with room for one.
    [InlineData("castle/kitchen", "drag hildegund mouse-barrel/top; drag emmeram mouse-barrel/top", "hildegund emmeram")]
    // On the rope.
    [InlineData("arcade/big-top", "drag lorenzo tightrope; drag fiammetta 1100 1100; drag fiammetta tightrope", "lorenzo fiammetta")]
    // At the foot of a slide, at the end of a ramp, and before a submarine.
    [InlineData("monsters/garden", "drag tjorven tongue-slide/slide; wait 3; drag knorr tongue-slide/slide; wait 3", "tjorven knorr")]
    [InlineData("apartment/balcony",
        "look 1830; take mia 1500 1100; take finn 1300 1100; take bela 1100 1100; shut drawer; "
        + "drag mia ramp; wait 6; drag finn ramp; wait 6; drag bela ramp; wait 6", "mia finn bela")]
    // At the mole's door, at the gate of a far plane, and on a toilet that takes everybody.
    [InlineData("apartment/roof",
        "drag rosa 2600 1100; drag marcus molehill; drag jan molehill; drag eli molehill; wait 4", "marcus jan eli")]
    [InlineData("airport/terminal", "drag livia boarding-plane; drag ines boarding-plane; wait 30", "livia ines")]
    [InlineData("space/port", "drag pikko space-toilet; drag orbita space-toilet", "pikko orbita")]
    // Under the last one that the machine gave, or that a puzzle refused.
    [InlineData("museum/planets", "drag globe5 star-stack; drag globe4 star-stack; drag globe3 star-stack", "globe5 globe4 globe3")]
    [InlineData("princess/kitchen", "drag knife-heart work-table/chopping; drag knife-sky work-table/chopping", "knife-heart knife-sky")]
    // Before a racket on the same board, in a full jar, and among the letters in a tin.
    [InlineData("playground/playground", "drag taro 5550 637", "taro racket-denim")]
    [InlineData("apartment/kitchen", "drag croissant 2757 458", "croissant surprise-sweet healing-sweet")]
    [InlineData("apartment/hall", "drag k 4815 1009; drag z 4900 1040", "a b c d e f g h j k l z")]
    // Before a toy on the floor, in the hand of a neighbour, on a ledge; and a step aside, behind a basket.
    [InlineData("school/classroom", "drag apple 1400 1130; drag mats 1400 1160", "apple mats")]
    [InlineData("hospital/treatment", "drag patched-teddy pill-seat; drag first-aid-kit pill-seat", "patched-teddy first-aid-kit")]
    [InlineData("arcade/big-top", "drag poster-lion 3960 700; drag poster-seal 3960 700", "poster-lion poster-seal")]
    [InlineData("castle/kitchen", "drag pear mouse-barrel; drag carrot mouse-barrel", "pear carrot")]
    // Before a diver's helmet, on a step for one speaker, on a rack of spears, and just as near as a ball.
    [InlineData("underwater/reef", "drag tauno 163 1125; drag perlina 60 861", "tauno perlina")]
    [InlineData("office/office", "drag kofi 1738 500; drag jojo 1777 965", "kofi jojo")]
    [InlineData("stone-age/cave", "drag feather-spear 2652 799; drag berry-skewer 2652 799", "feather-spear berry-skewer")]
    [InlineData("gym/gym", "open all; drag mouse-cup 2738 1108", "mouse-cup gym-ball")]
    // In a group for a photograph, and behind a tractor.
    [InlineData("airport/hangar", "take ana 1500 1050; take mia 1560 1080; take bruno 1450 1000; take greta 1620 1060; take kit 1500 1120; "
        + "take hugo 1400 1060; shut drawer; look 1500", "ana mia bruno greta kit hugo")]
    [InlineData("farm/fields", "drag pelle 5491 1049; drag tractor 5561 1054", "pelle tractor")]
    // On a picnic blanket.
    [InlineData("beach/beach", "drag starfish 1094 1045; drag kimi 1094 1050", "starfish kimi")]
    // In a locker that only a sum opens, and in a gate that wants a ticket: shut, they still looked out.
    [InlineData("hotel/suite", "open all; drag enzo amp-locker/shelf; wait 1", "enzo")]
    [InlineData("station/station", "open all; look 3600; drag emre 3620 700; wait 50", "emre")]
    public void Nobody_comes_to_rest_before_another(string room, string steps, string all)
    {
        using var town = Town.Open(room);
        Script.Play(town, $"{steps}; wait 1");
        foreach (string one in all.Split(' ')) town.Expect(one).IsWithinReach();
        // Tomorrow too, when all doors are shut.
        town.Restart();
        foreach (string one in all.Split(' ')) town.Expect(one).IsWithinReach();
    }

    /// <summary>Whom a full sofa turns away takes a step forward, until her head is below all faces.</summary>
    [Theory]
    [InlineData("mall/ground-floor", "look 2130; take mia 2190 850; take greta 2040 850; take hugo 2100 850", "hugo", "mia")]
    [InlineData("arcade/fairground", "look 1700; drag pina swan-bench/seat1; take mia 1780 820", "mia", "pina")]
    [InlineData("hotel/suite", "look 4500; take mia 4500 850", "mia", "enzo")]
    [InlineData("bank/vault", "look 1300; drag fritz 900 1100; drag ottilie coin-tub; drag fritz coin-tub", "fritz", "ottilie")]
    // On the upper of two bales, and in a booth whose curtain was shut when the second one came.
    [InlineData("farm/fields", "drag pelle bale-seats/top; drag wiebke bale-seats/top", "wiebke", "pelle")]
    [InlineData("apartment/dressing-room", "drag kit booth/floor; drag amara booth/floor; wait 4", "amara", "kit")]
    public void Who_finds_no_seat_stands_before_nobodys_face(string room, string steps, string last, string sitter)
    {
        using var town = Town.Open(room);
        Script.Play(town, $"{steps}; shut drawer; wait 1");
        Assert.False(new Neighbour(town.Find<IObject>(sitter), town.Find<IObject>(last)).IsLostBehindIt());
    }

    /// <summary>Before a taken seat, on a table for one, and on a mark with room for three.</summary>
    [Theory]
    [InlineData("playground/playground", "ladybird/bug", "ludvik", "taro"), InlineData("beach/beach", "deck-chair-melon", "dario", "moana-liv")]
    [InlineData("restaurant/dining-room", "serving-belt/deck", "odile", "amos")]
    [InlineData("clinic/eyes-and-teeth", "standing-mark", "alfons", "pavel")]
    public void Two_who_are_let_go_at_the_same_moment_are_both_seen(string room, string place, params string[] friends)
    {
        using var town = Town.Open(room);
        float x = SceneLayout.ToDrawing(town.Find<IEntity>(place).MainCollider.Bounds.Centre).X;
        foreach (string friend in friends) town.Drag(friend).To(friend == friends[0] ? x - 420 : x + 420, 1110);
        town.Look(x);
        Finger[] fingers = [.. friends.Select((friend, i) => town.Drag(friend, finger: i + 1).Over(town.Find<IEntity>(place)).Finger)];
        foreach (var finger in fingers) town.Stage.Pointers.Release(finger.Id, finger.Position);
        town.Wait(2).Settle();
        foreach (var friend in friends.Select(town.Find<IObject>))
            Assert.InRange(friend.PointsBefore(_ => true).Count, friend.PointsAtRest().Count / 3, int.MaxValue);
    }

    /// <summary>On the floor, on a board, and a toy before a friend: each just as near as the other.</summary>
    [Theory]
    [InlineData("cinema/cinema", "take mia 2791 800; take hugo 2600 800; shut drawer; drag nilo 2724 800; look 2700", "nilo", "mia")]
    [InlineData("castle/kitchen", "drag emmeram royal-table/top; drag hildegund royal-table/top", "hildegund", "emmeram")]
    [InlineData("monsters/garden", "take mia 4560 1000; shut drawer; drag mia slipper-boat; drag milk mia/RHand_Script; "
        + "drag fuzzle mia/LHand_Script; drag tjorven slipper-boat; drag slime-ball slipper-boat", "slime-ball", "tjorven")]
    public void Who_was_in_front_is_in_front_again(string room, string steps, string front, string behind)
    {
        using var town = Town.Open(room);
        Script.Play(town, $"{steps}; wait 1");
        for (int visit = 0; visit < 3; visit++)
        {
            Assert.True(town.Find<IObject>(front).Node.IsDrawnBefore(town.Find<IObject>(behind).Node), $"visit {visit}");
            town.LeaveAndReturn();
        }
    }

    [Fact]
    public void Friends_keep_their_seats_though_one_holds_a_cart_with_a_seat_in_it()
    {
        using var town = Town.Open("station/tunnel");
        Script.Play(town, "look 1900; drag caspian 1602 1050; drag mole-doll 2500 1140; drag mine-cart 1552 1080; drag yrsa mine-cart; wait 1");
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
    }

    [Theory]
    // Under the foam at the tub's end, on the ground of the crate or out behind it, and a visit later behind the bumper car.
    [InlineData("apartment/bedroom", "soap", "look 5300; drag soap tub; wait 2")]
    [InlineData("space/robot-shop", "jack-in-the-box", "open all; drag jack-in-the-box 400 800; drag jack-in-the-box 165 1074")]
    [InlineData("arcade/fairground", "note-sun", "look 2300; drag note-sun 2439 1069; wait 1; return; look 2300")]
    public void At_least_a_quarter_of_a_thing_is_seen(string room, string name, string steps)
    {
        using var town = Town.Open(room);
        foreach (var (visit, words) in steps.Split("return").Index()) Script.Play(visit == 0 ? town : town.Restart(), words);
        var thing = town.Find<IObject>(name);
        var before = SpriteRenderer.DrawnBelow(town.Scene.Node).Where(layer =>
            layer.tint.A > Scenery.Faintest && !layer.Node.IsWithin(thing.Node) && layer.Node.IsDrawnBefore(thing.Node)).ToList();
        var points = thing.PointsAtRest();
        Assert.InRange(points.Count(point => !before.Exists(layer => layer.HasInkAt(point))) / (float)points.Count, 0.25f, 1);
    }

    [Fact]
    public void Who_sits_down_before_a_low_table_leaves_on_it_what_lies_there()
    {
        using var town = Town.Open("apartment/bedroom");
        Script.Play(town, "look 3200; drag toadstool 3280 1146; take mia 2700 1130; shut drawer; drag mia toadstool; wait 4");
        town.Expect("dino").In("play-table/pond");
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
    // Flat behind pot and pan.
    [InlineData("apartment/kitchen", "knife", "drag knife 1230 640")]
    [InlineData("fire-station/quarters", "plate", "drag plate 4237 640")]
    // Behind the pan, though it was held over the pot.
    [InlineData("fire-station/quarters", "noodle-bowl", "drag noodle-bowl 4147 640")]
    // Behind the drums, and whoever plays them.
    [InlineData("mall/third-floor", "suvi", "drag melisande drum-kit/stool; wait 1; drag suvi 4120 840")]
    [InlineData("mall/third-floor", "suvi", "drag melisande drum-kit/stool; wait 1; drag suvi 4120 640")]
    // Behind the tool that has dug it up, or the candle that has fired the cannon.
    [InlineData("garden/orchard", "bone", "hold shovel over pit 3; let go")]
    [InlineData("garden/orchard", "bone", "hold hedge-shears over pit 3; let go")]
    [InlineData("castle/yard", "cannon-ball-2",
        "drag cannon-ball cannon; wait 1; tap house-candle; hold house-candle over cannon 1; let go")]
    // On the floor, behind a friend who was put down on the same spot.
    [InlineData("apartment/hall", "sam", "use mouse; take sam 1200 1100; take omar 1200 1100; shut drawer")]
    // Behind two friends, of whom the second had not made way for what little the first had left in sight.
    [InlineData("farm/fields", "shovel", "drag wiebke 1063 1024; wait 1; drag pelle 1145 1025")]
    [InlineData("apartment/kitchen", "ball", "drag mia 547 1139; wait 1; drag sam 620 1112")]
    // In a hand, behind an abacus.
    [InlineData("school/classroom", "apple", "use mouse; press 501 771; move 1000 900; let go")]
    // Behind the hedge, far from the floor on which she had danced.
    [InlineData("apartment/roof", "tara", "drag tara second-dance-floor; look 2200; wait 15")]
    // Behind the chest from which a mere tap had taken it.
    [InlineData("garden/orchard", "key", "look 5800; tap root-chest; tap root-chest; wait 1; tap root-chest/key")]
    // On a long rack, out of its sight.
    [InlineData("princess/chamber", "shoes-glass", "drag shoes-glass 628 478")]
    // In a hand behind a teapot, and behind a neighbour, once the arm was raised.
    [InlineData("princess/kitchen", "crown-bread", "drag crown-bread amarantha/LHand_Script")]
    [InlineData("space/port", "moon-ball", "look 1100; drag moon-ball orbita/LHand_Script")]
    // In a hand behind a neighbour at the same wall, also of two who have come down a slide before it.
    [InlineData("monsters/garden", "fuzzle", "drag zwick 3928 700; drag lulu 3798 700; drag fuzzle zwick/RHand_Script")]
    [InlineData("monsters/garden", "eye-ball", "drag zwick 3928 700; drag lulu 3798 700; drag eye-ball zwick/RHand_Script")]
    [InlineData("monsters/garden", "fuzzle", "drag zwick tongue-slide; drag lulu tongue-slide; drag fuzzle tongue-slide")]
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
