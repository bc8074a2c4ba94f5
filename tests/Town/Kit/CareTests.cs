/*
 * Plays with the clinic's and the hospital's picture devices: an X-ray camera that shows teeth,
 * and a light board that holds one flat thing. Both tests open a room of their own and check the
 * device as its conditions change one at a time. In the first, a hold that is kept in a variable
 * leaves the finger down while the room is examined.
 */
using Wuvi.Kit.Care;

namespace Wuvi.Tests.Play.Kit;

public class CareTests
{
    [Fact]
    public void Teeth_are_seen_while_the_camera_is_before_the_face_of_whoever_sits_in_the_dentists_chair()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "clinic/dentist-chair", "at": [1000, 907] }, { "is": "clinic/overhead-xray", "at": [740, 907] }],
            "people": [{ "is": "people/mia", "at": [1400, 1100] }]
            """);
        var camera = town.Find<IOOverHeadXray>("overhead-xray/camera");
        var home = camera.Position;
        var held = town.Drag(camera).HoldOver("mia/Mouth_Script", 0.3f);
        // Mia is not in the chair yet, so holding the camera before her mouth is not enough.
        town.Expect("dentist-chair").Hides("display");
        held.LetGo().Drag("mia").Onto("dentist-chair").Wait(1);
        held = town.Drag(camera).HoldOver("mia/Mouth_Script", 0.3f);
        town.Expect("dentist-chair").Shows("display");
        held.LetGo().Expect("dentist-chair").Hides("display");
        // However it was moved, the camera goes back exactly to where it hung.
        Assert.Equal(home, camera.Position);

        held = town.Drag(camera).HoldOver("mia/Mouth_Script", 0.3f);
        // A second finger pulls Mia out of the chair while the first still holds the camera, so
        // the display has to notice that she is gone without any movement of the camera.
        town.Drag("mia", finger: 1).ToAFreeSpot().Expect("dentist-chair").Hides("display");
        held.LetGo();
    }

    [Fact]
    public void A_light_board_also_holds_a_scarf_or_a_photo_which_shrinks_there()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "hospital/light-board", "at": [1000, 500] }],
            "things": [{ "is": "clothes/neck-scarf", "at": [700, 1100] }, { "is": "photos/photo", "at": [1400, 1100] }]
            """);
        town.Drag("neck-scarf").Onto("light-board").Expect("neck-scarf").In("light-board");
        // The board is full with the scarf on it and refuses the photo with a sound. Once the
        // scarf is off, the same drag succeeds.
        town.Drag("photo").Onto("light-board").Heard("wrong").Drag("neck-scarf").ToAFreeSpot().Drag("photo").Onto("light-board").Restart();
        town.Expect("photo").In("light-board");
        // The half size has to survive the restart, and the full size has to come back when the
        // photo is taken down.
        Assert.Equal(0.5f, town.Node("photo").LocalScale.X);
        town.Drag("photo").ToAFreeSpot().Wait(1);
        Assert.Equal(1, town.Node("photo").LocalScale.X);
    }
}
