/*
 * Presses the buttons of the balcony's weather machine, lets time pass and checks which of its
 * nodes show and which balloons exist. Each test opens its own town, so no weather carries over.
 * The waits are tuned to how long a weather lasts or a balloon lives, so a changed duration in the
 * machine can break them.
 */
using Wuvi.Worlds.Apartment.Weather;

namespace Wuvi.Tests.Play.Worlds.Apartment;

public class WeatherTests
{
    [Fact]
    public void One_button_works_at_a_time_and_comes_up_when_its_weather_is_over()
    {
        using var town = Town.Open(Fixtures.Balcony);
        town.Tap("weather-machine/rainButton").Wait(5).Expect("weather-machine").Shows("rain1");
        // The rain still holds the machine, so this tap must do nothing: 3 seconds later there is
        // no snow and rainDown still shows.
        town.Tap("weather-machine/snowButton").Wait(3).Expect("weather-machine").Hides("snow1");
        town.Expect("weather-machine").Shows("rainDown");
        town.Wait(15).Expect("weather-machine").Shows("rainUp");
        town.Expect("weather-machine").Hides("rain1");
        town.Tap("weather-machine/snowButton").Wait(5).Expect("weather-machine").Shows("snow1");
    }

    [Fact]
    public void Balloons_rise_and_pop_and_are_in_no_file()
    {
        using var town = Town.Open(Fixtures.Balcony);
        int things = town.Things.Count;
        town.Tap("weather-machine/balloonsButton");
        // Searches the scene afresh at each call, hidden nodes included, so the checks for
        // emptiness also cover balloons that are merely inactive.
        List<IOBalloon> Balloons() => town.Scene.Node.GetAllBelow<IOBalloon>(includeInactive: true);
        // The first one may be behind the back button by now.
        var first = Balloons()[0];
        town.WaitUntil(() => Balloons().Exists(other => other != first), "the second one comes");
        var second = Balloons()[^1];
        // As long as a small child's tap takes: a quick balloon would be gone by then.
        town.Look(0).Hand.Press(town.Scene.Camera.ToView(second.TouchCollider.Bounds.Centre)).Rest(0.3f).Lift();
        town.Heard("balloon-pop").WaitUntil(() => second.IsDestroyed, "the second balloon is gone");
        town.Wait(60);
        Assert.Empty(Balloons());
        town.Tap("weather-machine/balloonsButton").Wait(1).Restart();
        Assert.Empty(Balloons());
        Assert.Equal(things, town.Things.Count);
    }

    [Fact]
    public void Everything_at_once_frees_the_machine_at_once()
    {
        using var town = Town.Open(Fixtures.Balcony);
        town.Tap("weather-machine/everythingButton").Wait(1).Expect("weather-machine").Shows("rain1");
        town.Expect("weather-machine").Shows("rainbow");
        town.Expect("weather-machine").Shows("everythingUp");
    }
}
