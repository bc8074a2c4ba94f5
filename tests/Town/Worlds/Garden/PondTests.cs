/*
 * Plays the two games of the pond: fishing with the rod, and turning the lotus leaves until
 * flowers open. Each test case has its own instance and so its own town. Objects are looked up
 * through Game, Caught and Leaves at each use, because a restart builds the scene anew and older
 * references would point into the old one. The fishing panel is opened by a tap on the rod, and
 * what was caught hangs from the rod in the scene outside the panel.
 */
using Wuvi.Kit.Fishing;
using Wuvi.Kit.Panels;
using Wuvi.Worlds.Garden;

namespace Wuvi.Tests.Play.Worlds.Garden;

public sealed class PondTests : IDisposable
{
    const string Rod = "fishing-spot/rod", Hook = "fishing-panel/hook";

    readonly Playtime town = Town.Open("garden/pond").Wait(2.5f);

    Fishing_MiniGame Game => town.Find<Fishing_MiniGame>("fishing-panel");

    public void Dispose() => town.Dispose();

    [Fact]
    public void What_the_hook_is_let_go_on_hangs_from_the_rod_and_can_be_taken()
    {
        town.Tap(Rod).Wait(2).Drag(Hook).HoldOver("fishing-panel/perch", 0.2f).LetGo().Heard("hook-bite").Wait(3);
        Assert.False(Game.Get<GamePanel>()!.IsOpen);
        // Another may have swum between it and the hook.
        string fish = Assert.Single(Caught()).Name;

        // Closed while it is on its way up, it is caught all the same; and each hangs beside the last.
        town.Tap(Rod).Wait(2);
        foreach (var each in Game.fish_arr) each.Node.Show(false); // No fish swims in between.
        // A finger that rests on the water draws the hook to it, so the teapot is caught without
        // dragging the hook.
        town.Finger(1).Press(town.Scene.Camera.ToView(town.Find<IObject>("fishing-panel/teapot").MainCollider.Bounds.Centre)).Rest(1)
            .Lift();
        town.Wait(0.2f).Heard("hook-bite");
        // Makes sure that the closing really falls into the way up.
        Assert.True(Game.IsReeling);
        Game.Get<GamePanel>()!.Close();
        town.Wait(2).Expect("newest teapot").In(Rod);
        // Different turns keep the two catches apart on the rod.
        Assert.NotEqual(Caught()[0].LocalRotation, Caught()[1].LocalRotation);

        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.Drag(Caught()[0]).ToAFreeSpot().Expect($"newest {fish}").OnTheFloor();
        // The tilt belongs to hanging on the rod and must be gone once the thing is taken.
        Assert.Equal(0, town.Newest(fish).LocalRotation);
        town.Drag("newest teapot").ToAFreeSpot().Expect("newest teapot").OnTheFloor();
    }

    [Fact]
    public void An_empty_hook_comes_up_and_the_game_goes_on()
    {
        town.Tap(Rod).Wait(2);
        var empty = Game.hook.Position;
        // A press anywhere in the water brings it there, and it stays inside.
        var (box, line) = (Game.hook.area.Bounds, Game.hook.Node.Parent!.GetBelow<LineRenderer>()!);
        var corner = new Vector2(box.Left, box.Top);
        // Presses 0.2 to the left of the box and 0.2 above it. The hook must stop at the corner
        // itself, as it may not leave its area.
        var finger = town.Finger(1).Press(town.Scene.Camera.ToView(corner + new Vector2(-0.2f, 0.2f))).Rest(1);
        Assert.Equal(0, Vector2.Distance(corner, Game.hook.Position.AsVector2()), 0.01f);
        // The line must follow the hook and end 0.4 above it. Its point is local, so it is turned
        // into world coordinates first.
        Assert.Equal(0, Vector2.Distance(corner + new Vector2(0, 0.4f), line.Node.ToWorld(new(line.points[1], 0)).AsVector2()), 0.01f);
        finger.Lift().Settle();
        town.Wait(1.5f);
        Assert.Equal(0, Vector3.Distance(empty, Game.hook.Position), 0.01f);
        Assert.True(Game.Get<GamePanel>()!.IsOpen);
        Assert.Empty(Caught());
    }

    [Fact]
    public void Things_on_the_bottom_lie_apart_and_never_in_the_first_place()
    {
        for (int game = 0; game < 5; game++)
        {
            town.Tap(Rod).Wait(2);
            var places = Game.objRandomPos.Select(place => place.LocalPosition.AsVector2()).ToList();
            var taken = Game.obj.Select(thing => thing.LocalPosition.AsVector2())
                .Select(spot => places.FindIndex(place => Vector2.Distance(place, spot) < 0.01f));
            // Three things must give exactly 1, 2, 3. Two in one place would repeat a number, one
            // in the first place would give 0, and one in no place at all -1.
            Assert.Equal(Enumerable.Range(1, Game.obj.Count), taken.Order());
            Game.Get<GamePanel>()!.Close();
            town.Wait(1.5f);
        }
    }

    [Fact]
    public void Leaves_with_their_own_guests_make_room_for_flowers_and_come_back_when_those_are_taken()
    {
        int before = town.HowMany("lotus");
        var leaves = Leaves();
        Assert.False(leaves.TrueForAll(leaf => leaf.isCorrect));
        // Each tap turns a leaf one step on, so the loop ends as soon as it is right.
        foreach (var leaf in leaves)
            while (!leaf.isCorrect) town.Tap($"lotus-pond/{leaf.Name}");
        town.WaitUntil(() => town.HowMany("lotus") == before + 1, "the first flower opens");
        // While they open, no leaf turns; and who leaves meanwhile finds them all.
        town.Restart().Tap("lotus-pond/leaf3").Wait(2.5f);
        leaves = Leaves();
        Assert.Equal(before + 4, town.HowMany("lotus"));
        Assert.All(leaves, leaf => Assert.True(leaf.isCorrect));

        for (int taken = 1; taken <= 4; taken++)
        {
            town.Drag(Leaves()[taken - 1].Node.GetAllBelow<IOSimple>()[^1]).To(4100 + 200 * taken, 1100);
            var story = town.Story();
            // Saved halfway, with two flowers taken and two in place, the pond must come back
            // exactly so.
            if (taken == 2) town.Restart().AssertStoryIs(story);
            if (taken < 4) Assert.False(IsDrawn(Leaves()[0]));
        }
        town.Wait(2);
        Assert.All(Leaves(), leaf => Assert.True(IsDrawn(leaf)));
        // The leaves return as a new, unsolved puzzle, while the flowers that were taken stay in
        // the town.
        Assert.False(Leaves().TrueForAll(leaf => leaf.isCorrect));
        Assert.Equal(before + 4, town.HowMany("lotus"));
    }

    List<IObject> Caught() => town.Find<CatchTheFish_MiniGame>(Rod).rodhook.HeldObjects();

    static bool IsDrawn(LeafTap_MiniGame leaf) => leaf.Get<SpriteRenderer>()!.Enabled;

    List<LeafTap_MiniGame> Leaves() => town.Find<LotusBloom_MiniGame>("lotus-pond/puzzle").leafArr;
}
