/*
 * Plays through the dinosaur hall: the skeleton, the pottery pit, the rock, the chest, the bush
 * and the broom. xUnit makes a new instance for each test, so the town field is a freshly opened
 * room each time and Dispose closes it. The puzzle and its loose bones are looked up at each use,
 * which lets a test go on asking for them after a restart or a journey. Several tests end with
 * such a return, to check that rewards are kept once and not doubled.
 */
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Puzzles;
using Wuvi.Worlds.Museum;

namespace Wuvi.Tests.Play.Worlds.Museum;

public sealed class DinosaurTests : IDisposable
{
    readonly Playtime town = Town.Open("museum/dinosaurs").Wait(2.5f);

    DinoPuzzle_minigame Puzzle => town.Find<DinoPuzzle_minigame>("skeleton");

    /// <summary>
    /// A bone without a parent is loose; one in its place hangs on the skeleton. FindAll makes a
    /// new list, so a loop over it may put the bones in place as it goes.
    /// </summary>
    List<DinoPuzzlePiece> LooseBones => Puzzle.puzzlepieces.FindAll(bone => bone.Parent == null);

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_last_bone_wakes_the_dinosaur()
    {
        var loose = LooseBones;
        Assert.InRange(loose.Count, 6, 7);
        // The first bone is tried on the second one's place and must still be loose afterwards.
        town.Drag(loose[0]).Onto($"skeleton/{loose[1].Name}Place").Wait(1);
        Assert.Null(loose[0].Parent);
        foreach (var bone in loose)
        {
            // The tap comes before each bone is placed, so the skeleton is shown to be silent even
            // with a single bone missing.
            town.Tap("skeleton").Heard("long-neck", times: 0).Drag(bone).Onto($"skeleton/{bone.Name}Place");
        }
        town.Wait(1).Heard("long-neck", times: 1);
        Assert.True(Puzzle.animatedDino.ActiveInTree);
        town.Tap("skeleton").Heard("long-neck", times: 1);
    }

    /// <summary>It is bones again at the next visit, but its little one stays, and who rode on it is not lost with it.</summary>
    [Fact]
    public void The_woken_dinosaur_carries_two_and_leaves_its_little_one()
    {
        Wake();
        town.Drag("linnea").Onto("skeleton/front").Drag("konrad").Onto("skeleton/back").Wait(1);
        town.Expect("linnea").In("skeleton/front");
        town.Expect("konrad").In("skeleton/back");
        town.Expect("skeleton/dino").Plays("ride");
        town.Restart().Wait(2.5f);
        Assert.InRange(LooseBones.Count, 6, 7);
        foreach (string who in (string[])["linnea", "konrad", "little-long-neck"]) town.Expect(who).OnTheFloor().IsWithinReach();
        Wake();
        // The little one from the first waking is still here, and the second waking must not add
        // another.
        Assert.Equal(1, town.HowMany("little-long-neck"));

        void Wake()
        {
            foreach (var bone in LooseBones) town.Drag(bone).Onto($"skeleton/{bone.Name}Place");
            town.Wait(1);
        }
    }

    [Fact]
    public void A_stone_answers_a_tap_and_the_hammer()
    {
        // Two different stones are used, so the animation seen on the second can come from the
        // hammer alone and is not left over from the tap.
        town.Tap("stone-two").Expect("stone-two").Plays("tapped");
        town.Drag("hammer").Onto("stone-one").Expect("stone-one").Plays("tapped");
    }

    /// <summary>The hammer does not get out of the lift in a bag in somebody's hand, and is not missing afterwards.</summary>
    [Fact]
    public void Every_visit_finds_every_bone_and_the_hammer_once_wherever_they_were_carried()
    {
        // The satchel is made from a bedroom template so that the hammer can travel nested: in the
        // bag, the bag in flora's hand, and flora in the lift.
        var bag = town.Scene.Make(town.Stage.Content.FindTemplate("bedroom/satchel")!.Get<IObject>()!, new(54, -4, -10));
        var hammer = town.Find<Hammer>("hammer");
        town.Drag(LooseBones[0]).ToAFreeSpot().Tap("satchel").Wait(0.5f).Drag(hammer).Onto("satchel/inside").Wait(1);
        Assert.True(hammer.Node.IsWithin(bag.Node));
        town.Drag("satchel").Onto("flora/LHand_Script").Wait(1);
        Assert.True(hammer.Node.IsWithin(town.Node("flora")));
        town.Tap("lift").Wait(1).Drag("flora").Onto("lift");
        town.Tap(town.Find<IObject>("lift/art"));
        town.WaitUntil(() => town.SceneName == "museum/art", "the lift has arrived").Settle().Wait(2);
        Assert.Equal(1, town.HowMany("satchel"));
        // The bag has arrived once, but without the hammer in it.
        Assert.Empty(town.Scene.Objects.OfType<Hammer>());

        town.GoTo("museum/dinosaurs").Wait(2.5f);
        // Ten bones in all with six or seven loose means that three or four are already in place.
        // Counting them all shows whether the bone carried off earlier was lost or doubled.
        Assert.Equal(10, town.Scene.Objects.OfType<DinoPuzzlePiece>().Count());
        Assert.InRange(LooseBones.Count, 6, 7);
        Assert.All(LooseBones, bone => Assert.InRange(bone.Position.X, 1, 22));
        town.Drag("hammer").Onto("diamond-rock");
    }

    [Fact]
    public void Mud_comes_off_layer_by_layer_and_the_shards_make_a_vase()
    {
        var pit = town.Find<MudPot>("pottery/shardA");
        var home = pit.Position;
        // The lump must still show before the second tap, so one tap is too few; after the second
        // it is gone and the crust shows.
        for (int tap = 0; tap < 2; tap++)
        {
            town.Expect("pottery/shardA").Shows("lumpA");
            town.Tap("pottery/shardA");
        }
        town.Expect("pottery/shardA").Hides("lumpA").Shows("crustA");
        // Holding the brush over the shard for 3.5 seconds takes off what is left, without further
        // taps.
        town.Drag("dig-brush").HoldOver("pottery/shardA", 3.5f).ToAFreeSpot();
        Assert.True(pit.IsClean);
        // Let go elsewhere, or over another's place, it goes home.
        town.Heard("wrong", times: 0).Drag(pit).Onto("pottery/shardFPlace").Wait(1).Heard("wrong");
        Assert.Equal(home, pit.Position);

        foreach (char shard in "ABCDEF")
        {
            // The limit of 18 taps keeps a shard that never comes clean from looping forever.
            // Shard A was brushed before and needs none.
            for (int tap = 0; tap < 18 && !town.Find<MudPot>($"pottery/shard{shard}").IsClean; tap++) town.Tap($"pottery/shard{shard}");
            // Checked before each shard is placed, so five shards are not enough to win.
            town.Heard("win", times: 0).Drag($"pottery/shard{shard}").Onto($"pottery/shard{shard}Place").Wait(1);
        }
        town.Heard("win").Expect("pottery").Shows("bunch");
        town.Restart();
        // The vase outlasts the restart and is there once; names are compared by their beginning.
        Assert.Single(town.Scene.Objects, thing => thing.Name.StartsWith("little-vase"));
    }

    [Fact]
    public void The_hammer_needs_a_while_for_each_layer_of_the_rock()
    {
        var hammer = town.Find<IObject>("hammer");
        // The holds step through the layers: 0.2 seconds leave the rock whole, 1.2 crack it and
        // 3.2 free the diamond. In between, the hammer is put down away from the rock.
        town.Drag(hammer).HoldOver("diamond-rock", 0.2f).To(4560, 1100).Expect("diamond-rock").Shows("whole");
        town.Drag(hammer).HoldOver("diamond-rock", 1.2f).To(4560, 1100).Expect("diamond-rock").Shows("cracked");
        town.Drag(hammer).HoldOver("diamond-rock", 3.2f).To(4560, 1100).Expect("big-diamond").IsWithinReach();
        town.Restart().Wait(2.5f).Expect("diamond-rock").Shows("whole");
        // The rock is whole again, but the diamond already won is not doubled.
        Assert.Equal(1, town.HowMany("big-diamond"));
    }

    [Fact]
    public void The_chest_raises_its_treasures_and_the_bush_its_dinosaur()
    {
        town.Expect("hat-tiara").IsShutAway();
        town.Tap("jewel-chest").WaitUntil(() => town.Expect("hat-tiara").IsWithinReach());
        // The second tap shuts the chest, and the tiara is snatched 0.2 seconds later while the
        // chest is still closing. It must stay outside and lose its mask, while the bracelet sinks
        // back with the rest.
        town.Tap("jewel-chest").Wait(0.2f).Drag("hat-tiara").ToAFreeSpot().Expect("hat-tiara").OnTheFloor();
        Assert.Null(town.Find<IObject>("hat-tiara").Node.GetBelow<SpriteRenderer>()!.mask);
        town.Wait(2).Expect("bracelet-gem").IsShutAway();

        var rex = town.Find<IObject>("dino-bush/rex");
        // The height at rest is noted first: rex must rise more than 1.5 above it and later come
        // back to within 0.01 of it.
        float hidden = rex.Position.Y;
        // In the middle, where it sits unseen.
        town.Hand.Press(town.Scene.Camera.ToView(town.Find<IObject>("dino-bush").TouchCollider.Bounds.Centre)).Lift()
            .WaitUntil(() => rex.Position.Y > hidden + 1.5f, "the dinosaur has come up")
            .Heard("rex-peep");
        town.WaitUntil(() => Assert.Equal(hidden, rex.Position.Y, 0.01f));
    }

    [Fact]
    public void The_broom_sweeps_while_it_is_carried_and_stands_only_on_the_ground_or_in_its_bucket()
    {
        var broom = town.Drag("broom").Over(2200, 700);
        town.Expect("broom").Plays("anim1");
        broom.ToAFreeSpot().Expect("broom").Plays("anim0").OnTheFloor();
        // Konrad does not take the broom, so it ends on the floor and not in a hand.
        town.Drag("broom").Onto("konrad").Wait(1).Expect("broom").OnTheFloor();
        town.Drag("broom").Onto("broom-bucket").Wait(1).Expect("broom").In("broom-bucket");
        // The tapped frame must still play anim1 after the restart.
        town.Tap("pottery-frame").Restart().Expect("pottery-frame").Plays("anim1");
        town.Expect("broom").In("broom-bucket");
    }
}
