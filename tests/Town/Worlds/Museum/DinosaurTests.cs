using Wuvi.Core.Doors;
using Wuvi.Kit.Puzzles;
using Wuvi.Worlds.Museum;

namespace Wuvi.Tests.Play.Worlds.Museum;

[Trait("Package", "museum")]
public sealed class DinosaurTests : IDisposable
{
    readonly Playtime town = Town.Open("museum/dinosaurs").Wait(2.5f);

    DinoPuzzle_minigame Puzzle => town.Find<DinoPuzzle_minigame>("skeleton");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_last_bone_wakes_the_dinosaur()
    {
        var loose = Puzzle.puzzlepieces.FindAll(bone => bone.Parent == null);
        Assert.InRange(loose.Count, 6, 7);
        foreach (var bone in loose)
        {
            Assert.False(Puzzle.animatedDino.ActiveSelf);
            town.Tap("skeleton").Heard("long-neck", times: 0).Drag(bone.Name).Onto($"skeleton/{bone.Name}Place");
        }
        town.Wait(1).Heard("long-neck");
        Assert.True(Puzzle.animatedDino.ActiveInTree);
        town.Tap("skeleton").Heard("long-neck");
    }
}
