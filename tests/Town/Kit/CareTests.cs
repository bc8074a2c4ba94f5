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
        town.Expect("dentist-chair").Hides("display");
        held.LetGo().Drag("mia").Onto("dentist-chair").Wait(1);
        held = town.Drag(camera).HoldOver("mia/Mouth_Script", 0.3f);
        town.Expect("dentist-chair").Shows("display");
        held.LetGo().Expect("dentist-chair").Hides("display");
        Assert.Equal(home, camera.Position);
    }
}
