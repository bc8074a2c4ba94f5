/*
 * Plays the fairies' glade: painting eggs on the belt, hatching them in the nest, making wands,
 * colouring the river and flying the dragonfly. The test framework builds a new instance for each
 * test, so the town field opens a fresh glade every time and Dispose closes it. The properties
 * search the scene on each read, which keeps them valid after Restart or GoTo, where a stored
 * object would belong to the scene before. The two LookOf methods reduce an egg or a wand to plain
 * values, so that looks can be compared across restarts and worlds.
 */
using Wuvi.Characters.Parts;
using Wuvi.Kit.Flying;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Magic;
using Wuvi.Worlds.Fairies;

namespace Wuvi.Tests.Play.Worlds.Fairies;

public sealed class GladeTests : IDisposable
{
    const string Belt = "egg-belt", Button = "egg-belt/button", Nest = "hatch-nest", Maker = "wand-maker", Done = "wand-maker/done";

    readonly Playtime town = Town.Open("fairies/glade").Wait(2.5f);

    public void Dispose() => town.Dispose();

    EggCreator TheBelt => town.Find<EggCreator>(Belt);

    List<EGG> Eggs => town.Scene.Node.GetAllBelow<EGG>();

    EGG Egg => town.Find<EGG>("newest egg");

    FairyWand Wand => town.Find<FairyWand>("newest wand");

    /// <summary>
    /// The colour of the shell and the name of the pattern, which is null as long as the coat has
    /// no sprite.
    /// </summary>
    static (string, string?) LookOf(EGG egg) => (egg.shell.tint.ToHex(), egg.coat.sprite?.Name);

    static (string?, string?) LookOf(FairyWand wand) => (wand.Head.sprite?.Name, wand.Body.sprite?.Name);

    [Fact]
    public void An_egg_is_painted_station_by_station_and_keeps_its_look_in_other_worlds()
    {
        town.Drag("egg").Onto(Belt).Expect("egg").In(Belt);
        var box = town.Find<EggColorPatternChange>("egg-belt/boxColour");
        float rest = MathF.Round(box.Position.Y, 3);
        town.Tap("egg-belt/boxColour");
        // The egg has not reached the colour box yet, so a tap on the box leaves it white.
        Assert.Equal("FFFFFFFF", LookOf(TheBelt.egg!).Item1);

        town.Tap(Button).Wait(1);
        // The box comes down over the egg once the button has brought it there.
        Assert.True(box.Position.Y < rest - 0.5f, "the box stays up");
        HashSet<string> colours = [], patterns = [];
        // Seven taps for six colours: at least one comes twice, and the set counts it once.
        for (int i = 0; i < 7; i++) colours.Add(LookOf(town.Tap("egg-belt/boxColour").Find<EggCreator>(Belt).egg!).Item1);
        Assert.Equal(6, colours.Count);
        // In the order of the belt, as each press of the button carries the egg one station
        // further. Ten taps over both boxes must show eight different patterns.
        foreach (string station in (string[])["boxLines", "boxPictures"])
        {
            town.Tap(Button).Wait(1);
            for (int i = 0; i < 5; i++) patterns.Add(LookOf(town.Tap($"egg-belt/{station}").Find<EggCreator>(Belt).egg!).Item2!);
        }
        Assert.Equal(8, patterns.Count);
        Assert.Equal(rest, box.Position.Y, 0.01f);

        var look = LookOf(TheBelt.egg!);
        town.Restart().Expect("egg").In(Belt);
        // Three presses, so station 3, with colour and pattern as they were.
        Assert.Equal((look, 3), (LookOf(TheBelt.egg!), TheBelt.states));
        town.Take("ana").To(3000, 1000).Drag(TheBelt.egg!).Onto("ana/RHand_Script").Wait(1);
        // With the egg gone, no box may hold on to it, and all must be back at the height noted at
        // the start.
        Assert.All(TheBelt.Box, raised => Assert.Equal((null, rest), (raised.Egg, MathF.Round(raised.Position.Y, 3))));
        // She goes into the palette with the egg in her hand and brings it out in the cave, where
        // Egg finds it in the new scene.
        town.PutBack("ana").GoTo("stone-age/cave").Take("ana").To(1500, 1050);
        Assert.Equal(look, LookOf(Egg));
        town.Restart();
        Assert.Equal(look, LookOf(Egg));
    }

    [Fact]
    public void An_egg_that_is_only_touched_stays_at_its_station_and_is_painted()
    {
        town.UseMouse().Drag("egg").Onto(Belt).Tap(Button).Wait(3);
        // Once on the brim of the flower, behind which the egg is, and once on the egg below that.
        foreach (float y in new[] { 0.1f, -0.35f })
        {
            // Read anew in each round, so the second touch has to change what the first one
            // painted.
            var before = LookOf(TheBelt.egg!);
            var egg = TheBelt.egg!.MainCollider.Bounds.Centre;
            town.Hand.Press(town.Scene.Camera.ToView(egg + new Vector2(0, y))).Lift().Wait(2);
            Assert.Equal(1, TheBelt.states);
            Assert.NotEqual(before, LookOf(TheBelt.egg!));
        }
    }

    [Fact]
    public void However_the_belts_button_is_pressed_it_goes_on_and_no_egg_is_lost()
    {
        // The press on the empty belt must not count, or the egg would be further than station 1
        // below.
        town.Tap(Button).Drag("egg").Onto(Belt);
        // Six presses, four ticks apart, fall while the egg is still moving and together take it
        // one station on.
        for (int i = 0; i < 6; i++) town.Tap(town.Find<IObject>(Button)).Tick(4);
        Assert.Equal(1, TheBelt.states);
        // Taken off in the middle of its way.
        town.Settle().Tap(town.Find<IObject>(Button)).Tick(5);
        var first = TheBelt.egg!;
        town.Drag(first).To(3600, 1100).Wait(1);
        Assert.Equal((null, 0), (TheBelt.egg, TheBelt.states));
        Assert.All(TheBelt.Box, box => Assert.Equal((null, box.Originalposition), (box.Egg, box.LocalPosition)));

        // A second egg sends the first before the belt, and one press too many only says no.
        town.Drag(first).Onto(Belt).Tap(Button).Wait(3);
        // A fresh egg that still sits in its spawner, not the one already used.
        var second = Eggs.FindLast(egg => egg.Parent is IESpawner)!;
        town.Drag(second).Onto(Belt);
        Assert.Equal((second, null), (TheBelt.egg, first.Parent));
        // Five presses, but the belt ends at station 3; the surplus changes nothing.
        for (int i = 0; i < 5; i++) town.Tap(Button).Wait(1);
        Assert.Equal(3, TheBelt.states);
        town.KillAndRestart().Expect("egg").In(Belt);
    }

    [Fact]
    public void The_nest_hatches_one_egg_at_a_time_also_one_that_was_left_in_it()
    {
        // Counts things in the scene whose name is the last part of a kind's guid: of "a/b/c" it
        // looks for "c". Comparing with the count at the start leaves out creatures that were
        // there already.
        int Creatures() => town.Find<FairyMiniCharGenerator>(Nest).MiniCharList.Sum(kind => town.HowMany(kind.Guid.Split('/')[^1]));

        int before = Creatures();
        var eggs = Eggs;
        town.Drag(eggs[1]).To(640, 1100);
        var nest = town.Find<IEntity>(Nest);
        // Held over the nest by a second finger, so that both eggs can be let go almost together.
        // The first to be let go is the one that must be taken.
        var second = town.Drag(eggs[1], finger: 1).Over(nest);
        town.Drag(eggs[0]).Over(nest).Finger.Lift();
        second.Finger.Lift().Wait(0.3f);
        Assert.Equal(eggs[0], town.Find<FairyMiniCharGenerator>(Nest).egg);
        town.Settle();
        Assert.Equal(before + 1, Creatures());
        Assert.Null(town.Find<FairyMiniCharGenerator>(Nest).character!.Parent);
        Assert.NotNull(town.TryReach(town.Find<FairyMiniCharGenerator>(Nest).character!, toCarry: true));

        // The restart comes 0.4 seconds after the drop, before hatching is over; the egg must be
        // saved in the nest and hatch afterwards.
        town.Drag(eggs[1]).Over(nest).Finger.Lift().Wait(0.4f).Restart().Wait(4);
        Assert.Equal(before + 2, Creatures());
        Assert.Null(town.Find<FairyMiniCharGenerator>(Nest).egg);
    }

    [Fact]
    public void A_wand_is_made_as_shown_one_at_a_time_and_keeps_its_look_in_other_worlds()
    {
        var maker = town.Find<FairyWandCreator>(Maker);
        town.Tap($"{Maker}/headLeft").Tap($"{Maker}/bodyLeft");
        // Both start at 0, and one step to the left wraps round to 5. Two steps right then lead
        // the head over 0 to 1, and one leads the body to 0.
        Assert.Equal((5, 5), (maker.HeadIndex, maker.BodyIndex));
        town.Tap($"{Maker}/headRight").Tap($"{Maker}/headRight").Tap($"{Maker}/bodyRight");
        Assert.Equal((1, 0), (maker.HeadIndex, maker.BodyIndex));

        // Five quick taps must not make more than the one wand that fits there.
        for (int i = 0; i < 5; i++) town.Tap(town.Find<IObject>(Done)).Tick(3);
        Assert.Equal(1, town.HowMany("wand"));
        var look = (maker.WandHeadDisplay.sprite!.Name, maker.WandBodyDisplay.sprite!.Name);
        Assert.Equal((look, 90), (LookOf(Wand), Wand.LocalRotation));
        // The display moves on to the next head after the wand is made; the finished wand must not
        // change with it, and both must be saved.
        town.Tap($"{Maker}/headRight").Restart();
        Assert.Equal((look, 90), (LookOf(Wand), Wand.LocalRotation));
        Assert.Equal(2, town.Find<FairyWandCreator>(Maker).HeadIndex);

        town.Take("ana").ToAFreeSpot().Drag("wand").Onto("ana/RHand_Script").Heard("wand-sings");
        Assert.IsType<CharacterHand>(Wand.Parent);
        // The first wand is in her hand now, so the maker is free for another.
        town.Tap(Done);
        Assert.Equal(2, town.HowMany("wand"));
        // A tap takes the one that lies there, and makes no other.
        town.Tap("newest wand").Wait(1).Expect("newest wand").OnTheFloor();
        Assert.Equal(2, town.HowMany("wand"));
        town.PutBack("ana").GoTo("stone-age/cave").Take("ana").To(1500, 1050);
        Assert.Equal(look, LookOf(Wand));
        town.Restart();
        Assert.Equal(look, LookOf(Wand));
    }

    [Fact]
    public void The_river_takes_the_last_colour_and_the_dragonfly_flies_once_it_has_its_stone()
    {
        var river = town.Find<FairyColorChange>("river");
        foreach (string bottle in (string[])["dew-sky", "dew-rose"])
        {
            town.Drag(bottle).Onto("river").Heard("river-blushes");
            // The second bottle replaces the colour of the first, and nothing is mixed.
            Assert.Equal(town.Find<FairyColorBottle>(bottle).BottleColor, river.WaterSprites[0].tint);
        }
        town.WaitUntil(() => town.Expect("dew-rose").On("bottle-log/top")).Expect("dew-sky").On("bottle-log/top");
        town.Restart().Expect("river/water").HasColour("#F78FB0");

        // Without its stone the dragonfly only shows what it wishes for and stays on the ground.
        town.Look(2236).Tap("dragonfly").Expect("dragonfly").Shows("bubble");
        Assert.False(town.Find<IODrone>("dragonfly").isFlying);
        // Whoever sits on it does not catch the stone.
        town.Drag("thistel").Onto("dragonfly/saddle").Drag("rose-stone").Onto("dragonfly").Expect("dragonfly").Hides("bubble");
        Assert.True(town.Find<IODrone>("dragonfly").isFlying);
        var up = town.Find<IOFly>("joystick").buttonUp;
        // Held for 2 seconds, so that it climbs far enough for the rider's head to meet the upper
        // edge of the scene.
        town.Hand.Press(up.CentreInView).Rest(2).Lift();
        Assert.True(town.Find<IObject>("thistel").Top <= town.Scene.Get<Collider>()!.Bounds.Max.Y, "the rider's head leaves the picture");
        town.Click("buttonStop").Settle().Restart().Expect("dragonfly").Hides("bubble");
        // The wish remains granted after the restart, so a tap alone is enough to fly.
        town.Tap("dragonfly");
        Assert.True(town.Find<IODrone>("dragonfly").isFlying);
        town.Wait(8).Expect("rose-stone").OnTheFloor();
        // What it dreams of is not carried off to other worlds.
        town.Click("buttonStop").Settle().Take("ana").To(2400, 1060).Drag("rose-stone").Onto("ana/RHand_Script").PutBack("ana")
            .GoTo("stone-age/cave");
        // She was put back with the stone in her hand, yet it must lie in the glade when the town
        // returns there.
        town.GoTo("fairies/glade").Expect("rose-stone").OnTheFloor();
    }
}
