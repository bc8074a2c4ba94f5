/*
 * Exercises how the shell moves between scenes and what its buttons remember, by playing whole
 * scenes in a simulated town. Each test opens a town of its own and disposes it at the end; the
 * shell's state is read through the static `Manager`, so a town must be open before that or
 * `Arrows` is used. Calls on the town chain, and tuples put an action before the reads that depend
 * on it, because C# evaluates their elements from left to right. Two tests go beyond single steps:
 * one hammers with seeded random fingers, the other interrupts a journey at chosen ticks.
 */
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

/// <summary>The buttons along the upper edge, and the way home.</summary>
public class GameManagerTests
{
    /// <summary>
    /// Looked up again at each use, so that a read after a restart within a test gets whichever
    /// instance is current then.
    /// </summary>
    static GameManager_2 Manager => GameManager_2.Instance;

    static (bool Up, bool Down) Arrows => (Manager.floors.upButton.IsLive, Manager.floors.downButton.IsLive);

    [Fact]
    public void The_arrows_lead_through_all_floors_and_back_skips_them()
    {
        using var town = Town.Open("apartment/hall");
        var floors = Manager.GameSceneData.ScenesOf(IslandNames.Apartment);
        // The hall comes first in the list of floors, so only the way up is open.
        Assert.Equal((true, false), Arrows);
        // The town already stands on the first floor, hence the skip. With three floors the
        // expected arrows are (true, true) on the second and (false, true) on the last, where up
        // goes dead.
        foreach (string floor in floors.Skip(1))
            Assert.Equal((floor, (floor != floors[^1], true)), (town.Click("upButton").SceneName, Arrows));
        Assert.Equal(floors[^2], town.Click("downButton").SceneName);
        // Back leads straight to the board, although several floors were visited on the way; they
        // leave no steps of their own in the history.
        Assert.Equal((SceneNames.LevelSelectionScene, (false, false)), (town.GoBack().SceneName, Arrows));
        Assert.Equal((Fixtures.Balcony, (false, false)), (town.GoTo(Fixtures.Balcony).SceneName, Arrows));
    }

    [Fact]
    public void At_home_back_asks_and_only_yes_ends_the_game()
    {
        using var town = Town.Open(SceneNames.HomeScreen);
        town.Town.OnBack();
        Assert.False(town.Settle().Click("No").Town.HasQuit);
        town.Town.OnBack();
        Assert.True(town.Settle().Click("Yes").Town.HasQuit);
    }

    [Fact]
    public void Back_closes_a_panel_before_it_leaves_the_room()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        Manager.UpdateConsent();
        Assert.Equal((Fixtures.Kitchen, null), (town.Settle().GoBack().SceneName, town.Town.Screens.CurrentScreen));
    }

    [Fact]
    public void Sound_off_stays_off_even_after_a_power_cut()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        // Count is 6 before the click and 7 after click and restart, which shows that it outlives
        // the kill together with the toggle. `isOn` runs opposite to `IsSilenced`.
        Assert.Equal((false, 6), (town.Stage.IsSilenced, Manager.Count));
        Assert.True(town.Click("SoundPack").Stage.IsSilenced);
        Assert.Equal((true, false, 7), (town.KillAndRestart().Stage.IsSilenced, Manager.SoundPack.isOn, Manager.Count));
        Assert.False(town.Click("SoundPack").Restart().Stage.IsSilenced);
    }

    [Theory]
    [InlineData(11, false)]
    [InlineData(12, true)]
    [InlineData(1, true)]
    public void In_winter_it_snows_until_the_button_is_pressed_or_the_room_is_left(int month, bool snows)
    {
        using var town = Town.Open(Fixtures.Workshop);
        // The date is changed after the town has opened, so the restart below is needed before the
        // season can show.
        town.Morning = new(2026, month, 10);
        // Waits first, so that flakes have time to gather, and looks in whichever scene is open at
        // the call. A missing snowfall node yields null, which does not match the pattern and
        // counts as no snow.
        bool IsSnowing() => town.Wait(3).Scene.Node.Find("snowfall")?.Get<Particles>() is { IsLive: true, Count: > 5 };
        Assert.Equal((snows, snows), (town.Restart().Town.SceneBuilder.snow.snow_button.IsLive, IsSnowing()));
        if (!snows) return;
        town.Click("snow_button");
        Assert.False(IsSnowing());
        town.GoBack();
        // The button silenced the snow only in the room that was left; the scene behind it snows
        // again.
        Assert.True(IsSnowing());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Two_fingers_hammering_on_every_button_and_tile_never_hang_the_town_open_two_scenes_or_lose_the_way_home(int seed)
    {
        // The apple is put at a known spot before the chaos begins; finding it there at the end
        // shows that the saved room survived.
        using var town = Town.Open(Fixtures.Kitchen).Drag("apple").To(900, 1100);
        var chance = new Random(seed);
        // Centres are taken once, with inactive buttons included, so the fingers also strike
        // places where a button appears only later.
        List<Vector2> buttons = [.. Manager.Node.GetAllBelow<Button>(includeInactive: true).Select(button => button.CentreInView)];
        Vector2[] tiles = [new(630, 600), new(1400, 700), new(1090, 400), new(1670, 780)];
        for (int tick = 0; tick < 4000; tick++)
        {
            // Sends the town onward from home, so that the run keeps travelling and does not idle
            // there.
            if (town.SceneName == SceneNames.HomeScreen && !town.Town.SceneBuilder.IsTravelling)
                Manager.WalkTo(SceneNames.LevelSelectionScene);
            bool isOnBoard = town.Town.Scene?.Layout?.IsScreen == true;
            for (int finger = 0; finger < 2; finger++)
            {
                var at = isOnBoard ? tiles[chance.Next(tiles.Length)] : buttons[chance.Next(buttons.Count)];
                town.Stage.Pointers.Press(finger, at);
                // A finger lifts in two cases out of three; otherwise it stays down and is pressed
                // again elsewhere on the next tick without a release.
                if (chance.Next(3) > 0) town.Stage.Pointers.Release(finger, at);
            }
            // About twenty times in 4000 ticks, and only with something to go back to, since back
            // at home would ask about quitting.
            if (chance.Next(200) == 0 && Manager.HistoryCount > 1) town.Town.OnBack();
            town.Tick();
            Assert.True(town.Stage.Root.Children.Count <= 1 && town.Stage.Overlay.GetAllBelow<SceneTransition>().Count <= 1);
            Assert.InRange(Manager.HistoryCount, 1, 4);
        }
        town.Stage.Pointers.CancelAll();
        // Guards the test itself: without more than ten arrivals the hammering would have proved
        // little.
        Assert.True(town.LogLines.Count(line => line.Contains("Time_to_load")) > 10);
        town.Wait(3).Settle().GoTo(Fixtures.Kitchen).Expect("apple").At(900, 1100);
        while (Manager.HistoryCount > 1) town.GoBack();
        Assert.Equal(SceneNames.HomeScreen, town.SceneName);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Closed_or_killed_at_any_moment_of_a_journey_both_rooms_are_whole(bool isKilled)
    {
        using var town = Town.Open(Fixtures.Balcony).Drag("snail").To(1100, 1120).Wait(1);
        var balcony = town.Story();
        var kitchen = town.GoTo(Fixtures.Kitchen).Drag("apple").ToAFreeSpot().Wait(1).Story();
        // Interrupts at ticks 0 and 12, at each tick from 24 to 33, and at 90 and 160. Every pass
        // ends in the kitchen, so the next journey starts from there again.
        foreach (int ticks in (int[])[0, 12, .. Enumerable.Range(24, 10), 90, 160])
        {
            Manager.WalkTo(Fixtures.Balcony);
            town.Tick(ticks);
            _ = isKilled ? town.KillAndRestart() : town.Restart();
            town.GoTo(Fixtures.Balcony).AssertStoryIs(balcony);
            town.GoTo(Fixtures.Kitchen).AssertStoryIs(kitchen);
        }
    }

    [Fact]
    public void The_back_button_gets_its_own_picture_again_after_any_others()
    {
        using var town = Town.Open(Fixtures.Workshop);
        var picture = Manager.backButton.Get<SpriteRenderer>()!;
        var (own, lent) = (picture.sprite, town.Stage.Content.FindSprite("shell/up")!);
        Manager.ChangeBackButtonVisual(town.Stage.Content.FindSprite("shell/down"));
        // Two changes in a row matter: the reset must return to the button's own picture, not to
        // the one shown just before the last change.
        Manager.ChangeBackButtonVisual(lent);
        Assert.Same(lent, picture.sprite);
        Manager.ResetBackButtonVisual();
        Assert.Same(own, picture.sprite);
    }
}
