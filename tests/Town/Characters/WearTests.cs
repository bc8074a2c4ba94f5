/*
 * Checks what worn things do to a person and to the room: hair that is pressed or hidden, bodies
 * made unseen, tints over the view, jewellery and lenses that find their side, and carriers that
 * shrink a rider. Open puts the people and the things on the floor, and a test drags them
 * together. Most results are read through Drawn, which looks at the finished picture and so also
 * notices what is transparent or switched off. Effects fade in and out, so the waits belong to the
 * checks, and restarts show that an effect is rebuilt from what is worn.
 */
using Wuvi.Characters;
using Wuvi.Characters.Accessories;
using Wuvi.Characters.Effects;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Eyes;

namespace Wuvi.Tests.Play.Characters;

public class WearTests
{
    static Playtime Open(string people, params string[] things) =>
        Town.Open(Fixtures.Room, PeopleTests.Flat(people, PeopleTests.Lying(things)));

    static CharacterBehaviour Ana(Playtime town) => town.Find<CharacterBehaviour>("ana");

    /// <summary>All sprites that really reach the picture.</summary>
    static List<string> Drawn(Playtime town)
    {
        // The stamps keep the order in which they are painted and repeat a sprite that is painted
        // twice. The tests of the swim ring and of the veil rely on that.
        var picture = new Picture();
        picture.Take(town.Stage);
        return [.. picture.Stamps.ToArray().Select(stamp => stamp.Sprite.Name)];
    }

    /// <summary>
    /// The bun is the hair Ana comes with, so this only makes sense in a room where she is the one
    /// with it.
    /// </summary>
    static bool HasHair(Playtime town) => Drawn(town).Contains("people/hair-bun#hairWear");

    /// <summary>
    /// The alpha has to be exactly 1, so a fade that has almost ended does not count yet.
    /// </summary>
    static bool IsWhollySeen(Playtime town) => Ana(town).Rig.Joints.All(joint => joint.Node.Flourish.Alpha == 1);

    /// <summary>
    /// An alpha of 0 means that the room is not tinted, whatever the other channels say.
    /// </summary>
    static Tint RoomTint(Playtime town) => ViewTint.Over(town.Scene.Camera).Colour;

    [Fact]
    public void Under_a_helmet_the_hair_shrinks_away_also_in_bed_and_tomorrow_and_is_back_when_it_comes_off()
    {
        using var town = Open("ana", "clothes/helmet-knight");
        // The finger is lifted directly so that the time after it can be counted: at 0.2 seconds
        // the hair is still shrinking and visible, at 0.5 it is gone.
        town.Drag("helmet-knight").Over(Ana(town)).Finger.Lift().Wait(0.2f);
        Assert.True(HasHair(town));
        Assert.False(HasHair(town.Wait(0.3f)));
        town.Drag("ana").Onto("bed").Restart().Expect("helmet-knight").In("ana");
        Assert.False(HasHair(town));
        town.Drag("helmet-knight").To(1200, 1100);
        Assert.True(HasHair(town));
    }

    [Theory]
    [InlineData("clothes/helmet-knight")]
    [InlineData("studio/wig-rainbow")]
    public void A_headscarf_stays_on_under_a_helmet_and_under_a_wig(string hat)
    {
        using var town = Open("samira", hat);
        // The wait is longer than hair needs to shrink away, so a headscarf that was wrongly
        // treated as hair would be gone by now.
        town.Drag(hat.Split('/')[1]).Onto("samira").Wait(2);
        Assert.Contains("people/hair-headscarf#hairWear", Drawn(town));
    }

    [Theory]
    [InlineData("hat-cap", true)]
    [InlineData("hat-bow", false)]
    public void A_bun_is_pressed_under_a_cap_but_not_under_a_bow(string hat, bool presses)
    {
        using var town = Open("ana", "clothes/" + hat);
        var bun = Ana(town).Rig["hairWearBack"].Skin.Node;
        town.Drag(hat).Onto("ana");
        // A height below 0.8 of the usual counts as pressed. The exact rest pose is demanded only
        // once the hat is off.
        Assert.Equal(presses, bun.Flourish.Stretch.Y < 0.8f);
        town.Drag(hat).ToAFreeSpot();
        Assert.Equal(Pose.Rest, bun.Flourish);
    }

    [Fact]
    public void The_vanishing_hat_leaves_only_itself_and_the_eyes_and_what_is_unseen_cannot_be_grabbed()
    {
        using var town = Open("ana", "clothes/hat-vanishing");
        town.Drag("cup").Onto("ana/LHand_Script").Drag("hat-vanishing").Onto("ana").Wait(1.5f);
        // The restart stands in the loop's step, so the first round looks at the same day and the
        // second at the next. One more restart follows before the hat is taken off.
        for (int day = 0; day < 2; day++, town.Restart())
        {
            Assert.Contains("clothes/hat-vanishing#body", Drawn(town));
            var left = Drawn(town).Where(name => name.StartsWith("people/")).ToList();
            // Two sprites of the body are left and both are eyeballs. The hat passes the filter
            // unnoticed because its name begins with clothes/.
            Assert.Equal((2, 2), (left.Count, left.Count(name => name.EndsWith("Ball"))));
            // The cup in her hand is as unseen as she is, and a finger must not get hold of it by
            // chance.
            Assert.Null(town.TryReach(town.Find<IObject>("cup"), toCarry: true));
        }
        town.Drag("hat-vanishing").ToAFreeSpot().Wait(1).Expect("cup").IsWithinReach();
        Assert.True(IsWhollySeen(town));
    }

    [Fact]
    public void A_spell_of_ten_seconds_wears_off_unless_the_vanishing_hat_is_put_on_meanwhile()
    {
        using var town = Open("ana", "clothes/hat-vanishing");
        Ana(town).InvisibleToVisible();
        // Nine seconds is still inside the spell, so nothing of her may show yet.
        Assert.DoesNotContain(Drawn(town.Wait(9)), name => name.StartsWith("people/"));
        town.WaitUntil(() => IsWhollySeen(town), "all of her is seen again");
        Ana(town).InvisibleToVisible();
        town.Wait(2).Drag("hat-vanishing").Onto("ana");
        // A second spell is cast with the hat already on. Twelve seconds later both spells have
        // run out, and she has to stay unseen because the hat is still worn: the end of a spell
        // may not undo the hat.
        Ana(town).InvisibleToVisible();
        Assert.False(HasHair(town.Wait(12)));
        Assert.Contains("clothes/hat-vanishing#body", Drawn(town));
    }

    [Fact]
    public void No_outfit_leaves_legs_bare_from_the_waist_and_merfolk_wear_nothing_across_their_tail()
    {
        using var town = Fixtures.OpenRoom("""
            "people": [{ "is": "people/ana", "at": [600, 1100] }, { "is": "people/lea", "at": [1100, 1100] },
                       { "is": "mermaids/kelpo", "at": [1600, 1100] }]
            """);
        // The sprites on the hips and on both parts of the right leg are collected; bones without
        // cloth are dropped, so an empty list means bare.
        List<string> BelowTheWaist(string name) => [.. ((string[])["lowerBody", "RULeg", "RLLeg"])
            .Select(bone => town.Find<CharacterBehaviour>(name).Rig[bone].Cloth.sprite?.Name).OfType<string>()];
        // The outfits are found by searching the content for templates with body wear, so a new
        // outfit is tested without being listed here.
        var outfits = Playtime.SharedContent.Files.All(AssetKind.Template)
            .Where(asset => asset.ReadJson()["BodyWear"] != null && !Fixtures.Bases.Contains(asset.Guid))
            .Select(asset => town.Stage.Content.FindTemplate(asset.Guid)!.Get<BodyWear>()!).ToList();
        // Without this check an empty search would let the loop below pass with nothing tested.
        Assert.NotEmpty(outfits);
        // What a model takes off is gone, and does not fill the floor.
        foreach (var person in town.Stage.Root.GetAllBelow<CharacterBehaviour>()) person.isEditMode = true;
        foreach (var outfit in outfits)
        {
            // Outfits for a belly go to Lea and the others to Ana, since a person refuses what
            // does not fit and the next check would fail for the wrong reason.
            string name = outfit.isPregnantCloth ? "lea" : "ana";
            Assert.True(town.Scene.Spawn(outfit, default).OnHandleInteractor(town.Find<IEntity>(name)), outfit.PrefabGuid);
            Assert.True(BelowTheWaist(name).Count > 0, outfit.PrefabGuid);
        }
        // These tops are for merfolk. They may cover the upper body, but nothing may be drawn
        // where Kelpo has the tail.
        foreach (string top in (string[])["kelp-vest", "shell-top"])
            town.Scene.Spawn(outfits.Single(outfit => outfit.PrefabGuid == "mermaids/" + top), default)
                .OnHandleInteractor(town.Find<IEntity>("kelpo"));
        Assert.Empty(BelowTheWaist("kelpo"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    [InlineData(40)]
    public void However_fast_things_go_on_and_off_and_whenever_the_child_leaves_nobody_stays_bald_unseen_or_tinted(int ticks)
    {
        string[] things = ["helmet-dino", "hat-vanishing", "hat-princess", "glasses-3d", "glasses-rosy", "swim-ring"];
        using var town = Open("ana", [.. things.Select(name => "clothes/" + name)]);
        int count = town.Inventory().Count;
        // The seed is the number of the case, so each case repeats the same sequence on each run
        // and a failure can be followed up.
        var chance = new Random(ticks);
        for (int step = 1; step <= 80; step++)
        {
            var thing = town.Find<Wearable>(things[chance.Next(things.Length)]);
            // Each step turns one thing round: what is worn comes off, and what lies about goes
            // on. Few ticks in between mean that one effect begins before the last has ended.
            if (thing.IsWorn) Ana(town).Shed(thing);
            else Assert.True(thing.OnHandleInteractor(Ana(town)));
            town.Tick(ticks);
            // The town is killed at steps 20, 40, 60 and 80 and left at 30 and 60, so both happen
            // at step 60. The things are looked up anew in each step for that reason.
            if (step % 20 == 0) town.KillAndRestart();
            if (step % 30 == 0) town.LeaveAndReturn();
        }
        foreach (var thing in town.Things.OfType<Wearable>().Where(thing => thing.IsWorn)) Ana(town).Shed(thing);
        town.Wait(3);
        // With everything off and three seconds gone by, no trace may be left, and the inventory
        // must be as large as at the start, with nothing lost or doubled.
        Assert.Equal((true, true, 0f, count), (HasHair(town), IsWhollySeen(town), RoomTint(town).A, town.Inventory().Count));
        Assert.DoesNotContain("clothes/princess-veil#body", Drawn(town));
    }

    [Fact]
    public void A_veil_comes_with_its_hat_also_in_place_of_another_hat_and_tomorrow()
    {
        using var town = Open("ana", "clothes/hat-propeller", "clothes/hat-princess");
        town.Drag("hat-propeller").Onto("ana");
        // The propeller runs one clip while it is worn and goes back to the other when the new hat
        // pushes it off.
        Assert.Equal("anim1", town.Find<Animator>("hat-propeller").CurrentClip);
        town.Drag("hat-princess").Onto("ana").Expect("hat-propeller").OnTheFloor();
        Assert.Equal("anim0", town.Find<Animator>("hat-propeller").CurrentClip);
        // Single demands exactly one veil: none would mean that it was forgotten, and two that it
        // was added again by the restart.
        Assert.Single(Drawn(town), "clothes/princess-veil#body");
        Assert.Single(Drawn(town.Restart()), "clothes/princess-veil#body");
    }

    [Theory]
    [InlineData("clothes/glasses-butterfly")]
    [InlineData("clothes/medal-gold")]
    [InlineData("fire-station/badge-hero")]
    public void A_thing_with_two_looks_shows_the_second_only_on_somebody_and_is_had_where_it_is_seen(string thing)
    {
        using var town = Open("ana", thing);
        string name = thing.Split('/')[1];
        IObject FirstMet(Vector2 point) => town.Scene.iInputSystem!.OverlappingListeners(point).First();
        // Exactly one sprite of the thing may be drawn, and the part of its name behind the #
        // tells which look it is.
        string Look() => Assert.Single(Drawn(town), drawn => drawn.Contains(name)).Split('#')[1];
        town.Drag(name).Onto("ana").Restart();
        Assert.Equal("worn", Look());
        var nose = Ana(town).Rig["nose"].Node.Position.AsVector2();
        var picture = town.Find<IObject>(name).Node.GetBelow<SpriteRenderer>()!.Bounds;
        // At the nose the touch has to meet Ana herself, even though the thing may reach over it.
        // Close to the right edge of its picture, 0.1 inside, it has to meet the thing.
        Assert.Equal([Ana(town), town.Find<IObject>(name)], new[] { nose, picture.Centre.SetX(picture.Right - 0.1f) }.Select(FirstMet));
        town.Drag(name).ToAFreeSpot();
        Assert.Equal("body", Look());
    }

    [Fact]
    public void The_room_stays_tinted_until_the_last_tinting_glasses_are_off()
    {
        using var town = Open("ana sam", "clothes/glasses-rosy", "clothes/glasses-ocean");
        town.Drag("glasses-rosy").Onto("ana").Drag("glasses-ocean").Onto("sam").Wait(3);
        // The ocean glasses were put on last, and their blue wins over the rosy tint while both
        // are worn.
        Assert.True(RoomTint(town).B > RoomTint(town).R);
        town.Drag("glasses-ocean").ToAFreeSpot().Restart().Wait(4);
        // With the ocean glasses gone the rosy tint takes over again, at half strength, and does
        // so after a restart too.
        Assert.Equal((1, 0.5f), (MathF.Round(RoomTint(town).R, 2), MathF.Round(RoomTint(town).A, 2)));
        Assert.Equal(0, RoomTint(town.Drag("glasses-rosy").ToAFreeSpot().Wait(3)).A);
    }

    [Fact]
    public void In_the_drawer_nobody_is_unseen_or_tints_the_room_and_all_that_is_worn_comes_out_again()
    {
        string[] worn = ["clothes/hat-vanishing", "clothes/glasses-rosy", "clothes/swim-ring", "jewellery/earrings-hoops"];
        using var town = Open("ana", worn);
        foreach (string guid in worn) town.Drag(guid.Split('/')[1]).Onto("ana");
        // The hat and the glasses stay on her in the drawer, but their effects on her and on the
        // room are suspended.
        town.Wait(2).PutBack("ana").WaitUntil(() => Assert.Equal((true, 0f), (HasHair(town), RoomTint(town).A)));
        town.Restart().Browse("all").Wait(1);
        Assert.Equal((true, 0f), (HasHair(town), RoomTint(town).A));
        town.Take("ana").ToAFreeSpot().ShutDrawer().Wait(2);
        // Taken out again, she vanishes and tints the room once more, which shows that the effects
        // were only held back.
        Assert.Equal((false, true), (HasHair(town), RoomTint(town).A > 0.4f));
        // Both lists are sorted because the order of the nodes below her does not matter.
        Assert.Equal(worn.Order(), Ana(town).Node.GetAllBelow<Wearable>().Select(thing => thing.PrefabGuid).Order());
    }

    [Fact]
    public void Goggles_let_the_room_glow_in_three_colours_without_a_jump_and_then_stop()
    {
        using var town = Open("ana", "clothes/glasses-3d");
        town.Drag("glasses-3d").Onto("ana");
        // The tint is read on each tick for 27 seconds and multiplied by its alpha, which gives
        // the strength with which each channel reaches the eye.
        var glow = Enumerable.Range(0, Stage.TicksIn(27)).Select(_ => RoomTint(town.Tick()))
            .Select(tint => new Vector3(tint.R, tint.G, tint.B) * tint.A).ToList();
        Assert.All(Enumerable.Range(0, 3), part => Assert.Contains(glow, colour => colour[part] > 0.3f));
        // Neighbouring ticks may differ by less than 0.03, so a sudden change of colour fails even
        // if it lasts for one tick only.
        Assert.True(glow.Zip(glow.Skip(1), Vector3.Distance).Max() < 0.03f);
        Assert.Equal(default, glow[^1]);
    }

    [Fact]
    public void A_worn_frame_takes_two_lenses_and_keeps_each_on_its_side_wherever_it_goes()
    {
        // The pattern only gives the frame a name for reading both sides; it matches whatever is
        // found.
        using var town = Open("ana", "clothes/glasses-optician", "clothes/lens-red", "clothes/lens-green", "clothes/lens-swirl");
        (bool, bool) Sides() => town.Find<IOLensEyewear>("glasses-optician") is var frame ? (frame.leftside, frame.rightside) : default;
        // A frame that nobody wears takes no lens, so the red one drops to the floor.
        town.Drag("lens-red").Onto("glasses-optician").Expect("lens-red").OnTheFloor();
        town.Drag("glasses-optician").Onto("ana");
        foreach (string lens in (string[])["lens-red", "lens-green", "lens-swirl"]) town.Drag(lens).Onto("glasses-optician");
        town.Expect("lens-swirl").OnTheFloor();
        town.Restart().Drag("lens-red").ToAFreeSpot().Restart();
        // Red went to the left and green to the right, and the swirl found no room. With red taken
        // out, green has to stay on the right and not move up, also after a restart and when the
        // frame is taken off.
        Assert.Equal((false, true), Sides());
        town.Drag("glasses-optician").ToAFreeSpot().Restart().Expect("lens-green").In("glasses-optician");
        Assert.Equal(((false, true), 3), (Sides(), town.Things.OfType<IOLens>().Count()));
    }

    [Fact]
    public void The_swim_ring_goes_round_the_body_and_is_still_worn_on_a_chair_tomorrow()
    {
        using var town = Open("ana", "clothes/swim-ring");
        town.Drag("swim-ring").Onto("ana").Drag("ana").Onto("chair").Restart().Expect("swim-ring").In("ana");
        var ana = Ana(town);
        // Switching her off and on must not change the order in which the layers are painted.
        ana.Node.SetActive(false);
        ana.Node.SetActive(true);
        // The ring goes round her because its back is painted before the torso and its front after
        // it, with the fist on top of them all.
        string[] backToFront = ["clothes/swim-ring#back", "people/body#Torso", "clothes/swim-ring#front", "people/body#RFist"];
        Assert.Equal(backToFront, Drawn(town).Where(backToFront.Contains));
        Assert.Equal("clothes/swim-ring", Ana(town).ToJSON()["wearables"]!["waistWear"].Text("guid"));
    }

    [Fact]
    public void Jewellery_finds_its_place_is_there_tomorrow_and_earrings_pair_up_again()
    {
        using var town = Open("ana", "jewellery/earrings-hoops", "jewellery/clip-star", "jewellery/watch");
        town.Drag("earrings-hoops").Onto("ana").Drag("watch").Onto("ana/LHand_Script").Drag("clip-star").To(640, 810);
        var spot = town.Find<IObject>("clip-star").LocalPosition;
        // The clip is dropped at 640 while Ana stands at 600. The 40 between them are 0.4 units,
        // and it has to stay at that spot rather than snap to a fixed place.
        Assert.InRange(spot.X, 0.3f, 0.5f);

        // The watch was dropped on the hand but belongs on the wrist, and the clip has to keep its
        // spot while she lies in bed.
        town.Drag("ana").Onto("bed").Restart().Expect("watch").In("ana/LWrist_Script");
        var pair = town.Find<IOEarringAccessory>("earrings-hoops");
        Assert.Equal(spot, town.Find<IObject>("clip-star").LocalPosition);
        // Worn, the rings hang from the two ears, far apart; taken off, they move back to their
        // usual distance of 0.32.
        Assert.InRange(Vector3.Distance(pair.leftRing.Position, pair.rightRing.Position), 1.3f, 1.6f);
        town.Drag("ana").ToAFreeSpot().Drag(pair).ToAFreeSpot().Expect("earrings-hoops").OnTheFloor();
        Assert.Equal(0.32f, pair.rightRing.Position.X - pair.leftRing.Position.X, 0.001f);
        Assert.Null(Ana(town).ToJSON()["parts"].Entry("Earring_Script"));
    }

    [Fact]
    public void Earrings_come_off_by_the_other_ring_too_and_hang_from_the_finger()
    {
        using var town = Open("ana", "jewellery/earrings-hoops").Drag("earrings-hoops").Onto("ana");
        var pair = town.Find<IOEarringAccessory>("earrings-hoops");
        var ring = pair.rightRing.Get<SpriteRenderer>()!.Bounds.Centre;
        town.Hand.Press(town.Scene.Camera.ToView(ring)).Slide(300, -100, 20).Rest(0.5f);
        Assert.True(pair.IsSelected);
        // The pair is taken by one ring, yet its middle has to come under the finger, give or take
        // 2 in the view.
        Assert.Equal(town.Hand.Position.X, town.Scene.Camera.ToView(pair.MainCollider.Bounds.Centre).X, 2f);
    }

    [Fact]
    public void Earrings_that_are_snatched_back_or_cleared_away_leave_no_ring_on_an_ear()
    {
        using var town = Open("ana", "jewellery/earrings-hoops");
        var pair = town.Find<IOEarringAccessory>("earrings-hoops");
        // Two ticks after the release the rings are still on their way to the ears, and this is
        // the moment at which the pair is taken back.
        town.Drag(pair).Over(Ana(town)).Finger.Lift().Tick(2);
        Ana(town).Shed(pair);
        town.Settle();
        // The right ring has to hang below the pair again, at 0.16, which is half the distance
        // between the two.
        Assert.Equal((pair.Node, 0.16f), (pair.rightRing.Parent, pair.rightRing.LocalPosition.X));
        town.Drag(pair).Onto("ana").Find<IEEarringHandler>("ana").ClearAll();
        Assert.DoesNotContain(Drawn(town.Tick()), name => name.Contains("earrings"));
    }

    [Theory]
    [InlineData("saucer", true, CharacterState.Rest)]
    [InlineData("balloon-basket", false, "happy_pose")]
    public void A_carrier_shrinks_one_rider_keeps_her_until_tomorrow_and_gives_her_back_whole(string carrier, bool showsArms, string clip)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "flying/{{carrier}}", "at": [1200, 700] }],
            "people": [{ "is": "people/ana", "at": [400, 1100] }, { "is": "people/mia", "at": [700, 1100] }]
            """);
        (bool, bool, bool, string?) Looks() => (
            Ana(town).LocalScale.X < 1, !Ana(town).Rig["RULeg"].IsHidden, !Ana(town).Rig["RFist"].IsHidden, Ana(town).animator.CurrentClip);
        // There is one seat, so Mia ends on the floor as long as Ana rides. She gets it after Ana
        // has left.
        town.Drag("ana").Onto(carrier).Drag("mia").Onto(carrier).Expect("mia").OnTheFloor();
        Assert.Equal((true, false, showsArms, clip), Looks());
        town.Restart().Expect("ana").In(carrier);
        Assert.Equal((true, false, showsArms, clip), Looks());
        town.Drag("ana").ToAFreeSpot().Wait(1).Drag("mia").Onto(carrier).Expect("mia").In(carrier);
        // Once out, Ana has her size, her legs, her arms and her resting clip back, whatever the
        // carrier hid.
        Assert.Equal((false, true, true, CharacterState.Rest), Looks());
    }

    [Theory]
    [InlineData("saucer"), InlineData("balloon-basket")]
    public void A_giant_with_long_legs_fits_a_carrier(string carrier)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "flying/{{carrier}}", "at": [1200, 700] }], "people": [{ "is": "people/ana", "at": [400, 1100] }]
            """);
        // The body and the legs are enlarged separately, so both scales have to be taken back for
        // the ride.
        Ana(town).weirdBehaviour.ScaleAnyTransform([CharacterWeirdBehaviour.Root], 1.5f, 1.5f, 0);
        Ana(town).weirdBehaviour.ScaleLegs(1.5f, 1.5f, 0);
        town.Wait(1.2f).Drag("ana").Onto(carrier);
        // In the carrier neither the swelling nor the lift of the legs may count. They are set
        // aside and not forgotten, since 1.5 returns when she gets out.
        Assert.Equal((Vector2.One, 0), (Ana(town).Rig.Swell, Ana(town).Rig.Lift));
        town.Drag("ana").ToAFreeSpot();
        Assert.Equal(1.5f, Ana(town).Rig.Swell.Y);
    }
    /// <summary>
    /// Lying about, the shoes answer a tap with a clip of their own. On the feet a different sprite
    /// is drawn, so the second value names what has to appear in the picture.
    /// </summary>
    [Theory]
    [InlineData("garden/boots", "garden/shoes-puddle#RFoot"), InlineData("haunted/goggle-slippers", "haunted/shoes-frog#RFoot")]
    [InlineData("bedroom/slippers", "bedroom/shoes-rabbit#RFoot")]
    public void Shoes_that_stamp_about_by_themselves_can_be_worn(string shoes, string worn)
    {
        using var town = Open("ana", shoes);
        string name = shoes.Split('/')[1];
        town.Tap(name).Expect(name).Plays("tapped");
        town.Drag(name).Onto("ana").Wait(1);
        Assert.Contains(worn, Drawn(town));
    }
}
