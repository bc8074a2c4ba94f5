/*
 * Checks that the content library lets go of what nobody uses and finds again, as the same object,
 * what somebody still holds. ChangeScene stands for a change of scene: the library forgets, then
 * the garbage collector runs.
 */
using System.Runtime.CompilerServices;

namespace Wuvi.Tests.Engine;

public class ForgettingTests
{
    readonly ContentLibrary content = Town.LoadContent();

    [Fact]
    public void A_room_that_was_left_is_forgotten_at_the_next_change_of_scene_and_can_be_read_again()
    {
        var fridge = Weakly(() => SceneLayout.Read(content, Fixtures.Kitchen).NeedsIn(content).Sprites.First(IsFridge));
        ChangeScene();
        Assert.True(fridge.IsAlive, "it was forgotten as it was entered");
        ChangeScene();
        // The first change only makes it due; the second lets it go.
        Assert.False(fridge.IsAlive);
        Assert.Contains(SceneLayout.Read(content, Fixtures.Kitchen).NeedsIn(content).Sprites, IsFridge);

        static bool IsFridge(Sprite sprite) => sprite.Name == "apartment/fridge#body";
    }

    [Theory]
    [InlineData("sprite")]
    [InlineData("template")]
    [InlineData("component")]
    [InlineData("clips")]
    public void What_anybody_still_holds_is_never_read_a_second_time(string what)
    {
        Func<object> find = what switch
        {
            "sprite" => () => content.FindSprite("apartment/fridge#door")!,
            "template" => () => content.FindTemplate("food/apple")!,
            "component" => () => content.FindTemplate("food/apple")!.Get<IObject>()!,
            _ => () => content.FindTemplate("apartment/fridge")!.Root.Find("door")!.Get<Animator>()!.clips,
        };
        object held = find();
        for (int i = 0; i < 3; i++) ChangeScene();
        // Using "held" here also keeps it alive through the three changes, one more than it takes
        // to lose an unheld sprite.
        Assert.Same(held, find());
    }

    /// <summary>
    /// Kept out of line so that no reference to the found object lingers in the caller's frame and
    /// keeps it alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Weakly(Func<object> find) => new(find());

    void ChangeScene()
    {
        content.Forget();
        GC.Collect();
    }
}
