/*
 * Tries out the furniture that holds clothes: a spinning wheel with hooks, a hat stand and a
 * mannequin that changes its outfit at a button. The wheel and the hat stand share one room
 * description, while the mannequin has a room of its own. What is worn is read from the
 * mannequin's saved data, and what is held from the place in which a thing is found.
 */
using Wuvi.Characters;

namespace Wuvi.Tests.Play.Kit;

public class ClothingTests
{
    /// <summary>
    /// The red dress hangs on a hook of the wheel from the start, so it is carried round when the
    /// wheel spins.
    /// </summary>
    const string Wheel = """
        "fixed": [ { "is": "dressing/clothes-wheel", "at": [800, 912] }, { "is": "dressing/hat-stand", "at": [1300, 914] } ],
        "things": [ { "is": "clothes/red-dress", "in": "clothes-wheel/hook3" }, { "is": "clothes/hat-cap", "at": [300, 1100] },
                    { "is": "clothes/hat-bow", "at": [1700, 1100] } ]
        """;

    [Fact]
    public void A_wheel_of_clothes_spins_on_after_a_flick_slows_down_and_keeps_its_clothes_upright()
    {
        using var town = Fixtures.OpenRoom(Wheel);
        var wheel = town.Node("clothes-wheel/wheel");
        town.Hand.Press(new(800, 430));
        // Three quick steps to the right and down make a flick, and the wheel keeps the speed that
        // the finger had when it was lifted.
        town.Hand.MoveTo(new(1000, 640), 3).Lift();
        // Plays one tick and scales the change of angle by 60 ticks to degrees per second. Each
        // call therefore moves the game on a little.
        float Speed()
        {
            float before = wheel.LocalTurn;
            town.Tick();
            return Math.Abs(wheel.LocalTurn - before) * 60;
        }
        Assert.InRange(Speed(), 100, 810);
        Assert.True(wheel.LocalTurn < 0, "it turns the other way");
        town.Wait(12);
        // After twelve seconds the wheel has slowed to about five degrees per second, but it does
        // not stop.
        Assert.InRange(Speed(), 4, 6);
        // The hook has turned with the wheel, yet the dress as a whole still hangs straight.
        Assert.Equal(0, town.Find<IObject>("red-dress").Node.Turn, 0.01f);
        town.Drag("red-dress").ToAFreeSpot().Expect("red-dress").OnTheFloor();
    }

    [Fact]
    public void The_hat_stand_holds_one_hat()
    {
        using var town = Fixtures.OpenRoom(Wheel);
        town.Drag("hat-cap").Onto("hat-stand").Restart().Expect("hat-cap").In("hat-stand");
        town.Drag("hat-bow").Onto("hat-stand").Heard("wrong").Expect("hat-bow").OnTheFloor();
        town.Drag("red-dress").Onto("hat-stand").Expect("red-dress").OnTheFloor();
    }

    [Fact]
    public void A_mannequin_changes_at_its_button_and_gives_back_what_a_child_has_put_on_it()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "dressing/mannequin", "at": [800, 930] } ], "things": [ { "is": "clothes/red-dress", "at": [1300, 1100] },
            { "is": "clothes/gold-ballet", "at": [1600, 1100] } ]
            """);
        // Reads the garment on the body from the data that would be saved, not from what is drawn.
        string Outfit() => $"{town.Find<CharacterBehaviour>("mannequin").wearablesData.ToJSON()["bodyWear"]!["guid"]}";
        var seen = new HashSet<string>();
        // Sixty presses leave plenty of room for repeats while all six outfits come up at least
        // once.
        for (int press = 0; press < 60; press++)
        {
            town.Tap("mannequin/button");
            seen.Add(Outfit());
        }
        Assert.Equal(6, seen.Count);
        town.Drag("red-dress").Onto("mannequin").Drag("gold-ballet").Onto("mannequin").Restart();
        // The second garment has not pushed the dress off the body: the mannequin wears both, and
        // still does after the restart.
        Assert.Equal("clothes/red-dress", Outfit());
        town.Tap("mannequin/button").Drag("red-dress").ToAFreeSpot().Expect("gold-ballet").OnTheFloor().IsWithinReach();
        // After the button the ballet shoe must be gone from the foot as well as lying on the
        // floor, or it would be there twice.
        Assert.NotEqual("clothes/shoes-ballet#LFoot", town.Find<CharacterBehaviour>("mannequin").Rig["LFoot"].Cloth.sprite?.Name);
        Assert.Equal(1, town.HowMany("red-dress"));
    }
}
