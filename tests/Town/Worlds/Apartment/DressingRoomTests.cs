/*
 * Plays through the dressing room: its door, wardrobe, dummy heads, catwalk and the changing
 * booth. Stepping into the booth shuts the curtain, changes the character's clothes and opens the
 * curtain again without a tap, and several tests rest on that order. What somebody wears is
 * compared through wearablesData or the sprites on the rig, and what lies about through places and
 * the size of the inventory. Tests wait for the curtain, or for three seconds, before they treat a
 * change as finished.
 */
using Wuvi.Characters;
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Worlds.Apartment;

public class DressingRoomTests
{
    const string Bedroom = "apartment/bedroom", DressingRoom = "apartment/dressing-room";

    [Fact]
    public void Its_door_is_in_the_bedroom_and_leads_back_there()
    {
        using var town = Town.Open(Bedroom);
        Assert.Equal(DressingRoom, town.Tap("door").Settle().Scene.Layout!.Name);
        Assert.Equal(Bedroom, town.Tap("bedroom-door").Settle().Scene.Layout!.Name);
    }

    [Fact]
    public void Nothing_in_it_hides_behind_something_else()
    {
        // The lid is opened first, so that what lies in the trunk has to be within reach too.
        using var town = Town.Open(DressingRoom).Tap("trunk/lid");
        // Things whose parent is a PaletteObject are left out, and the rest are asked for by name.
        Assert.All(town.Things.Where(thing => thing.Parent is not PaletteObject), thing => town.Expect(thing.Name).IsWithinReach());
    }

    [Fact]
    public void What_is_taken_off_hangs_where_the_new_outfit_hung_also_tomorrow()
    {
        using var town = Town.Open(DressingRoom);
        town.Drag("dino").Onto("kit").Drag("denim-jacket").Onto("wardrobe/upper4").Restart();
        town.Expect("denim-jacket").In("wardrobe/upper4");
        // Looks at the cloth drawn on the rig after the restart, which shows that the suit is worn
        // and not merely kept near kit.
        Assert.Equal("clothes/suit-dino#shirt", town.Find<CharacterBehaviour>("kit").Rig["shirt"].Cloth.sprite?.Name);
    }

    [Fact]
    public void A_dummy_head_wears_every_hat_at_the_same_point_and_anything_else_on_top()
    {
        using var town = Town.Open(DressingRoom);
        // Taken before the bunny hat leaves its head. The cowboy hat, put on the freed head, must
        // come to the same point within 0.001.
        var worn = town.Node("hat-bunny").Position;
        town.Drag("hat-bunny").Onto("amara").Drag("hat-cowboy").Onto("head-middle").Restart();
        Assert.InRange(Vector3.Distance(worn, town.Node("hat-cowboy").Position), 0, 0.001f);
        town.Drag("hat-cowboy").Onto("kit").Drag("pincushion").Onto("head-middle").Expect("pincushion").At(2970, 586);
    }

    [Fact]
    public void Somebody_waits_behind_the_curtain_until_it_is_opened_and_then_shows_off_on_the_catwalk()
    {
        using var town = Town.Open(DressingRoom);
        // Three seconds let the change run its course and the curtain open, so this tap shuts it
        // again with amara behind it.
        town.Drag("amara").Onto("booth/floor").Wait(3).Tap("booth/curtain").Restart().Expect("amara").IsShutAway();
        town.Tap("booth/curtain").Drag("amara").Onto("catwalk/stage").Expect("amara").On("catwalk/stage");
        // The stage lists several clips that it may give to a character, and any of them will do.
        Assert.Contains(
            town.Find<CharacterBehaviour>("amara").animator.CurrentClip,
            town.Find<IEntity>("catwalk/stage").characterAnimNameOnHandlingCharacter);
    }

    [Fact]
    public void Whoever_steps_into_the_changing_room_comes_out_in_new_clothes_and_what_she_came_in_lies_beside_it()
    {
        using var town = Town.Open(DressingRoom).Wait(SoundManager.SilentStart);
        var worn = town.Find<CharacterBehaviour>("amara").wearablesData.ToJSON();
        int things = town.Inventory().Count;
        // After 0.3 seconds the curtain is already shut and the change still under way.
        town.Drag("amara").Onto("booth/floor").Wait(0.3f).Expect("booth/curtain").InState(0);
        town.Expect("amara").IsShutAway();
        // Nobody taps the curtain here. The new clothes are read only once it has opened by
        // itself.
        town.WaitUntil(() => town.Expect("booth/curtain").InState(1));
        var changed = town.Find<CharacterBehaviour>("amara").wearablesData.ToJSON();
        // The values are compared as text, so a slot that was empty before counts as changed when
        // it is filled.
        Assert.All((string[])["bodyWear", "headWear", "eyeWear"], slot => Assert.NotEqual($"{worn[slot]}", $"{changed[slot]}"));
        town.Expect("queen").OnTheFloor().IsWithinReach();
        town.Expect("hat-tiara").OnTheFloor().IsWithinReach();
        // The inventory grows by three, as many as the slots that changed.
        Assert.Equal(things + 3, town.Inventory().Count);

        // Finding amara in the booth after loading must not start another change: the curtain
        // stays open and her clothes stay the same.
        town.Restart().Wait(3).Expect("booth/curtain").InState(1);
        Assert.Equal($"{changed}", $"{town.Find<CharacterBehaviour>("amara").wearablesData.ToJSON()}");
        town.Drag("amara").Onto("catwalk/stage").Expect("amara").On("catwalk/stage");
        // The room's own clothes are used up by the next.
        town.Drag("amara").Onto("booth/floor").Wait(3);
        // Still three more than at the start. If the clothes of each visit piled up, this would be
        // six.
        Assert.Equal(things + 3, town.Inventory().Count);
    }

    [Fact]
    public void One_whom_the_new_clothes_do_not_fit_keeps_her_own()
    {
        using var town = Town.Open(DressingRoom).Wait(SoundManager.SilentStart);
        town.Take("priya").ToAFreeSpot().ShutDrawer();
        var worn = town.Find<CharacterBehaviour>("priya").wearablesData.ToJSON();
        town.Drag("priya").Onto("booth/floor").Wait(3);
        var changed = town.Find<CharacterBehaviour>("priya").wearablesData.ToJSON();
        // Each slot is decided for itself: the body keeps its clothes while the head gets
        // something new.
        Assert.Equal($"{worn["bodyWear"]}", $"{changed["bodyWear"]}");
        Assert.NotEqual($"{worn["headWear"]}", $"{changed["headWear"]}");
    }

    /// <summary>
    /// At 0.3 seconds the curtain is still shut. The cases at one second are tried both by leaving
    /// the room and by a kill.
    /// </summary>
    [Theory]
    [InlineData(0.3f, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void Nobody_who_was_left_in_the_middle_of_a_change_is_locked_in(float seconds, bool isKilled)
    {
        using var town = Town.Open(DressingRoom).Wait(SoundManager.SilentStart);
        town.Drag("amara").Onto("booth/floor").Wait(seconds);
        (isKilled ? town.KillAndRestart() : town.LeaveAndReturn()).Wait(1).Expect("amara").In("booth/floor");
        // Being in the booth is not enough. She must also let herself be dragged out to the floor.
        town.Drag("amara").ToAFreeSpot().Expect("amara").OnTheFloor();
    }
}
