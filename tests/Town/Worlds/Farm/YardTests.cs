/*
 * Plays through the farm's yard: the horse cart, the endless shelf, the muddy crate, the gas
 * stove, the gift machine and the grain scale. One town is opened for each test case and disposed
 * after it. The tests act through the hand and then read the state of the machines directly. A few
 * first change a machine's own values, to choose what it gives or to shorten a wait. Where
 * something is saved, the test restarts and looks the machine up again before comparing.
 */
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Plants;
using Wuvi.Worlds.Farm.Fields;
using Wuvi.Worlds.Farm.Yard;

namespace Wuvi.Tests.Play.Worlds.Farm;

public sealed class YardTests : IDisposable
{
    readonly Playtime town = Town.Open("farm/yard").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Whoever_gets_into_the_cart_is_driven_round_and_brings_wool()
    {
        var cart = town.Find<IOMoveCart>("horse-cart/cart");
        float home = cart.Position.X;
        int bundles = town.HowMany("wool");
        // Being in transit is not enough: the cart must also be more than 1 away from home, so
        // that the tap and the kill really happen on the way.
        town.Drag("ruben").Onto(cart).WaitUntil(() => cart.isCartInTransit && cart.Position.X > home + 1, "the cart is on its way");
        town.Tap(town.Find<IObject>("ruben")).Tick().Expect("ruben").In("horse-cart/cart");
        town.Expect("horse-cart/cart").Plays("anim1");

        // Left on the way, both are back at their place, and nobody drives off again by himself.
        town.KillAndRestart().Wait(4).Expect("ruben").In("horse-cart/cart");
        cart = town.Find<IOMoveCart>("horse-cart/cart");
        Assert.Equal((home, false), (cart.Position.X, cart.isCartInTransit));

        // The two seconds come first because the cart is not in transit before it sets off either,
        // and the wait for its return could end at once.
        town.Drag("ruben").ToAFreeSpot().Drag("kofi").Onto(cart).Wait(2).WaitUntil(() => !cart.isCartInTransit, "the cart is back");
        Assert.Equal(home, cart.Position.X, 0.01f);
        town.Drag("kofi").ToAFreeSpot().Tap("horse-cart/wool").Wait(1);
        Assert.Equal(bundles + 1, town.HowMany("wool"));

        // What is left of the load is still there tomorrow.
        town.Restart().Wait(2.5f);
        for (int bundle = 0; bundle < 2; bundle++) town.Tap("horse-cart/wool").Wait(1);
        Assert.Equal(bundles + 3, town.HowMany("wool"));
        // One bundle was taken before the restart and two after it. With these three the load is
        // used up, and its picture must stay hidden at the next visit.
        Assert.False(town.Restart().Wait(2.5f).Find<Instantiation_Limit>("horse-cart/wool").tissuesprite!.Node.Visible);
    }

    [Fact]
    public void The_shelf_is_flicked_round_and_found_as_it_was_left()
    {
        var shelf = town.Find<IOScrollingShelf>("endless-shelf");
        float place = shelf.transformToMove.Position.Y;
        // Nobody has touched the shelf yet: it moves down by itself within half a second.
        Assert.True(town.Wait(0.5f).Find<IOScrollingShelf>("endless-shelf").transformToMove.Position.Y < place);

        // A flick goes on after the finger, and there is always another board.
        place = shelf.transformToMove.Position.Y;
        town.Look(1850);
        // Each flick goes up by 300 in five ticks and is followed by two seconds in which the
        // shelf can run on.
        for (int flick = 0; flick < 3; flick++) town.Hand.Press(1024, 600).MoveTo(new(1024, 300), 5).Lift().Wait(2);
        Assert.True(shelf.transformToMove.Position.Y > place + 12);
        var opening = shelf.Opening;
        // This is a query and is worked out only when the boards are counted below, with the shelf
        // where it is then.
        var heights = shelf.shelves.Select(board => board.Node.Position.Y);
        Assert.InRange(heights.Count(height => height > opening.Bottom && height < opening.Top), 3, 4);

        // A person is too tall for it, and stands before all of it.
        town.Drag("ruben").To(1850, 500).Wait(1);
        Assert.True(town.Find<IObject>("ruben").Position.Z < town.Find<ShelfEdge>("endless-shelf/lowerEdge").Position.Z);
        var story = town.Wait(1).Story();
        // Nothing is touched between the two stories, so a shelf that still crept along would be
        // noticed before the restart is tested.
        town.Wait(1).AssertStoryIs(story);
        town.Restart().Wait(3).AssertStoryIs(story);
    }

    [Fact]
    public void Flicks_one_after_the_other_catch_nothing_on_the_shelf()
    {
        var shelf = town.Find<IOScrollingShelf>("endless-shelf");
        town.Look(1850);
        var jam = town.Find<IObject>("strawberry-jam");
        town.Hand.Press(1024, 860).MoveTo(new(1024, 800), 3).Lift();
        town.Wait(0.1f);
        // The jam is moving with the shelf, so its place in the view is worked out just before the
        // press.
        town.Hand.Press(town.Scene.Camera.ToView(jam.MainCollider.Bounds.Centre));
        town.Wait(0.1f);
        // A press on a shelf that is still running belongs to the shelf, even with the jam right
        // under the finger.
        Assert.True(shelf.IsSelected && !jam.IsSelected);
        town.Hand.Lift();

        // Afterwards it rests, and whatever is on it can be taken.
        float place = town.Wait(3).Find<IOScrollingShelf>("endless-shelf").transformToMove.Position.Y;
        town.Drag(jam).To(1850, 1110).Wait(2);
        // Taking the jam must not push the shelf, so its place has to be exactly the same.
        Assert.Equal(place, shelf.transformToMove.Position.Y);
    }

    [Theory]
    [InlineData("apple")]
    [InlineData("pineapple")]
    [InlineData("blueberries")]
    public void Mud_fades_in_the_wash(string kind)
    {
        var crate = town.Find<IOInstantiate>("muddy-crate/crate");
        // The crate keeps only the kind under test, so a tap on it can bring nothing else.
        crate.Items.RemoveAll(item => item.Guid != $"food/{kind}");
        town.Tap("muddy-crate/crate").Wait(1);
        var fruit = (IOFruits)town.Newest(kind);
        Assert.True(fruit.isMuddy);

        town.Drag(fruit).Over(2880, 760);
        town.Hand.Lift();
        town.Wait(2);
        // After two seconds the mud must be partly gone: neither untouched nor washed off at once.
        Assert.InRange(fruit.mud!.mud.tint.A, 0.05f, 0.95f);
        town.WaitUntil(() => town.Expect($"newest {kind}").OnTheFloor());
        Assert.False(fruit.isMuddy);
        town.Drag(fruit).To(2700, 1110).Expect($"newest {kind}").At(2700, 1110);
    }

    [Fact]
    public void A_cold_pan_takes_nothing_and_a_hot_one_cooks()
    {
        // One second instead of the pan's own time keeps the two rounds short.
        town.Find<IOFoodCooker>("gas-stove/middlePan").waitForSec = 1;
        for (int time = 0; time < 2; time++)
        {
            town.Drag("tomato").Onto("gas-stove/middlePan");
            // A tomato without any parent passes too; it only must not be in the pan.
            Assert.NotEqual("middlePan", town.Find<IObject>("tomato").Parent?.Name);
            town.WaitUntil(() => Math.Abs(town.Node("gas-stove/knob").Pose.Turn) > 30, "the knob shows what the tomato waits for").Wait(2);
        }
        town.Tap("gas-stove").Expect("gas-stove").Shows("flames1");
        town.Drag("tomato").Onto("gas-stove/middlePan").Expect("tomato").In("gas-stove/middlePan");
        float raw = town.Find<IOEatable>("tomato").Brown.R;
        float hot = town.Wait(2).Find<IOEatable>("tomato").Brown.R;
        Assert.True(hot < raw);
        town.Tap("gas-stove").Expect("gas-stove").Hides("flames1");
        float off = town.Find<IOEatable>("tomato").Brown.R;
        // With the gas off the red part must stay exactly as it is, while over the flame it fell
        // within the same two seconds.
        Assert.Equal(off, town.Wait(2).Find<IOEatable>("tomato").Brown.R);
    }

    [Fact]
    public void The_soup_turns_no_further_when_the_gas_goes_out()
    {
        var pot = town.Find<IOColdron>("gas-stove/pot");
        town.Tap("gas-stove").Drag("tomato").Over(pot).Finger.Lift();
        // The tomato gets 0.3 seconds of heat. Three seconds later the soup must still not have
        // the full colour, so it did not cook on without fire.
        town.Wait(0.3f).Tap("gas-stove").Wait(3);
        Assert.NotEqual(pot.liquidColor, pot.liquidSprites[^1].tint);
    }

    [Fact]
    public void The_fresh_sausage_comes_back_beside_the_fire()
    {
        town.Tap("gas-stove").Wait(12);
        Assert.Equal(1, town.HowMany("sausage-cooked"));
        town.Expect("sausage").OnTheFloor();
        town.Drag("sausage").Onto("gas-stove/middlePan").Expect("sausage").In("gas-stove/middlePan");
    }

    [Fact]
    public void Each_fruit_becomes_its_own_gift_in_a_basket()
    {
        var machine = town.Find<GiftBoxGenerator>("gift-machine");
        // Both sides are in order and None is left out, so a fruit with no box, or with two, makes
        // the lists differ.
        Assert.Equal(Enum.GetValues<FruitCategory>().Except([FruitCategory.None]),
            machine.gifts.Select(box => box.Get<Gift>()!.fruitSelected).Order());

        town.Drag("apple").Onto(machine).Wait(1);
        // Left before the box is there, or while the robot swings, it is not lost.
        town.Restart().Wait(3).Restart().Wait(8);
        // Both restarts came before the gift was finished, and it must still have ended up in the
        // basket.
        Assert.IsType<IOBasket>(town.Find<Gift>("gift-apple").Parent);
        town.Tap("gift-apple").Wait(1);
        Assert.Equal(0, town.HowMany("gift-apple"));
    }

    [Fact]
    public void What_is_no_fruit_the_gift_machine_turns_away_and_each_thing_lies_where_it_can_be_seen()
    {
        foreach (string thing in (string[])["milk", "basket"])
            town.Drag(thing).Onto("gift-machine").Heard(Refusal.Sound, times: 1).Wait(1).Expect(thing).OnTheFloor();
        // Both were refused at the same machine, so without a search for free floor they would lie
        // on top of each other.
        Assert.True(Math.Abs(town.Find<IObject>("milk").Position.X - town.Find<IObject>("basket").Position.X) > 0.8f);
    }

    [Fact]
    public void Grain_is_scooped_weighed_and_taken_away_in_its_bag()
    {
        var scale = town.Find<WeighingMachine>("grain-scale");
        float withBag = scale.weight;
        for (int scoop = 0; scoop < 3; scoop++)
            town.Drag("bag-board/scoop").HoldOver("wheat-sack", 0.8f).HoldOver("grain-scale", 0.8f).LetGo().Wait(0.5f);
        // The weight at the start already includes the bag, so only what comes on top of it counts
        // as grain.
        Assert.True(scale.weight > withBag + 1 && scale.numberOfScoops >= 3);
        town.Heard(Refusal.Sound, times: 0);
        // A tap on the bag does not seal it.
        Assert.False(town.Tap("paper-bag").Find<IOPaperBag>("paper-bag").IsSealed);
        float full = scale.weight;
        scale = town.Restart().Wait(2.5f).Find<WeighingMachine>("grain-scale");
        Assert.Equal(full, scale.weight, 0.01f);

        // Taking the bag off empties the display and is also what seals the bag; the next line
        // checks that the seal is saved.
        town.Drag("paper-bag").ToAFreeSpot().Expect("grain-scale/display").Reads("0 ");
        Assert.True(town.Restart().Find<IOPaperBag>("paper-bag").IsSealed);
    }

    [Fact]
    public void Of_two_bags_on_the_scale_each_that_got_grain_is_sealed()
    {
        town.Tap("bag-board/bags").Wait(1).Drag(town.Newest("paper-bag")).To(5720, 700).Wait(1);
        // The list is made before the bags are taken away, as the scale will no longer hold them
        // then.
        var bags = town.Find<WeighingMachine>("grain-scale").Node.HeldObjects().OfType<IOPaperBag>().ToList();
        foreach (var bag in bags)
        {
            town.Drag("bag-board/scoop").HoldOver("corn-sack", 0.8f);
            town.Drag("bag-board/scoop").Over(bag).LetGo();
        }
        foreach (var bag in bags) town.Drag(bag).ToAFreeSpot();
        // Comparing with two values also checks that there were exactly two bags on the scale.
        Assert.Equal([true, true], bags.Select(bag => bag.IsSealed));
    }

    [Theory]
    [InlineData(5850, 430)]
    [InlineData(5850, 620)]
    [InlineData(5720, 700)]
    public void The_scale_takes_what_is_let_go_anywhere_over_it(int x, int y)
    {
        var scale = town.Find<WeighingMachine>("grain-scale");
        town.Tap("bag-board/bags").Wait(1);
        var bag = town.Newest("paper-bag");
        town.Drag(bag).To(x, y).Wait(1);
        Assert.Equal(scale, bag.Parent);
        // The new bag must stand beside the old one: for a bag 1 wide, their middles must be more
        // than 0.5 apart.
        Assert.True(Math.Abs(bag.Position.X - town.Find<IObject>("paper-bag").Position.X) > bag.Width / 2);

        float empty = scale.weight;
        town.Drag("bag-board/scoop").HoldOver("corn-sack", 0.8f);
        town.Drag("bag-board/scoop").Over(x, y);
        town.Hand.Lift();
        Assert.True(town.Wait(1).Find<WeighingMachine>("grain-scale").weight > empty);

        // One of the two bags has it, tomorrow too.
        Assert.Single(town.Restart().Wait(2.5f).Find<WeighingMachine>("grain-scale").Node.HeldObjects().OfType<IOPaperBag>(),
            held => held.HasGrain);
    }
}
