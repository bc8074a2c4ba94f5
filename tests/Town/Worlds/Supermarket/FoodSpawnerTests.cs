/*
 * Taps the food spawner in the supermarket and checks its ring of pictures, what comes out of it
 * and where it stops giving. Shown reads the name of the picture on display; the tests follow the
 * arrows by it and also derive from it the name of the thing that should come out.
 */
using Wuvi.Worlds.Supermarket;

namespace Wuvi.Tests.Play.Worlds.Supermarket;

public class FoodSpawnerTests
{
    static Playtime Open() => Town.Open("supermarket/shop").Wait(2.5f);

    static string Shown(Playtime town) => town.Find<FoodSpawner>("food-spawner").displaySpriteRenderer.sprite!.Name;

    [Fact]
    public void Arrows_go_round_all_pictures_both_ways()
    {
        using var town = Open();
        string first = Shown(town);
        var seen = new List<string>();
        // Eight steps to the left end at the first picture, and the eight seen are all different,
        // so the ring has exactly eight. One step right must then give the last but one seen.
        for (int i = 0; i < 8; i++) seen.Add(Shown(town.Tap("food-spawner/left")));
        Assert.Equal(first, seen[^1]);
        Assert.Equal(8, seen.Distinct().Count());
        Assert.Equal(seen[^2], Shown(town.Tap("food-spawner/right")));
    }

    [Fact]
    public void What_is_shown_at_the_press_comes_out_and_stays()
    {
        using var town = Open();
        // The first name is read before anything is pressed. The arrow follows the press at once,
        // so the good on its way must keep to the picture that was showing at the press.
        string one = Shown(town), other = Shown(town.Tap("food-spawner/go").Tap("food-spawner/right"));
        town.Tap("food-spawner/go").Wait(4);
        string[] made = [one, other];
        // Cuts the picture's name down to the thing's name: from "a/b#c" it takes what stands
        // before the # and after the last slash, which is "b".
        foreach (string picture in made) town.Expect(picture.Split('#')[0].Split('/')[^1]).OnTheFloor();
        town.Restart();
        foreach (string picture in made) town.Expect(picture.Split('#')[0].Split('/')[^1]).OnTheFloor();
    }

    [Fact]
    public void A_small_hand_does_not_fill_the_shop()
    {
        using var town = Open();
        int before = town.Scene.Things.Count;
        // Twenty presses, of which eight may bring something; the count after the loop includes
        // what was still on its way.
        for (int i = 0; i < 20; i++) town.Tap("food-spawner/go").Wait(0.3f);
        Assert.Equal(before + 8, town.Wait(4).Scene.Things.Count);
    }
}
