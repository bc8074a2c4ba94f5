/*
 * Plays the castle yard: cannon and bow, the candles, the heavy door, the animals, the balance,
 * the measuring bar and the king's staff. Each test opens its own town through Open and closes it
 * through its using declaration. Things are found by name, or through All where several of a kind
 * have to be counted or told apart. After Restart or LeaveAndReturn the tests look things up
 * again, because what they held belongs to the visit before.
 */
using Wuvi.Kit.Magic;
using Wuvi.Worlds.Castle.Yard;

namespace Wuvi.Tests.Play.Worlds.Castle;

public sealed class YardTests
{
    static Playtime Open() => Town.Open("castle/yard").Wait(2.5f);

    /// <summary>
    /// Collects what is of type T below the scene's root at the moment of the call. A test that
    /// follows single things keeps the list, so a balloon that is switched off by a hit can still
    /// be asked. A test that counts after a new visit calls this again.
    /// </summary>
    static List<T> All<T>(Playtime town) where T : class => town.Scene.Node.GetAllBelow<T>();

    [Fact]
    public void The_cannon_wants_a_ball_and_a_burning_candle_and_hits_what_the_dots_show()
    {
        using var town = Open();
        var cannon = town.Find<IOCanon>("cannon");
        Assert.True(town.Find<IOCandle>("house-candle").IsLit);
        // The candle is lit at the start, so this tap puts it out. It stays out for the next try
        // with the ball loaded, and the tap after target-melon lights it again.
        town.Tap("house-candle").Drag("house-candle").HoldOver("cannon", 0.5f).LetGo();
        Assert.False(cannon.iscarryball);
        town.Drag("cannon-ball").Onto("cannon");
        Assert.True(cannon.iscarryball);
        // An unlit candle does nothing.
        town.Drag("house-candle").HoldOver("cannon", 0.3f).LetGo().Heard("cannon-bang", times: 0);
        town.Tap("target-melon").Tap("house-candle").Drag("house-candle").HoldOver("cannon", 0.3f).LetGo().Wait(1.5f).Heard("cannon-bang")
            .Heard("melon-splats");
        // The ball comes back by itself.
        town.WaitUntil(() => town.Expect("cannon-ball").IsWithinReach()).Drag("cannon-ball").Onto("cannon");
        // The ball that was shot can be loaded a second time, so it is a full ball again and not
        // just a picture of one.
        Assert.True(cannon.iscarryball);
    }

    [Fact]
    public void A_chosen_target_stays_the_target_and_a_sword_that_is_hit_falls_down_once_a_visit()
    {
        using var town = Open();
        var cannon = town.Find<IOCanon>("cannon");
        // Five seconds pass between choosing the sword and firing, so a target that moved on by
        // itself would be noticed.
        town.Tap("target-sword").Drag("cannon-ball").Onto("cannon").Wait(5);
        // The feather fires the cannon here, without a candle.
        town.Drag("tickle-feather").HoldOver("cannon", 0.3f).LetGo().Wait(4).Heard("sword-rattles");
        // The sword that was hit is taken off the list of targets, three of four. The next visit
        // has all four again.
        Assert.Equal(3, cannon.targetposition.Count);
        // Among the targets, the one that has fallen is the one that is no longer static.
        var fallen = All<IOCanonBallTarget>(town).Single(target => !target.isStatic);
        // Being borne by the main ground tells that it lies on the floor and has left its ledge.
        Assert.True(town.Scene.mainGround.Bears(fallen), "it is still on its ledge");
        town.Drag(fallen).ToAFreeSpot();
        Assert.True(town.Scene.mainGround.Bears(fallen));
        town.LeaveAndReturn();
        Assert.Equal(4, town.Find<IOCanon>("cannon").targetposition.Count);
        Assert.DoesNotContain(All<IOCanonBallTarget>(town), target => !target.isStatic);
    }

    [Fact]
    public void A_ledge_has_room_beside_what_is_shot_at()
    {
        using var town = Open();
        // The hammer is put on the ledge beside the melon. Both must stay within reach, and the
        // hammer must still be there after a restart.
        town.Drag("rock-hammer").To(4480, 460).Expect("rock-hammer").On("target-ledge/top").IsWithinReach();
        town.Expect("target-melon").IsWithinReach();
        town.Restart().Expect("rock-hammer").On("target-ledge/top");
    }

    [Fact]
    public void A_second_ball_pushes_the_first_out_and_an_empty_cannon_shows_no_dots()
    {
        using var town = Open();
        var cannon = town.Find<IOCanon>("cannon");
        var balls = All<IOCanonBall>(town);
        // Ball 1 pushes ball 0 out. Dragging ball 0 away afterwards must not empty the cannon,
        // since ball 1 is the one inside.
        town.Drag(balls[0]).Onto("cannon").Drag(balls[1]).Onto("cannon").Wait(1).Drag(balls[0]).ToAFreeSpot();
        Assert.True(cannon.iscarryball);
        town.Drag(balls[1]).ToAFreeSpot();
        Assert.False(cannon.iscarryball);
        // Whoever leaves while a ball is in the air finds all of them at the next visit.
        town.Drag(balls[1]).Onto("cannon");
        // Fires directly, without a candle, so that the visit can end 0.3 seconds into the flight.
        cannon.CanonTriggerTarget();
        town.Wait(0.3f).LeaveAndReturn();
        // The count from before the shot is the measure: the ball in the air may be neither lost
        // nor doubled, and it may not be back in the cannon.
        Assert.Equal(balls.Count, All<IOCanonBall>(town).Count);
        Assert.False(town.Find<IOCanon>("cannon").iscarryball);
    }

    [Fact]
    public void The_bow_takes_one_arrow_and_the_balloon_is_back_a_moment_later()
    {
        using var town = Open();
        var arrows = All<IOCastleBowArrow>(town);
        var balloons = All<IOBowTarget>(town);
        town.Tap("bow").Drag(arrows[0]).Onto("bow");
        Assert.True(town.Find<IOCastleBow>("bow").iscarrybow);
        // The bow is taken, so the second arrow must not become its child.
        town.Drag(arrows[1]).Onto("bow");
        Assert.IsNotType<IOCastleBow>(arrows[1].Parent);
        town.Tap("bow").WaitUntil(() => town.Heard("balloon-pops"));
        // A balloon that is hit is switched off and not removed. Exactly one may be off now, and
        // all are on again 1.5 seconds later.
        Assert.Single(balloons, balloon => !balloon.Node.ActiveSelf);
        town.Wait(1.5f);
        Assert.All(balloons, balloon => Assert.True(balloon.Node.ActiveSelf));
        // A finger on the arrow shoots as well, at the balloon that the dots have gone on to.
        town.Drag(arrows[1]).Over(town.Find<IOCastleBow>("bow")).Finger.Lift().Wait(2.8f).Tap(arrows[1])
            .WaitUntil(() => Assert.Equal("balloon-gold", Assert.Single(balloons, balloon => !balloon.Node.ActiveSelf).Name));
    }

    [Fact]
    public void Two_arrows_in_the_air_each_fly_to_their_balloon()
    {
        using var town = Open();
        var (bow, arrows) = (town.Find<IOCastleBow>("bow"), All<IOCastleBowArrow>(town));
        // A second finger holds arrow 1 over the bow while the first finger loads and shoots arrow
        // 0. That way it can be let go the moment it is needed.
        var next = town.Drag(arrows[1], finger: 1).Over(bow).Finger;
        town.Drag(arrows[0]).Over(bow).Finger.Lift().Wait(0.3f).Tap(bow).Wait(0.3f);
        // Arrow 1 is loaded and shot while arrow 0 is still flying. The single tick lets the bow
        // take it before the tap.
        next.Lift().Tick().Tap(bow).WaitUntil(() => arrows[0].IsAway, "the first has hit");
        // When the first arrow has hit, the second must still be on its way. If both shared one
        // target or one end of flight, both would be away here.
        Assert.False(arrows[1].IsAway);
        town.Wait(1.5f).Heard("balloon-pops", times: 2);
    }

    [Fact]
    public void One_candle_lights_the_other_and_sets_the_curtain_on_fire_once_each_time()
    {
        using var town = Open();
        IOCandle own = town.Find<IOCandle>("candle"), other = town.Find<IOCandle>("house-candle");
        // The tap puts the house candle out. The other candle is not burning yet, so holding it
        // there must light nothing.
        town.Tap(other).Drag(own).HoldOver("house-candle", 0.3f).To(4900, 1110);
        Assert.False(other.IsLit);
        // The tap lights the first candle and the touch lights the second, which makes the two
        // sounds counted below.
        town.Tap("candle").Drag(own).HoldOver("house-candle", 1).To(4900, 1110);
        Assert.True(other.IsLit);
        town.Heard("candle-lights", times: 2);
        // Also where the cannon or the curtain is behind the other.
        town.Drag(other).To(4010, 900).Tap(own).Drag(own).HoldOver("house-candle", 0.5f).To(4900, 1110).Expect("candle").InState(1);
        // The house candle is put out and laid near the curtain, so that the burning one meets
        // both in a single drag.
        town.Tap(other).Drag(other).To(5310, 900);
        // The flame passes the curtain twice without being let go, and the curtain may catch fire
        // once. The candle in between has to be lit all the same.
        town.Drag(own).HoldOver("curtain", 0.5f).HoldOver("house-candle", 0.5f).HoldOver("curtain", 0.5f).LetGo();
        town.Heard("curtain-burns", times: 1).Expect("curtain").Plays("anim1");
        Assert.True(other.IsLit);
        town.Restart().Expect("candle").InState(1);
    }

    [Fact]
    public void A_candle_that_was_carried_off_is_in_its_place_again_and_leaves_nothing_in_the_file_that_nobody_reads()
    {
        using var town = Open();
        float place = town.Find<IOCandle>("house-candle").Position.X;
        town.Drag("house-candle").ToAFreeSpot();
        // Everything that is saved needs a guid or an id, or it could not be matched to a thing
        // when it is read.
        Assert.All(town.Scene.ExportJSON().Items("items"), item => Assert.NotNull(item.Text("guid") ?? item.Text("id")));
        Assert.Equal(place, town.Restart().Find<IOCandle>("house-candle").Position.X);
    }

    [Fact]
    public void The_heavy_door_opens_only_for_quick_taps_and_is_found_open()
    {
        using var town = Open();
        var door = town.Find<IOSlidingDoor>("heavy-door");
        town.Expect("baby-dragon").IsShutAway();
        // Six taps with 1.6 seconds between them leave the door shut and bring up the hint. The
        // same six taps 0.2 seconds apart open it further down, so the pace decides and not the
        // number.
        for (int tap = 0; tap < 6; tap++) town.Tap(door).Wait(1.6f);
        Assert.True(door.isdoorclosed);
        town.Expect("heavy-door").Shows("hint");
        town.Wait(3);
        for (int tap = 0; tap < 6; tap++) town.Tap(door).Wait(0.2f);
        // The door is open when its current state has reached the last one.
        Assert.Equal(door.totalStates, door.currentState);
        town.Expect("heavy-door").Hides("hint");
        town.Wait(1).Drag("baby-dragon").ToAFreeSpot().Expect("baby-dragon").OnTheFloor();
        town.Restart().Wait(1);
        // Found open after the restart, without any tap.
        Assert.False(town.Find<IOSlidingDoor>("heavy-door").isdoorclosed);
        town.Drag("hat-crown").ToAFreeSpot().Expect("hat-crown").OnTheFloor();
    }

    [Fact]
    public void The_yak_eats_drinks_and_wears_one_thing_on_its_head_and_one_on_its_back()
    {
        using var town = Open();
        town.Drag("yak-helmet").Onto("yak/crown").Drag("yak-wings").Onto("yak/back");
        town.Expect("yak-helmet").In("yak/crown");
        town.Expect("yak-wings").In("yak/back");
        // On the crown the newcomer wins: the wreath takes the place and the helmet falls to the
        // floor. On the back the wings stay when the helmet is dropped there.
        town.Drag("yak-wreath").Onto("yak/crown").Wait(1).Expect("yak-wreath").In("yak/crown");
        town.Expect("yak-helmet").OnTheFloor();
        town.Drag("yak-helmet").Onto("yak/back").Expect("yak-wings").In("yak/back");
        town.Drag("cream-horn").Onto("yak/mouth").Heard("yak-munches");
        town.Heard("yak-pleased").Tap("yak/back").Wait(0.3f).Heard("yak-pleased");
        var bowl = town.Find<IOAnimalDrink>("yak-bowl");
        town.Drag("yak-bowl").HoldOver("yak/mouth", 3).LetGo();
        // Three seconds at the mouth take at least a tenth out of the bowl, which later fills up
        // again by itself.
        Assert.True(bowl.fillerRenderer.fill < 0.9f);
        town.WaitUntil(() => bowl.isFilled, "the bowl is full again");
        town.Restart().Expect("yak-wreath").In("yak/crown");
        town.Expect("yak-wings").In("yak/back");
    }

    [Fact]
    public void The_rat_fetches_what_is_on_its_plate_and_comes_back_for_more()
    {
        using var town = Open();
        int cheeses = town.HowMany("cheese");
        // The weight only looks like cheese by its name, and the plate must refuse it.
        town.Drag("weight-cheese").Onto("rat-plate").Expect("weight-cheese").IsWithinReach();
        // The second cheese is laid down after the boat has been heard for the first, and both
        // journeys have to end in a splash.
        town.Drag("cheese").Onto("rat-plate").Heard("boat-toots").Drag("cheese").Onto("rat-plate").Wait(7).Heard("boat-splashes", times: 2);
        town.Wait(5);
        Assert.Equal("anim0", town.Find<IORatCheesePlate>("rat-plate").ratanim.CurrentClip);
        // Two cheeses were fetched, yet the number is the same as at the start, so both have been
        // replaced.
        Assert.Equal(cheeses, town.HowMany("cheese"));
        // Whoever leaves before the boat has come finds it on its way, and the cheese afterwards before the plate, not on it again.
        town.Drag("cheese").Over(town.Find<IORatCheesePlate>("rat-plate")).Finger.Lift().Wait(0.5f).LeaveAndReturn()
            .WaitUntil(() => Assert.Equal(cheeses, town.HowMany("cheese")));
        town.Expect("cheese").OnTheFloor();
    }

    [Fact]
    public void The_balance_tips_to_the_fuller_pan_and_stands_so_at_the_next_visit()
    {
        using var town = Open();
        // The clip depends on both pans: anim1 with a weight on the left alone, anim3 with the
        // heavier iron on the right against it, anim2 with the iron alone, and anim4 once both are
        // empty again.
        town.Drag("weight-snail").Onto("balance/left").Expect("balance").Plays("anim1");
        town.Drag("weight-iron").Onto("balance/right").Expect("balance").Plays("anim3");
        // The pose is restored with the weights still lying in the pans, so taking the snail off
        // afterwards has to work from there.
        town.Restart().Expect("balance").Plays("anim3");
        town.Drag("weight-snail").ToAFreeSpot().Expect("balance").Plays("anim2");
        town.Restart().Expect("balance").Plays("anim2");
        town.Expect("weight-iron").In("balance/right");
        town.Drag("weight-iron").ToAFreeSpot().Expect("balance").Plays("anim4");
    }

    [Fact]
    public void The_bar_measures_one_at_a_time()
    {
        using var town = Open();
        town.Drag("jaro").Onto("height-bar").Expect("jaro").In("height-bar");
        town.Drag("kunigunde").Onto("height-bar").Expect("kunigunde").IsWithinReach();
        // Being within reach is not enough: she must not have become a child of the bar either.
        Assert.Null(town.Find<IObject>("kunigunde").Parent as IOWeightBar);
        town.Drag("jaro").ToAFreeSpot();
        // Once the bar is empty its animator runs again.
        Assert.True(town.Find<IOWeightBar>("height-bar").Node.Get<Animator>()!.Enabled);
        town.Take("pip").ToAFreeSpot().ShutDrawer().Drag("pip").Onto("height-bar").Expect("pip").In("height-bar");
    }

    [Fact]
    public void The_goat_mows_the_grass_and_the_ticket_in_it_opens_the_theatre()
    {
        using var town = Open();
        // Taken from the tuft that holds it, because the ticket is disabled until the grass has
        // been mown.
        var ticket = town.Find<IOGrassKeyHolder>("grass-tuft").ticketKey;
        Assert.False(ticket.Enabled);
        town.Drag("lawn-goat").HoldOver("grass-tuft", 1).LetGo().Wait(1.5f);
        town.Drag("lawn-goat").To(5100, 1100).Drag(ticket).Onto("puppet-theatre")
            .WaitUntil(() => town.Expect("puppet-theatre").Plays("play"));
    }

    [Fact]
    public void The_staff_sets_going_what_it_is_waved_over_and_flourishes_in_a_hand()
    {
        using var town = Open();
        // Waving the staff over the candle does what a tap would do and lights it.
        town.Drag("kings-staff").HoldOver("candle", 0.2f).To(4900, 1110).Expect("candle").InState(1);
        // A chest that has given its reward stays open.
        town.Scene.Spawn(AssetLoader.instance.LoadAssetByGUID<IOSimpleTapLimited>("garden/root-chest")!,
            town.Find<IObject>("tickle-feather").Position);
        town.Drag("kings-staff").HoldOver("root-chest", 0.2f).To(4900, 1110).Expect("root-chest").InState(1);
        // The staff brought the chest to state 1 and the tap brings it to 2. Another wave of the
        // staff must leave it at 2.
        town.Tap("root-chest").Drag("kings-staff").HoldOver("root-chest", 0.2f).To(4900, 1110).Expect("root-chest").InState(2);
        // In a hand the staff plays its own flourish.
        town.Drag("kings-staff").Onto("kunigunde/RHand_Script").Heard("staff-flourish").Expect("kings-staff").Plays("anim1");
    }
}
