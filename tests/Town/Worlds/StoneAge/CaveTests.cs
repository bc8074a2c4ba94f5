/*
 * Plays with the things in the stone-age cave: the bats, the heavy stones, the dinosaurs' chair,
 * the plate and the spear rack. The tests drag or tap, then check states, places and what is held,
 * and several restart the cave to see what is kept. xUnit makes a new instance for each test, so
 * each has a cave of its own that Dispose closes.
 */
using Wuvi.Worlds.StoneAge;

namespace Wuvi.Tests.Play.Worlds.StoneAge;

public sealed class CaveTests : IDisposable
{
    readonly Playtime town = Town.Open("stone-age/cave").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Bats_fly_at_every_tap_and_hang_in_their_place_four_seconds_later()
    {
        town.Tap("bats").Expect("bats").InState(1).Shows("fly0").Hides("hang0");
        // Five seconds after the first tap the bats still fly, so the second tap at three seconds
        // has started the time afresh.
        town.Wait(3).Tap("bats").Wait(2).Expect("bats").InState(2);
        town.WaitUntil(() => town.Expect("bats").InState(0).Shows("hang0").Hides("fly0"));
        town.Tap("bats").Restart().Expect("bats").InState(0);
    }

    [Fact]
    public void A_heavy_stone_trails_behind_the_finger_and_gets_there_in_the_end()
    {
        // Gives the distance covered by the end of a quick slide, before the thing can catch up.
        // After three seconds of rest either stone must have gone the full way, between 3.8 and
        // 4.6.
        float Way(string name)
        {
            var thing = town.Find<IObject>(name);
            var finger = town.Drag(name).Finger;
            float start = thing.Position.X;
            finger.Slide(400, 0, 12);
            float way = thing.Position.X - start;
            finger.Rest(3);
            Assert.InRange(thing.Position.X - start, 3.8f, 4.6f);
            finger.Lift().Settle().Expect(name).OnTheFloor();
            return way;
        }

        town.Look(2700);
        // If the wheel has come 3.9 by then, the heavy stone must be short of 1.3.
        Assert.True(Way("stone-wheel") > 3 * Way("heavy-stone"));
    }

    [Fact]
    public void The_dinosaurs_chair_seats_one_dinosaur_and_nobody_else()
    {
        town.Drag("three-horn").Onto("dino-chair").Expect("three-horn").OnTheFloor();
        // Three-horn was refused while Longneck had the chair. With it empty Kisel is refused as
        // well, so it is not just a matter of room.
        town.Drag("longneck").To(1500, 1120).Drag("kisel").Onto("dino-chair").Expect("kisel").OnTheFloor();
        town.Drag("kisel").ToAFreeSpot().Drag("three-horn").Onto("dino-chair").Expect("three-horn").In("dino-chair");
        town.Restart().Expect("three-horn").In("dino-chair");
    }

    [Fact]
    public void Food_lies_scattered_on_the_stone_plate_and_spears_lean_where_they_are_let_go()
    {
        town.Drag("fern-berries").Onto("stone-plate").Drag("speckled-egg").Onto("stone-plate").Expect("speckled-egg").In("stone-plate");
        var plate = town.Find<IOPlateDerived>("stone-plate");
        // One thing lay on the plate already, and the two dropped here make three.
        Assert.Equal(3, plate.Child.Count);
        Assert.All(plate.Child, food => Assert.InRange(food!.MainCollider.Bounds.Centre.X, plate.Left, plate.Right));
        town.Drag("stone-plate").ToAFreeSpot();

        var shelf = town.Find<IESpearShelf>("spear-rack");
        town.Drag("feather-spear").ToAFreeSpot().Drag("feather-spear").Onto("spear-rack").Expect("feather-spear").In("spear-rack");
        // The returned spear must stand as high as its neighbour, to within 0.01.
        Assert.Equal(town.Find<IObject>("fishing-spear").Position.Y, town.Find<IObject>("feather-spear").Position.Y, 0.01f);
        // Taken before the restart, so that the whole cave can be compared and not just the two
        // counts below.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        Assert.Equal(3, town.Find<IOPlateDerived>("stone-plate").Child.Count);
        Assert.Equal(3, town.Find<IESpearShelf>("spear-rack").Node.HeldObjects().Count);
    }
}
