/*
 * Plays the first floor of the mall in a simulated town: a squirrel that pays coins for a card, a
 * piggy bank, a gift counter, a turtle that puts stickers on hats, a dance floor, a photo booth
 * and a mirror. Each test opens its own floor and works it by taps and drags. What is checked is
 * mainly that nothing is lost, doubled or hidden, also when a restart or a trip comes in between.
 * Feed fills the pig for the tests that need coins in it.
 */
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Worlds.Mall.FirstFloor;

namespace Wuvi.Tests.Play.Worlds.Mall;

public class FirstFloorTests
{
    /// <summary>
    /// There can be several coins at once, so Coin asks for the newest, the one that a tap on the
    /// bowl has just brought.
    /// </summary>
    const string Floor = "mall/first-floor", Squirrel = "cash-squirrel", Pig = "piggy-bank", Coin = "newest game-coin",
        Counter = "gift-counter", Turtle = "hat-turtle", Booth = "camera-booth/seat", DanceFloor = "dance-floor/area";

    /// <summary>
    /// Takes one coin after the other from the bowl, so none is left lying about, and waits at the
    /// end until the last one has been counted.
    /// </summary>
    static Playtime Feed(Playtime town, int coins)
    {
        for (int i = 0; i < coins; i++) town.Tap("coin-bowl").Drag(Coin).Onto(Pig);
        return town.Wait(1.2f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cash_a_hat_and_a_present(bool mouse)
    {
        using var town = Town.Open(Floor).UseMouse(mouse).Wait(2.5f);
        town.Drag("bank-card").To(1000, 860).WaitUntil(() => town.Expect("game-coin").IsWithinReach())
            .Drag("game-coin").Onto("diallo/RHand_Script").Drag("hat-pompom").To(4090, 700).Wait(1);
        // The hat was left on the turtle a second earlier. It has to get its sticker before it is
        // carried on to the head.
        town.Tap($"{Turtle}/right").Tap($"{Turtle}/go").Drag("hat-pompom").Onto("diallo").Drag("toy-snail").To(3150, 800);
        town.Tap($"{Counter}/button").Settle().Drag("parcel-stars").Onto("diallo/LHand_Script").Settle();
        Assert.Equal("diallo", town.Find<HeadWear>("hat-pompom").Wearer?.Name);
        // The coin and the parcel must each be held by a hand. A thing that merely lies at his
        // feet would have another parent or none.
        Assert.All((string[])["game-coin", "parcel-stars"], thing => Assert.IsType<CharacterHand>(town.Find<IObject>(thing).Parent));
    }

    [Fact]
    public void The_squirrel_gives_a_coin_for_a_card_and_none_when_that_is_pulled_out_too_early()
    {
        using var town = Town.Open(Floor).Wait(2.5f);
        // One second in the squirrel is too short. The six seconds that follow are longer than a
        // coin takes to come, so its absence counts.
        town.Drag("bank-card").Onto(Squirrel).Heard("card-chewed").Wait(1).Drag("bank-card").ToAFreeSpot().Wait(6);
        Assert.Equal(0, town.HowMany("game-coin"));
        // Taps on the card while it is being chewed must not stop the squirrel or bring a second
        // coin.
        town.Drag("bank-card").Onto(Squirrel).Wait(2).Tap("bank-card").Wait(1).Tap("bank-card")
            .WaitUntil(() => town.Expect("game-coin").On($"{Squirrel}/bowl").IsWithinReach());
        Assert.Equal(1, town.Wait(6).HowMany("game-coin"));
        // Nobody can lose the card, and the next visit gives nothing for nothing.
        town.Restart().Wait(7).Expect("bank-card").On("card-branch/top");
        Assert.Equal(1, town.HowMany("game-coin"));
        // However many it gives, the room does not fill up.
        for (int i = 0; i < 9; i++) town.Drag("bank-card").Onto(Squirrel).Wait(5.5f);
        // One coin was there and nine more were paid for, which would make ten, but no more than
        // eight may be in the room.
        Assert.Equal(8, town.HowMany("game-coin"));
    }

    [Fact]
    public void The_dance_floor_plays_on_when_a_race_is_over()
    {
        using var town = Town.Open(Floor).Wait(2.5f).Invite("people/ana");
        town.Drag("ana").Onto(DanceFloor).Tap("race-cabinet").Wait(2).Heard("race-song").ClosePanels().Wait(1);
        // Single checks two things at once: the floor's music is back, and the song of the race no
        // longer plays with it.
        Assert.Equal("belly-dance", town.Ear.LoopsOfThings.Single());
        Assert.Empty(town.Drag("ana").ToAFreeSpot().Ear.LoopsOfThings);
    }

    [Fact]
    public void Five_coins_fill_the_pig_and_only_then_the_mallet_breaks_it_and_the_coins_come_back()
    {
        using var town = Town.Open(Floor).Wait(2.5f);
        // The hold is kept so short that the blow can be looked at while it lasts. Four coins are
        // one too few to break the pig.
        var swung = Feed(town, 4).Heard("coin-in-pig", times: 4).Heard("pig", times: 0).Drag("mallet").HoldOver(Pig, 0.05f);
        town.Heard("pig").Expect(Pig).Shows("mark5");
        // The fifth mark shows only during the blow. Afterwards the pig is as it was, with its
        // four coins still inside.
        swung.LetGo().Wait(1.5f);
        town.Expect(Pig).Plays("Pig_Idle").Shows("mark4").Hides("mark5");
        Assert.Equal(0, town.HowMany("game-coin"));
        Feed(town, 1).Expect(Pig).Plays("Pig 1_Tap 1");
        // The blow on a full pig lets out exactly the five coins that went in.
        town.Drag("mallet").HoldOver(Pig, 1).LetGo().Expect(Pig).Plays("Pig 1_Tap 2");
        Assert.Equal(5, town.HowMany("game-coin"));
        // A broken pig takes no coin; it comes to rest on the console, where it can be reached.
        town.Drag(Coin).Onto(Pig).Expect(Coin).On("pig-console/top").IsWithinReach();
        // Leaving the floor makes the pig whole again, and it can be filled a second time.
        town.LeaveAndReturn().Expect(Pig).Plays("Pig_Idle");
        Feed(town, 5).Expect(Pig).Plays("Pig 1_Tap 1");
        // It stands right beside the pig, and to pick it up is not to swing it.
        town.Drag("mallet").To(1000, 1060).Expect(Pig).Plays("Pig 1_Tap 1");
    }

    [Fact]
    public void Coins_thrown_in_at_once_are_all_counted_and_the_seventh_is_refused()
    {
        using var town = Town.Open(Floor);
        for (int i = 0; i < 7; i++) town.Tap("coin-bowl");
        // The coins are let go without any wait between them, so several are falling at once when
        // the pig counts.
        for (int i = 0; i < 7; i++) town.Drag(Coin).Over(1406, 620).LetGo();
        town.Wait(2);
        // Five coins are enough to fill the pig, but it takes a sixth. The seventh must be left
        // outside, not swallowed.
        Assert.Equal((6, 1), (town.Find<PiggyBank_MF>(Pig).coins.Count(), town.HowMany("game-coin")));
        town.Expect("game-coin").OnTheFloor();
    }

    [Fact]
    public void A_parcel_holds_the_very_toy_that_was_wrapped_also_after_a_restart()
    {
        using var town = Town.Open(Floor);
        // One tap to the left changes the paper from stars to dots, which tells this parcel from
        // the usual one.
        town.Drag("toy-crab").Onto(Counter).Tap($"{Counter}/left").Tap($"{Counter}/button").Settle();
        town.Expect("parcel-dots").On($"{Counter}/outlet").IsWithinReach();
        town.Expect("toy-crab").In("parcel-dots").IsShutAway();
        // The restart comes while the toy is still wrapped, so the parcel must be saved together
        // with what is in it.
        town.Drag("parcel-dots").To(3300, 1080).Restart().Tap("parcel-dots")
            .WaitUntil(() => Assert.Equal((1, 0), (town.HowMany("toy-crab"), town.HowMany("parcel-dots")))).Expect("toy-crab").OnTheFloor()
            .IsWithinReach();
        // The toy must have its full size again, whatever wrapping did to it.
        Assert.Equal(Vector2.One, town.Find<IObject>("toy-crab").LocalScale);
        // A second restart shows that the opening was saved too, and the toy is not back in a
        // parcel.
        town.Restart();
        Assert.Equal((1, 0), (town.HowMany("toy-crab"), town.HowMany("parcel-dots")));
    }

    [Fact]
    public void A_parcel_opened_on_the_counter_leaves_its_toy_there()
    {
        using var town = Town.Open(Floor);
        town.Drag("toy-crab").Onto(Counter).Tap($"{Counter}/button").Settle().Tap("parcel-stars").Wait(5)
            .Expect("toy-crab").On($"{Counter}/outlet");
    }

    [Fact]
    public void A_toy_that_the_child_takes_back_is_not_wrapped_and_the_counter_takes_one_at_a_time()
    {
        using var town = Town.Open(Floor);
        town.Drag("toy-penguin").Onto(Counter).Drag("toy-snail").Onto(Counter).Settle();
        var counter = town.Find<GiftPacking_MF>($"{Counter}/wrapper");
        // The first toy keeps its place; the second does not push it out.
        Assert.Equal("toy-penguin", counter.toy?.Name);
        // With the toy taken away, the button must give no parcel, although a toy had been there
        // before.
        town.Drag("toy-penguin").To(2500, 900).Tap($"{Counter}/button").Settle();
        Assert.Equal(0, town.HowMany("parcel-stars"));
        // The counter must know its toy again after the restart, though it was not put there in
        // this visit.
        town.Drag("toy-penguin").Onto(Counter).Restart().Tap($"{Counter}/button").Settle();
        town.Expect("toy-penguin").In("parcel-stars");
    }

    [Fact]
    public void Parcels_that_have_no_room_on_the_counter_land_before_it()
    {
        using var town = Town.Open(Floor);
        string[] toys = ["penguin", "crab", "snail", "tugboat", "hedgehog"];
        foreach (string toy in toys) town.Drag($"toy-{toy}").Onto(Counter).Tap($"{Counter}/button").Settle();
        // Each toy's parent is its parcel. Reaching for that parcel shows that none of the five is
        // covered by the others.
        Assert.All(toys, toy => Assert.NotNull(town.TryReach((IObject)town.Find<IObject>($"toy-{toy}").Parent!, toCarry: true)));
    }

    [Fact]
    public void The_parcel_on_the_shelf_holds_a_surprise()
    {
        using var town = Town.Open(Floor);
        town.Tap("parcel-hearts").Wait(5).Expect("toy-giraffe-wings").On("bear-shelf/top").IsWithinReach();
    }

    [Fact]
    public void A_hat_keeps_its_sticker_on_a_head_and_through_a_restart()
    {
        using var town = Town.Open(Floor);
        // The first step to the left gives the moon, and a further one later gives the strawberry.
        town.Drag("hat-bucket").Onto(Turtle).Wait(1).Tap($"{Turtle}/left").Tap($"{Turtle}/go");
        AssertSticker("moon");
        town.Restart();
        AssertSticker("moon");
        town.Tap($"{Turtle}/left").Tap($"{Turtle}/go").Drag("hat-bucket").Onto("clothilde");
        Assert.NotNull(town.Find<HeadWear>("hat-bucket").Wearer);
        AssertSticker("strawberry");
        town.Restart();
        Assert.Equal("clothilde", town.Find<HeadWear>("hat-bucket").Wearer?.Name);
        AssertSticker("strawberry");
        // Through the drawer, and off again.
        town.PutBack("clothilde").GoTo("apartment/kitchen").Restart().GoTo(Floor);
        town.Take("clothilde").To(2500, 1000).ShutDrawer();
        AssertSticker("strawberry");
        town.Drag("hat-bucket").ToAFreeSpot().Restart();
        AssertSticker("strawberry");

        // Finds the hat anew at each call, as it is loaded again after restarts. A hat without a
        // sticker gives null and fails; "moon" is expected as "mall/stickers#moon".
        void AssertSticker(string design) =>
            Assert.Equal($"mall/stickers#{design}", town.Find<StickerHat_MF>("hat-bucket").sticker.sprite?.Name);
    }

    [Fact]
    public void A_hat_that_the_chick_does_not_eat_lies_before_it()
    {
        using var town = Town.Open(Floor);
        town.Drag("hat-bucket").Onto("hungry-chick").Expect("hat-bucket").OnTheFloor().IsWithinReach();
        // The smaller Z is nearer to the viewer, so the hat is not behind the chick.
        Assert.True(town.Find<IObject>("hat-bucket").Position.Z < town.Find<IObject>("hungry-chick").Position.Z);
    }

    [Fact]
    public void The_turtle_wears_one_hat_and_refuses_what_is_none()
    {
        using var town = Town.Open(Floor).Wait(2.5f);
        // With no hat on it the turtle must do nothing, so the sound of a finished hat is expected
        // zero times.
        town.Tap($"{Turtle}/go").Heard("hat-made", times: 0).Drag("cookie-packet").Onto(Turtle)
            .Expect("cookie-packet").OnTheFloor().IsWithinReach();
        // The second hat takes the place, and the first must land where it can be picked up.
        town.Drag("hat-cone").Onto(Turtle).Wait(1).Drag("hat-captain").Onto(Turtle).Wait(1).Expect("hat-cone").OnTheFloor().IsWithinReach();
        town.Expect("hat-captain").In($"{Turtle}/machine");
    }

    [Fact]
    public void The_floor_plays_until_the_last_dancer_has_left()
    {
        using var town = Town.Open(Floor).Wait(2.5f);
        town.Drag("diallo").Onto(DanceFloor).Drag("clothilde").To(2000, 1060).Expect(DanceFloor).Plays("anim1");
        // One of the two dancers is still there, so the floor plays on, and it must do so after
        // the restart too.
        town.Drag("clothilde").ToAFreeSpot().Expect(DanceFloor).Plays("anim1");
        town.Restart().Expect(DanceFloor).Plays("anim1");
        town.Tap(DanceFloor).Heard("tap");
        // Whoever is only touched dances on.
        var finger = town.Drag("diallo").Finger;
        town.Expect(DanceFloor).Plays("anim1");
        finger.Lift().Drag("diallo").ToAFreeSpot().Expect(DanceFloor).Plays("anim0");
    }

    [Fact]
    public void A_finger_finds_what_lies_on_the_dance_floor()
    {
        using var town = Town.Open(Floor).Wait(2.5f);
        // The toy lies within the dance floor's area, and its own sound proves that the touch did
        // not go to the floor.
        town.Drag("toy-crab").To(2230, 1050).Tap("toy-crab").Heard("toy-clacks");
    }

    [Fact]
    public void The_booth_prints_a_whole_film_and_nothing_eats_the_photos()
    {
        using var town = Town.Open(Floor);
        for (int i = 0; i < 10; i++) town.Tap("camera-booth/flashbox").Wait(1);
        // One photo for each of the ten flashes: none may be cleared away to make room.
        Assert.Equal(10, town.HowMany("photo"));
    }

    [Fact]
    public void Nobody_who_is_let_go_a_little_low_hides_the_booths_button()
    {
        using var town = Town.Open(Floor);
        town.Drag("clothilde").To(5180, 960).Expect("clothilde").In(Booth);
    }

    [Fact]
    public void Two_fit_into_the_booth_and_each_is_photographed()
    {
        using var town = Town.Open(Floor);
        // The booth holds two. The third pushes out the first, who lands on the floor, but all
        // three have had their picture taken.
        foreach (string someone in (string[])["diallo", "clothilde", "ferdinando"]) town.Drag(someone).Onto(Booth).Wait(2);
        Assert.Equal(3, town.HowMany("photo"));
        town.Expect("diallo").OnTheFloor();
        town.Restart();
        Assert.Equal(2, town.Find<PhotoBooth_MF>(Booth).placePos.HeldObjects().Count);
        // Those who still sit in the booth after the restart must not be photographed a second
        // time.
        Assert.Equal(3, town.Wait(2).HowMany("photo"));
    }

    [Fact]
    public void Somebody_looks_out_of_the_mirror_at_whoever_stands_before_it()
    {
        using var town = Town.Open(Floor);
        town.Drag("clothilde").Onto("looking-glass/standing").Wait(1).Expect("looking-glass").Shows("friend");
        town.Tap("looking-glass/view").Heard("tap");
        // The friend must go when nobody stands before the mirror any more.
        town.Drag("clothilde").ToAFreeSpot().Wait(1).Expect("looking-glass").Hides("friend");
    }
}
