/*
 * Plays the garden scene and checks how its people, toys, food and plants answer to being dragged,
 * tapped and left alone. Nearly all tests start from the Open helper, which gives a fresh town
 * that has already run for 2.5; the jumping test opens its scene itself because it also runs on
 * the moon. Things that take their time are awaited with WaitUntil, which plays on until a
 * condition or an assertion holds. Restarts check what is kept, and objects are looked up again
 * after them.
 */
using Wuvi.Characters;
using Wuvi.Kit.Food;
using Wuvi.Kit.Toys;
using Wuvi.Worlds.Monsters.Garden;

namespace Wuvi.Tests.Play.Worlds.Monsters;

public class GardenTests
{
    [Fact]
    public void Lather_comes_where_the_soap_was_rubbed_and_only_there_and_goes_along()
    {
        using var town = Open();
        town.Drag("zwick").To(1540, 1080);
        var zwick = town.Find<CharacterBehaviour>("zwick");
        // The bounds are taken where zwick stands now; the lather's places are compared with them
        // before zwick is moved.
        var head = zwick.MainCollider.Bounds;
        var soap = town.Drag("snail-soap").Over(1100, 900);
        // No Lather yet counts as zero. The number is a baseline: bringing the soap here may have
        // left some already, and only what rubbing the empty air adds would be wrong.
        int passing = Lather(town)?.Count ?? 0;
        soap.Over(1180, 1000).Over(1100, 900).Over(1180, 1000);
        Assert.Equal(passing, Lather(town)?.Count ?? 0);
        soap.SweepAcross("zwick", 3);
        // Copied into a list so that both assertions look at the same places, though lather goes
        // on fading.
        var places = Lather(town)!.Places.ToList();
        Assert.NotEmpty(places);
        Assert.All(places, place => Assert.True(head.Contains(place)));
        soap.ToAFreeSpot();
        int before = Lather(town)!.Count;
        town.Drag("zwick").ToAFreeSpot();
        // Lather fades while zwick is carried, so the count may fall but not rise or vanish: with
        // 5 before, 1 to 5 pass, while 0 and 6 fail.
        Assert.InRange(Lather(town)!.Count, 1, before);
        // The bounds are read anew after the move, so lather left behind at the old place would
        // fail here.
        Assert.All(Lather(town)!.Places, place => Assert.True(zwick.MainCollider.Bounds.Contains(place)));
        town.WaitUntil(() => Assert.Equal(0, Lather(town)!.Count));
    }

    [Fact]
    public void Who_holds_a_lathered_baby_gets_lather_of_their_own()
    {
        using var town = Open();
        // Zwick is first moved aside and bea lathered on her own, so that the soap has not yet
        // touched zwick.
        town.Drag("zwick").ToAFreeSpot().Look(1500).Invite("daycare/bea").Drag("snail-soap").SweepAcross("bea", 3).ToAFreeSpot();
        town.Drag("bea").Onto("zwick/RHand_Script").Expect("bea").In("zwick/RHand_Script");
        Assert.NotNull(town.Find<IObject>("bea").Node.GetBelow<Lather>());
        town.Drag("snail-soap").SweepAcross("zwick", 3).ToAFreeSpot();
        // Bea must be out of zwick's hand before the check: the Lather helper searches everything
        // below zwick's node and could find hers instead. A missing Lather becomes an empty list,
        // which fails as it should.
        town.Drag("bea").ToAFreeSpot();
        Assert.NotEmpty(Lather(town)?.Places ?? []);
    }

    [Theory]
    [InlineData("zwick")]
    [InlineData("slime-ball")]
    [InlineData("fuzzle")]
    public void Everybody_and_everything_goes_down_the_tongue_and_gets_off_at_its_end(string who)
    {
        using var town = Open();
        var rider = town.Find<IObject>(who);
        float top = town.Node("tongue-slide/top").Position.X, end = town.Node("tongue-slide/end").Position.X;
        // Wherever on the slide the rider is let go, it must first come to the top. With the top
        // at X 2 and the end at 8, the wait ends below 2.6 and the ride has to finish beyond 7.
        town.Drag(who).Over(town.Find<IEntity>("tongue-slide/slide")).Finger.Lift()
            .WaitUntil(() => rider.Position.X < top + 0.6f, "it is at the top").Settle().Heard("tongue-slurps").Expect(who).OnTheFloor();
        Assert.True(rider.Position.X > end - 1);
        // Being dragged off once more shows that the slide has really let go of its rider.
        town.Drag(who).ToAFreeSpot().Expect(who).OnTheFloor();
    }

    [Fact]
    public void The_flowers_eat_food_and_nothing_else()
    {
        using var town = Open();
        town.Drag("sausage").Onto("snap-tulip").Heard("plant-munching");
        // The variable-free lookup still finds the eaten sausage, so being gone is read from
        // IsThere and not from a failed search.
        Assert.False(town.Find<IOEatableItem>("sausage").IsThere);
        town.Drag("slime-ball").Onto("snap-bell").Wait(1).Expect("slime-ball").OnTheFloor();
    }

    [Fact]
    public void A_picked_fruit_winks_and_another_grows_in_its_place()
    {
        using var town = Open().Wait(1);
        // Asks the branch afresh on every call, because the fruit hanging there changes. An empty
        // branch gives null.
        IObject? Hanging() => town.Find<IEntity>("fur-tree/left").Node.HeldObjects().FirstOrDefault();
        var fruit = Hanging()!;
        town.Drag(fruit).To(1200, 1090);
        // Without a parent the picked fruit belongs to no branch any more, and the branch stays
        // empty until a new one grows.
        Assert.Null(fruit.Parent);
        Assert.Null(Hanging());
        Assert.Equal("blink", fruit.Get<Animator>()!.CurrentClip);
        town.WaitUntil(() => Assert.NotNull(Hanging()));
        town.Restart().Wait(1);
        Assert.NotNull(Hanging());
    }

    [Fact]
    public void People_and_toys_bounce_side_by_side_and_the_toys_do_so_tomorrow()
    {
        using var town = Open();
        foreach (string name in (string[])["zwick", "eye-ball", "fuzzle", "hairy-worm"]) town.Drag(name).Onto("belly-trampoline");
        // Three of the four stay on the mat together; the worm, dropped last, ends on the floor.
        foreach (string name in (string[])["zwick", "eye-ball", "fuzzle"]) town.Expect(name).In("belly-trampoline");
        town.Expect("hairy-worm").OnTheFloor();
        town.Restart().Expect("fuzzle").In("belly-trampoline");
        var ball = town.Find<IObject>("eye-ball");
        float low = town.Find<IObject>("belly-trampoline").Bottom + 2;
        town.WaitUntil(() => ball.Bottom > low, "it flies").WaitUntil(() => ball.Bottom < low, "it comes down");
    }

    /// <summary>On the moon they rise the highest above their mat.</summary>
    [Theory]
    [InlineData("monsters/garden", "belly-trampoline")]
    [InlineData("museum/planets", "moon-ground")]
    public void Whoever_is_touched_or_left_high_in_the_air_goes_on_jumping(string scene, string mat)
    {
        using var town = Town.Open(scene).Wait(2.5f);
        // The mat's world position is turned into drawing units for Look, so the same line finds
        // the mat in either scene.
        town.Look(SceneLayout.ToDrawing(town.Node(mat).Position.AsVector2()).X).Invite("people/mia").Drag("mia").Onto(mat);
        RiseToTheTop().Tap(town.Find<IObject>("mia")).Settle().Expect("mia").In(mat);
        RiseToTheTop().Restart().Expect("mia").In(mat);

        Playtime RiseToTheTop()
        {
            var (mia, trampoline) = (town.Find<IObject>("mia"), town.Find<BouncingMat>(mat));
            // The highest point is worked out from the mat's own values, which lets one test serve
            // both mats. With node 1, mat 0.5 and jump 2 it is 3.5, and the wait ends above 3.45,
            // as a frame may miss the exact peak.
            float top = trampoline.Node.Position.Y + trampoline.matHeight + trampoline.jumpHeight;
            return town.WaitUntil(() => mia.Bottom > top - 0.05f, "she is at the top");
        }
    }

    [Fact]
    public void Every_fish_that_is_only_tapped_lies_in_sight_before_the_puddle()
    {
        using var town = Open().Wait(1);
        List<IObject> caught = [];
        for (int i = 0; i < 3; i++)
        {
            // Takes the first fish that the puddle holds now. The wait after each tap gives it
            // time to have another, or the index would fail on an empty list.
            caught.Add(town.Find<IEntity>("fish-puddle/fish").Node.HeldObjects()[0]);
            town.Tap(caught[^1]).Wait(4.5f);
        }
        // Checked only after the third catch, so a later fish that covers an earlier one is
        // noticed too.
        Assert.All(caught, fish => Assert.NotNull(town.TryReach(fish, toCarry: true)));
    }

    [Fact]
    public void The_boat_has_room_for_one_and_sends_everybody_else_ashore()
    {
        using var town = Open();
        // Zwick takes the seat from fuzzle, but lulu does not get it from zwick, so the order of
        // the three drops is what is tested.
        town.Drag("fuzzle").Onto("slipper-boat/seat").Drag("zwick").Onto("slipper-boat/seat").Drag("lulu").Onto("slipper-boat/seat");
        town.Expect("zwick").In("slipper-boat/seat");
        town.Expect("lulu").OnTheFloor();
        town.Expect("fuzzle").OnTheFloor();
        town.Restart().Expect("zwick").In("slipper-boat/seat");
    }

    [Fact]
    public void The_mouth_hands_out_its_toys_in_turn_until_it_has_no_more()
    {
        using var town = Open();
        // Three toys in a fixed turn, gone through twice, make the whole supply of six.
        string[] expected = ["fuzzle", "bone-rattle", "snap-teeth", "fuzzle", "bone-rattle", "snap-teeth"];
        foreach (string toy in expected)
        {
            // Compared by difference, as toys of the same name may already be in the scene, and
            // from the second round on surely are.
            int before = town.HowMany(toy);
            town.Tap("giving-mouth").Wait(1).Tap("giving-mouth").Wait(0.5f);
            Assert.Equal(before + 1, town.HowMany(toy));
            town.Drag(town.Newest(toy)).ToAFreeSpot();
        }
        // With the six handed out, one more tap must add nothing of any name, so all things are
        // counted.
        int all = town.Scene.Things.Count;
        town.Tap("giving-mouth").Wait(1);
        Assert.Equal(all, town.Scene.Things.Count);
    }

    [Fact]
    public void Food_lights_the_fire_which_burns_down_when_it_is_left_alone()
    {
        using var town = Open().Wait(1);
        var fish = town.Find<IEntity>("fish-puddle/fish").Node.HeldObjects()[0];
        town.Drag(fish).Onto("tooth-fire/left").Wait(1).Expect("tooth-fire").Shows("flames");
        town.Wait(25).Expect("tooth-fire").Shows("flames");
        Assert.Equal(0, town.HowMany("wink-fish"));
        // The cooked fish goes by another name than the raw one, so it is addressed by that.
        // Taking the food away puts the fire out.
        town.Drag("wink-fish-cooked").ToAFreeSpot().Wait(1).Expect("tooth-fire").Hides("flames");
        // A tap lights the fire without food. It still burns after 10 but must go out by itself,
        // unlike the fire with a fish on it, which burned on after 25.
        town.Tap("tooth-fire/fire").Wait(10).Expect("tooth-fire").Shows("flames");
        town.WaitUntil(() => town.Expect("tooth-fire").Hides("flames"));
    }

    [Fact]
    public void Nobody_knocks_at_the_tree_while_its_friends_are_out()
    {
        using var town = Open();
        town.Tap("bat-tree").Heard("bats-flutter").Wait(1);
        // Asked with toCarry false, so this is about tapping: null means that no point of the tree
        // answers a finger while the bats are out.
        Assert.Null(town.TryReach(town.Find<IObject>("bat-tree"), toCarry: false));
        town.WaitUntil(() => town.Expect("bat-tree").Hides("one"));
        town.Tap("bat-tree").Heard("bats-flutter");
    }

    [Fact]
    public void Food_lies_on_the_mat_where_it_was_put_and_is_found_there_again()
    {
        using var town = Open();
        town.Drag("corn").To(700, 1060).Expect("corn").In("patch-mat");
        // Remembered before the restart, because the corn is looked up anew afterwards.
        var place = town.Find<IObject>("corn").Position;
        town.Restart().Expect("corn").In("patch-mat");
        // Only X and Y are compared, with 0.05 allowed; depth is left out.
        Assert.True(Vector2.Distance(place.AsVector2(), town.Find<IObject>("corn").Position.AsVector2()) < 0.05f);
    }

    [Fact]
    public void What_is_dropped_on_the_shut_basket_lies_in_sight_before_it()
    {
        using var town = Open();
        town.Drag("corn").Onto("snore-basket").Expect("corn").IsWithinReach();
        town.Tap("snore-basket").Drag("corn").Onto("snore-basket").Expect("corn").In("snore-basket");
    }

    static Playtime Open() => Town.Open("monsters/garden").Wait(2.5f);

    /// <summary>
    /// Gives null as long as nothing below zwick's node carries lather, which the callers either
    /// turn into zero or rule out first.
    /// </summary>
    static Lather? Lather(Playtime town) => town.Find<CharacterBehaviour>("zwick").Node.GetBelow<Lather>();
}
