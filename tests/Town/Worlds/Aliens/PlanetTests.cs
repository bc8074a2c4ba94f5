/*
 * Tests the machines and furniture of the alien planet: juice machine, pill selector, pill mixer,
 * toilet, sleeping capsule, hot spring and slime pot. A test opens its own town, works the buttons
 * and drags by finger, waits for the machine and reads its fields or the colour of what it made.
 * Several restart or kill the town halfway, as a machine must finish its work and keep no beaker
 * locked. After a restart objects are looked up again, since a reference from before belongs to
 * the earlier run.
 */
using Wuvi.Characters;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Magic;
using Wuvi.Worlds.Aliens;

namespace Wuvi.Tests.Play.Worlds.Aliens;

public sealed class PlanetTests
{
    static Playtime Open() => Town.Open("aliens/planet").Wait(2.5f);

    [Fact]
    public void The_juice_machine_pours_the_fruit_that_it_shows()
    {
        using var town = Open();
        // A function and not a variable, so that the checks after the restart below see the
        // machine that is there then; the same goes for Cup.
        IOJuiceCreator Machine() => town.Find<IOJuiceCreator>("juice-creator");
        IOGlass Cup() => town.Find<IOGlass>("horn-beaker");

        // Without a glass it only says no. After the last fruit comes the first.
        town.Tap("juice-creator").Wait(1).Heard("juice-gargles", times: 0);
        // Two steps down and one up come to one step down from the first fruit, which wraps round
        // to the last, Count - 1.
        town.Tap("juice-creator/downClock").Tap("juice-creator/downClock").Tap("juice-creator/upClick").Wait(1);
        Assert.Equal(Machine().juiceColors.Count - 1, Machine().index);
        Assert.Equal(Machine().fruitSprites[^1], Machine().currentFruit.sprite);
        town.Expect("juice-creator").Shows("currentFruit");
        town.Expect("juice-creator").Hides("previousFruit");

        town.Drag("horn-beaker").Onto("juice-creator/slot").Tap("juice-creator").Wait(5);
        Assert.True(Cup().isFilled);
        Assert.Equal(Machine().juiceColors[^1], Cup().fillerRenderer.tint);

        // A full glass takes on the next colour. It stays where it is, and so does the choice.
        town.Tap("juice-creator/upClick").Tap("juice-creator").Tap("juice-creator").Wait(6).Restart().Wait(1);
        Assert.Equal((0, Machine().juiceColors[0]), (Machine().index, Cup().fillerRenderer.tint));
        town.Expect("horn-beaker").In("juice-creator/slot");

        // A fruit that is put in is chosen, and there will be another one.
        town.Drag("dot-plum").Onto("juice-creator").Wait(1);
        // The plum dropped on the machine moves the choice from 0 to 3, without pouring anything.
        Assert.Equal(3, Machine().index);
        town.WaitUntil(() => town.Expect("dot-plum").IsWithinReach());

        // It is odd juice.
        var skin = town.Find<CharacterBehaviour>("mellu").skinData.bodyColorHandler;
        // The cup still holds the juice poured before the plum went in, so the skin takes colour 0
        // and not that of the fruit chosen now.
        town.Drag("horn-beaker").HoldOver("mellu/Mouth_Script", 3).LetGo()
            .WaitUntil(() => Assert.Equal(Machine().juiceColors[0], skin.bodySkinColor));
    }

    [Fact]
    public void A_glass_that_has_been_taken_away_keeps_its_colour()
    {
        using var town = Open();
        var machine = town.Find<IOJuiceCreator>("juice-creator");
        // After 1.2 seconds the machine is still at work. The glass is taken away then, and the
        // choice moves on, yet the glass has to keep colour 0.
        town.Drag("horn-beaker").Onto("juice-creator/slot").Tap(machine).Wait(1.2f);
        town.Drag("horn-beaker").ToAFreeSpot().Tap("juice-creator/upClick").Wait(4);
        Assert.Equal(machine.juiceColors[0], town.Find<IOGlass>("horn-beaker").fillerRenderer.tint);
    }

    [Fact]
    public void One_pill_at_a_time_whatever_is_pressed_and_it_does_what_it_looks_like()
    {
        using var town = Open();
        void Press(string button) => town.Tap(town.Find<IObject>($"pill-selector/{button}"));
        town.Look(3100);
        // Pressed without any pause, so the later buttons arrive while the first pill is being
        // made and must not add another or change its kind.
        foreach (string button in new[] { "go", "left", "go", "right", "right", "go" }) Press(button);
        // Pressing again while the finished pill still lies there must not make a second one
        // either.
        town.Wait(3).Tap("pill-selector/go").Tap("pill-selector/go").Wait(3);
        Assert.Equal((1, 0), (town.HowMany("pill-head"), town.HowMany("pill-eyes")));
        town.Expect("pill-head").IsWithinReach();
        town.Restart().Wait(1).Expect("pill-head").IsWithinReach();

        var eater = town.Find<CharacterBehaviour>("mellu");
        var head = eater.Rig["head"].Node;
        // A number kept from before the meal; the head must grow past 1.3 times this, so from 1 to
        // more than 1.3.
        float before = head.LocalScale.Y;
        town.Drag("pill-head").Onto("mellu/Mouth_Script").Wait(2).Expect("pill-head").IsGone();
        Assert.True(head.LocalScale.Y > before * 1.3f);

        // Left in the middle of its work, it is finished when the child is back, and nothing is locked.
        Press("go");
        // Killed half a second into the work, the selector finishes the pill by itself after the
        // restart. The extra tap then finds it lying there and adds nothing.
        town.Wait(0.5f).KillAndRestart().Wait(3).Tap("pill-selector/go").Wait(3);
        Assert.Equal(1, town.HowMany("pill-head"));
        // The pill has to be carried off first, because the selector makes the next one only when
        // its place is free. That is why two are counted at the end.
        town.Drag("pill-head").ToAFreeSpot().Expect("pill-head").OnTheFloor();

        // Its red stamp is a button too.
        town.Tap("pill-selector/hat").Wait(3);
        Assert.Equal(2, town.HowMany("pill-head"));
    }

    [Fact]
    public void Two_full_beakers_make_a_pill_that_colours_whoever_eats_it()
    {
        using var town = Open();
        var mixer = town.Find<IOColorPillSpawner>("pill-mixer");
        // Puts a beaker into the juice machine, taps it and waits six seconds, long enough for the
        // pouring and for what the mixer does when both beakers are full.
        void Fill(string beaker) => town.Drag(beaker).Onto("juice-creator/slot").Tap("juice-creator").Wait(6);

        Fill("beaker-left");
        // Moving the left beaker away frees the slot for the right one. The mixer is tapped with
        // one full beaker and must not make anything.
        town.Drag("beaker-left").To(3500, 1000).Tap("pill-mixer").Wait(3);
        Assert.Null(mixer.items);

        // The second one need not be carried back.
        Fill("beaker-right");
        // An empty slot shows that the mixer has fetched the second beaker itself, and its pill is
        // already in items.
        Assert.False(town.Find<IOJuiceCreator>("juice-creator").newSlot.IsOccupied());
        var pill = (IOWeirdMedicine)mixer.items!;
        var colour = pill.magicalColor;
        Assert.Contains(colour, mixer.colors);

        // The pill is there tomorrow, in its colour, and its beakers wait for it.
        town.Restart().Wait(1);
        // The mixer has to be found again, and its pill must have the colour that was noted before
        // the restart.
        mixer = town.Find<IOColorPillSpawner>("pill-mixer");
        Assert.Equal(colour, ((IOWeirdMedicine)mixer.items!).magicalColor);
        town.Wait(4);
        // Either kind of pill may come out, so the test adds up both and then goes on with the one
        // that is there.
        Assert.Equal(1, town.HowMany("pill-paint") + town.HowMany("pill-octopus"));

        string name = town.HowMany("pill-paint") > 0 ? "pill-paint" : "pill-octopus";
        town.Drag(name).Onto("mellu/Mouth_Script")
            .WaitUntil(() => Assert.Equal(colour, town.Find<CharacterBehaviour>("mellu").skinData.bodyColorHandler.bodySkinColor));
        // Once the pill is eaten the beakers are empty again, and filling one shows that the mixer
        // has let go of it.
        Assert.True(mixer.beakers.All(beaker => !beaker.isFilled));
        Fill("beaker-left");
        Assert.True(mixer.beakers[0].isFilled);
    }

    [Fact]
    public void A_mixer_that_was_left_in_the_middle_of_its_work_makes_its_pill_and_lets_go_of_the_beakers()
    {
        using var town = Open();
        IOColorPillSpawner Mixer() => town.Find<IOColorPillSpawner>("pill-mixer");
        town.Drag("beaker-left").Onto("juice-creator/slot").Tap("juice-creator").Wait(6);
        town.Drag("beaker-left").To(3500, 1000).Drag("beaker-right").Onto("juice-creator/slot");
        // Starts the pouring by calling the machine directly, with no finger involved. The second
        // beaker then fills and sets off the mixer, which is awaited next.
        town.Find<IOJuiceCreator>("juice-creator").OnTap(default, 0);
        // The restart comes 0.7 seconds into the stirring; the pill must be in items afterwards
        // though the work was cut off.
        town.WaitUntil(() => Mixer().isInSpawning, "it stirs").Wait(0.7f).Restart().Wait(4);
        string pill = Mixer().items!.Name;

        // Taking the pill away is what clears the mixer, and the kill right after it checks that
        // this is remembered.
        town.Drag(pill).ToAFreeSpot().KillAndRestart().Wait(1);
        Assert.Null(Mixer().items);
        // A beaker must be empty and must also react to touch again, or it could never be picked
        // up.
        Assert.All(Mixer().beakers, beaker => Assert.True(beaker is { isFilled: false, TouchCollider.Enabled: true }));
        Assert.Equal(1, town.HowMany(pill));
    }

    [Fact]
    public void The_toilet_is_a_seat_and_swallows_toys_that_come_back()
    {
        using var town = Open();
        town.Drag("mellu").Onto("gulp-toilet").Wait(1).Expect("mellu").In("gulp-toilet");
        Assert.Equal("sit", town.Find<CharacterBehaviour>("mellu").State.Name, ignoreCase: true);
        // Over the bowl a toy is flushed, though she sits there, and before her chest she gets it.
        Assert.True(town.Drag("flush-fish").To(1650, 850).Find<IOFlushable>("flush-fish").IsAway);
        town.WaitUntil(() => town.Expect("flush-fish").IsWithinReach()).Drag("flush-fish").To(1650, 740)
            .Expect("flush-fish").In("mellu/LHand_Script");
        town.Drag("mellu").ToAFreeSpot().Drag("flush-fish").Onto("gulp-toilet");
        Assert.True(town.Find<IOFlushable>("flush-fish").IsAway);
        // The second toy goes in while the first is still away, and both must be back on the floor
        // eight seconds later.
        town.Drag("flush-comet").Onto("gulp-toilet");
        town.Wait(8).Expect("flush-fish").OnTheFloor();
        town.Expect("flush-comet").OnTheFloor();
    }

    [Fact]
    public void The_capsule_shows_that_somebody_sleeps_in_it()
    {
        using var town = Open();
        town.Tap("dream-pod/door").Wait(1).Expect("dream-pod/door").InState(1);
        // The door was open at 1 and has shut by itself, at 0, because somebody lay down.
        town.Drag("mellu").Onto("dream-pod/bed").Wait(1).Expect("dream-pod/door").InState(0);
        town.Expect("dream-pod/lamp").HasColour("#FF8A7A");

        // Nobody else gets in, and nothing changes for whoever sleeps there.
        town.Tap("dream-pod/door").Drag("blibb").Onto("dream-pod/bed").Wait(1).Expect("dream-pod/door").InState(1);
        town.Restart().Wait(1).Expect("dream-pod/lamp").HasColour("#FF8A7A");
        town.Expect("dream-pod/door").InState(1);
        // When the sleeper leaves, the lamp changes colour and the door that was left open shuts.
        town.Drag("mellu").To(2300, 1100).Wait(1).Expect("dream-pod/lamp").HasColour("#8BE08B");
        town.Expect("dream-pod/door").InState(0);
    }

    [Fact]
    public void Each_button_of_the_hot_spring_has_its_drink()
    {
        using var town = Open();
        town.Drag("horn-beaker").Onto("hot-spring/Slot").Tap("hot-spring/berry").Wait(5);
        Assert.Equal(Tint.Parse("#E67F9B"), town.Find<IOGlass>("horn-beaker").fillerRenderer.tint);
        // The second button finds a glass that is already full: the sound has still been heard
        // only once, so no second drink was started.
        town.Tap("hot-spring/cocoa").Wait(2).Heard("spring-gurgles", times: 1);
    }

    [Fact]
    public void A_pot_of_slime_colours_its_holder()
    {
        using var town = Open();
        var skin = town.Find<CharacterBehaviour>("mellu").skinData.bodyColorHandler;
        // Her own colour is noted before she touches the pot, because it has to return once the
        // pot is out of her hand.
        var own = skin.bodySkinColor;
        town.Drag("slime-pot").Onto("mellu/RHand_Script").WaitUntil(() => Assert.Equal(Tint.Parse("#7BD66B"), skin.bodySkinColor));
        town.Drag("slime-pot").ToAFreeSpot().WaitUntil(() => Assert.Equal(own, skin.bodySkinColor));
    }
}
