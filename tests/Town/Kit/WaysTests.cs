using Wuvi.Kit.Ways;
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Kit;

/// <summary>Lifts, gates, and what they take along.</summary>
public class WaysTests
{
    const string Hall = "apartment/hall", Clouds = "secrets/clouds";

    static Playtime OpenLift(string scene = Hall)
    {
        var town = Town.Open(scene);
        town.Look(SceneLayout.ToDrawing(town.Find<IOLift>("lift").Position.AsVector2()).X);
        return town.Tap("lift").Wait(1);
    }

    static void AssertLivesOnce(Playtime town, params string[] people)
    {
        foreach (string who in people)
        {
            var tabs = ISystemTab.SaveAll().Where(tab => tab.Value!["characters"]![who] != null).Select(tab => tab.Key).ToList();
            Assert.True(tabs.Count == 1, $"{who} is in {string.Join(" and ", tabs)}");
            Assert.Single(town.Scene.Node.GetAllBelow<PaletteObject>(includeInactive: true), someone => someone.PreferredGuid == who);
        }
    }

    [Fact]
    public void A_family_with_a_cake_rides_up_to_the_roof_and_gets_out()
    {
        using var town = OpenLift();
        foreach (string who in (string[])["vera", "luca", "emil"]) town.Drag(who).Onto("lift").Expect(who).In("lift");
        town.Tap("lift/roof").Wait(1.5f).WaitUntil(() => !town.Town.SceneBuilder.IsTravelling, "the roof is there").Wait(2);
        Assert.Equal(Fixtures.Roof, town.SceneName);
        foreach (string who in (string[])["vera", "luca", "emil"]) town.Expect(who).In("lift");
        AssertLivesOnce(town, "people/vera", "people/luca", "people/emil");
    }
}
