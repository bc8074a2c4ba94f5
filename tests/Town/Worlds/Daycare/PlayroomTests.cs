/*
 * Plays with the things in the daycare playroom: the food machine, the paint table and easel, the
 * ring stand, the cat scanner, the hair dryer and the bunk beds. Each test opens its own world
 * through Open and disposes of it when done. Several tests restart in the middle to check what is
 * kept, and then look up the things they still need. Positions passed to drags are view
 * coordinates, while bounds and places read from things are in world units and go through the
 * camera before a finger uses them.
 */
using Wuvi.Characters;
using Wuvi.Kit.Bath;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Painting;
using Wuvi.Worlds.Daycare;

namespace Wuvi.Tests.Play.Worlds.Daycare;

public class PlayroomTests
{
    static Playtime Open() => Town.Open("daycare/playroom").Wait(2.5f);

    [Fact]
    public void The_bear_cooks_what_is_chosen_in_three_steps_and_waits_until_it_is_taken()
    {
        using var town = Open();
        var bear = town.Find<IEFoodMachine>("food-machine");
        // The bear does not eat.
        town.Drag("apple").Onto("food-machine/face").Heard("wrong", times: 1);
        // Backwards from the first meal comes the last, and only one row is on at a time.
        Press("mainCatPrevBtn").Click("food-machine/foodItemSpawnBtn");
        // Going back from the first meal wraps round to the last. The spawn button belongs to a
        // later step, so clicking it here has changed nothing.
        Assert.Equal("daycare/menu#sweets", bear.mainCatRenderer.sprite!.Name);
        Press("mainCatSelectBtn");
        Assert.Equal((FoodMachineState.SubCategory, "daycare/menu#cakes"), (bear.state, bear.subCatRenderer.sprite!.Name));
        Press("subCatNextBtn", "subCatNextBtn", "subCatNextBtn", "subCatNextBtn", "subCatSelectBtn", "foodItemNextBtn", "foodItemSpawnBtn");
        // The clicks after the first spawn come while the bear is busy and must be ignored, so
        // there is one lolly and the state stays at FoodSpawn.
        Press("foodItemSpawnBtn", "mainCatNextBtn").Wait(3);
        Assert.Equal(1, town.HowMany("ice-lolly"));
        Assert.Equal(FoodMachineState.FoodSpawn, bear.state);

        // It waits there through a restart. Then it is eaten, and the bear begins again with the same meal.
        town.Restart();
        // The old reference belongs to the world before the restart.
        bear = town.Find<IEFoodMachine>("food-machine");
        Assert.Equal(FoodMachineState.FoodSpawn, bear.state);
        town.Drag("ice-lolly").Onto("muck/Mouth_Script").Wait(2).Expect("ice-lolly").IsGone();
        Assert.Equal(FoodMachineState.MainCategory, bear.state);
        // Back at the first step the second row is blank again, which shows that only one row is
        // on.
        Assert.Equal("daycare/menu#empty", bear.subCatRenderer.sprite!.Name);
        Press("mainCatSelectBtn");
        Assert.Equal(FoodMachineState.SubCategory, bear.state);

        // Clicks the buttons in the given order and returns the town, so that a wait or another
        // click can follow.
        Playtime Press(params string[] buttons)
        {
            foreach (string button in buttons) town.Click($"food-machine/{button}");
            return town;
        }
    }

    [Fact]
    public void The_baby_drinks_its_bottle()
    {
        using var town = Open();
        // Four seconds at the mouth must be enough to empty the bottle in one go.
        town.Drag("baby-bottle").HoldOver("muck/Mouth_Script", 4).LetGo();
        Assert.True(town.Find<IOBottle>("baby-bottle").IsCarrierEmpty);
    }

    [Fact]
    public void A_small_one_with_much_hair_is_taken_by_that()
    {
        using var town = Open();
        town.Drag("nuno").ToAFreeSpot().Wait(2);
        var nuno = town.Find<CharacterBehaviour>("nuno");
        var hair = nuno.Rig["hairWear"].Skin.Bounds;
        // The point is 0.1 below the top of the hair. Nuno must come first among the listeners
        // there, as the first one counts here.
        Assert.Equal(nuno, town.Scene.iInputSystem!.OverlappingListeners(new(hair.Centre.X, hair.Top - 0.1f)).First());
    }

    [Fact]
    public void All_27_dishes_are_food()
    {
        using var town = Open();
        // Flattens the menu from meals through their parts to the single dishes.
        var dishes = town.Find<IEFoodMachine>("food-machine").FullMenu.SelectMany(meal => meal.SubCategories)
            .SelectMany(part => part.FoodItems).ToList();
        // Dishes are told apart by the guid of their food, so one that is listed under two meals
        // counts once.
        Assert.Equal(27, dishes.DistinctBy(dish => dish.food.Guid).Count());
        Assert.All(dishes, dish => Assert.IsAssignableFrom<IOEatable>(dish.food.Get<IObject>()));
    }

    [Theory]
    [InlineData("plate", false), InlineData("paint-brush", false), InlineData("plate", true), InlineData("paint-brush", true)]
    public void The_paint_table_has_room_for_other_things_also_behind_somebody(string thing, bool isBehind)
    {
        using var town = Open();
        // Salome stands at the same x as the target, so she is in front of the table when the
        // thing is dropped.
        if (isBehind) town.Drag("salome").To(1562, 1100);
        town.Drag(thing).To(1562, 754).Expect(thing).In("paint-table/top").IsWithinReach();
    }

    [Fact]
    public void A_dipped_brush_draws_what_then_comes_out_of_the_paper()
    {
        using var town = Open();
        var paper = town.Find<IEDrawingCanvas>("easel/canvas");
        // A clean one draws nothing.
        town.Drag("paint-brush").HoldOver("easel/canvas", 0.8f).LetGo();
        Assert.False(paper.isDrawing);
        // On its way to the paper it passes over three more pots.
        town.Drag("paint-brush").HoldOver("paint-table/pot1", 0.4f).LetGo().Drag("paint-brush").HoldOver("easel/canvas", 0.2f);
        // The brush is still held to the paper here, and the picture is only partly there: its
        // threshold lies between the two ends.
        Assert.True(paper.isDrawing);
        Assert.InRange(paper._spriteRenderer.Threshold, 0.01f, 0.9f);
        // A second tool waits its turn.
        town.Find<IEDrawingCrayon>("crayon-fish").OnHoverEnter(paper);
        // The brush stays on the paper until the drawing is complete, and only then does the
        // finger lift.
        town.Wait(2.5f).Hand.Lift();
        town.Wait(1).Expect("ladybird").OnTheFloor();
        // The crayon reached the paper while the brush was drawing, so it must not have produced a
        // fish of its own.
        Assert.Equal((1, 0), (town.HowMany("ladybird"), town.HowMany("fish")));

        // The paint is still on it tomorrow.
        town.Restart().Drag("paint-brush").HoldOver("easel/canvas", 2.5f).LetGo();
        // The brush is not dipped again after the restart, so the second ladybird proves that the
        // paint was saved with it.
        Assert.Equal(2, town.HowMany("ladybird"));
    }

    [Fact]
    public void What_a_finger_draws_stays_on_the_paper_until_something_comes_out_of_that()
    {
        using var town = Open();
        // Finds the drawing layer at each call, so it can be used before and after the restart.
        bool IsClean() => town.Find<Drawable>("easel/doodles").IsClean;
        town.Look(1900).Hand.Press(town.Scene.Camera.ToView(town.Find<IEntity>("easel/canvas").MainCollider.Bounds.Centre))
            .Slide(60, 40, 10).Lift();
        Assert.False(IsClean());
        town.Restart();
        Assert.False(IsClean());
        // Three seconds are enough for the crayon to finish its picture, and that clears the
        // doodle.
        town.Drag("crayon-fish").HoldOver("easel/canvas", 3).LetGo();
        Assert.True(IsClean());
    }

    [Fact]
    public void A_crayon_stands_only_in_its_holder()
    {
        using var town = Open().Drag("crayon-piglet").ToAFreeSpot();
        AssertTurned(90);
        town.Restart();
        AssertTurned(90);
        // The other crayon's holder takes this one too, and standing in it turns the crayon from
        // 90 degrees to 0.
        town.Drag("crayon-piglet").Onto("crayon-snail").Expect("crayon-piglet").In("crayon-snail");
        AssertTurned(0);
        town.Restart();
        AssertTurned(0);

        // Allows one degree of difference and looks the crayon up anew, as restarts come between
        // the calls.
        void AssertTurned(float degrees) => Assert.Equal(degrees, town.Find<IEDrawingCrayon>("crayon-piglet").LocalRotation, 1f);
    }

    [Fact]
    public void Rings_pile_up_until_the_cap_is_on()
    {
        using var town = Open().Drag("ring-blue").Onto("ring-stand");
        var stand = town.Find<IORingStand>("ring-stand");
        // Three were there already.
        AssertAt("ring-blue", 3);
        town.Drag("ring-cap").Onto("ring-stand").Drag("ring-green").Onto("ring-stand");
        Assert.True(stand.isLidClosed);
        // The refused ring must not only make the sound but also end up where it can be picked up
        // again.
        town.Heard(Refusal.Sound, times: 1).Expect("ring-green").OnTheFloor().IsWithinReach();
        // Only the top one can be taken.
        Assert.False(town.Find<IOToyRing>("ring-blue").TouchCollider.Enabled);

        // With the cap off the stand takes rings again. Blue is still on it, so green comes to lie
        // on four others.
        town.Restart().Drag("ring-cap").ToAFreeSpot().Drag("ring-green").Onto("ring-stand");
        stand = town.Find<IORingStand>("ring-stand");
        AssertAt("ring-green", 4);
        // Rings are taken from the top down, green before blue, because the lower ones cannot be
        // grabbed.
        town.Drag("ring-green").ToAFreeSpot().Drag("ring-blue").ToAFreeSpot().Expect("ring-blue").OnTheFloor();

        // Nor does a cupboard that opens set the lower ones free.
        foreach (var thing in stand.Node.GetAllBelow<IObject>()) thing.ToggleAllColliders(true);
        // All colliders were just switched on from outside. One tick is enough for the stand to
        // switch off those below the top ring again.
        town.Tick();
        Assert.Equal(["ring-yellow"],
            stand.Node.GetAllBelow<IOToyRing>().Where(ring => ring.TouchCollider.Enabled).Select(ring => ring.Name));

        // Below is the number of rings underneath. With 3, the ring sits three ring heights above
        // the rest point and 0.003 nearer in z. The z tolerance is a tenth of one step, so a ring
        // in the wrong layer is noticed.
        void AssertAt(string ring, int below)
        {
            var place = town.Find<IOToyRing>(ring).LocalPosition;
            Assert.Equal(stand.restPoint.Y + below * stand.adjacentHeight, place.Y, 0.001f);
            Assert.Equal(stand.restPoint.Z - below * 0.001f, place.Z, 0.0001f);
        }
    }

    [Fact]
    public void Bones_are_seen_only_while_the_cat_is_before_somebody()
    {
        using var town = Open().Drag("elsie").To(2420, 960);
        var cat = town.Find<IOXrayMachine>("xray-cat/scanner");
        var home = cat.Position;
        town.Drag("xray-cat/scanner").HoldOver("elsie", 0.3f).LetGo().Wait(1);
        // After letting go the picture must disappear, even though the scanner was over elsie a
        // moment ago.
        Assert.False(cat.camera.Node.Visible);
        var finger = town.Drag("xray-cat/scanner").HoldOver("elsie", 0.3f);
        Assert.True(cat.camera.Node.Visible);
        // Whoever goes home meanwhile takes them along.
        town.Find<CharacterBehaviour>("elsie").PlaceInsidePalette();
        town.Wait(0.1f);
        // Elsie vanished while the scanner was still held, so neither the picture nor a looping
        // sound may be left behind.
        Assert.False(cat.camera.Node.Visible || town.Ear.LoopsOfThings.Any());
        finger.LetGo().Wait(1);
        // The scanner returns to its exact starting place even when its subject has gone.
        Assert.Equal(home, cat.Position);
    }

    [Fact]
    public void The_hair_dryer_blows_as_long_as_it_is_held()
    {
        using var town = Open();
        var dryer = town.Find<IOHairDryer>("hair-dryer");
        // Over leaves the finger down, so the dryer is still held for the next two checks, until
        // Hand.Lift.
        town.Drag("hair-dryer").Over(5500, 900);
        Assert.Equal("anim1", dryer.Get<Animator>()!.CurrentClip);
        Assert.True(dryer.Get<AudioSource>()!.IsPlaying);
        town.Hand.Lift();
        Assert.Equal("anim0", dryer.Get<Animator>()!.CurrentClip);
        Assert.False(dryer.Get<AudioSource>()!.IsPlaying);
    }

    [Fact]
    public void Held_by_the_hair_before_the_upper_bunk_a_toddler_goes_to_bed_there()
    {
        using var town = Open().UseMouse().Drag("nuno").ToAFreeSpot().Look(5500);
        var (nuno, bed) = (town.Find<IObject>("nuno"), town.Find<IEBed>("nap-bunk/upper").MainCollider.Bounds);
        // Grips 0.4 below the top of the head, well above the feet that decide where nuno lands.
        var hair = new Vector2(nuno.MainCollider.Bounds.Centre.X, nuno.Top - 0.4f);
        // The feet are a little below the mattress then.
        var end = new Vector2(bed.Centre.X, bed.Bottom - 0.24f + hair.Y - nuno.Bottom);
        town.Hand.Press(town.Scene.Camera.ToView(hair)).MoveTo(town.Scene.Camera.ToView(end), 40).Rest(0.6f).Lift().Settle();
        town.Expect("nuno").In("nap-bunk/upper");
    }

    /// <summary>The beds are small and close together.</summary>
    [Fact]
    public void Grown_ups_in_the_bunk_wake_up_each_in_their_own_bed()
    {
        // Nuno is moved away first. The restart comes after both have been laid down, so each has
        // to be put back into the right bed from what was saved.
        using var town =
            Open().Drag("nuno").ToAFreeSpot().Drag("salome").Onto("nap-bunk/lower").Drag("elsie").Onto("nap-bunk/upper").Restart();
        town.Expect("salome").In("nap-bunk/lower");
        town.Expect("elsie").In("nap-bunk/upper");
    }
}
