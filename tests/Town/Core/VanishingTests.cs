namespace Wuvi.Tests.Play.Core;

/// <summary>A thing may be used up or fetched into another room while a machine is still at work on it.</summary>
public class VanishingTests
{
    [Theory]
    [InlineData("castle/yard", "drag arrow bow; wait 0.5; tap bow; wait 0.2", "arrow")]
    [InlineData("snow/slope", "drag board-carrot starting-gate; drag board-rocket starting-gate; drag sunniva starting-gate/board-carrot; "
        + "drag linnea starting-gate/board-rocket; wait 6", "board-carrot")]
    public void What_has_vanished_in_the_middle_of_a_machines_work_stays_away(string room, string steps, string name)
    {
        using var town = Town.Open(room);
        Script.Play(town, steps);
        var thing = town.Find<IObject>(name);
        thing.DestroySceneObject();
        town.Wait(10);
        Assert.DoesNotContain(thing, town.Scene.Node.GetAllBelow<IObject>(includeInactive: true));
    }
}
