/*
 * Runs over whatever templates and scenes the shared content lists, so new content is covered
 * without a new test. EveryTemplate takes a package at a time and compares a census of the town
 * before and after each template's short life. EveryScene first checks how a scene starts and
 * rests, then plays in the rooms with seeded random moves and compares the story before and after
 * a restart. The random tests first put exits, recipes and furnishing controls out of use, because
 * their comparisons hold only while nothing leaves or is made on purpose. AssertAllIsInPlace is
 * the placement check that the scene tests share.
 */
namespace Wuvi.Tests.Content;

/// <summary>These cover all content, also what is added after them.</summary>
public class EveryTemplate
{
    public static TheoryData<string> Packages =>
        [.. Playtime.SharedContent.Files.All(AssetKind.Template).Select(asset => asset.Package).Distinct()];

    [Theory]
    [MemberData(nameof(Packages))]
    public void Can_be_made_ticked_through_all_its_clips_and_removed_with_nothing_left_over(string package)
    {
        using var town = Town.Open(Fixtures.Workshop);
        town.Wait(1);
        // The one reference for the whole package. It is taken after the wait, so whatever the
        // workshop has set going by then is already counted.
        var before = Census(town);
        var files = town.Stage.Content.Files;
        // A base without a drawing is only whole in the templates that are like it.
        var bases = files.All(AssetKind.Template).Select(asset => asset.ReadJson()["like"]?.Guid).OfType<string>()
            .Where(guid => files.Find(AssetKind.Drawing, guid) == null).ToHashSet();
        // A template that others name in "like" is left out only if no drawing has its guid; a
        // base with a drawing is tried like the rest.
        foreach (var asset in files.All(AssetKind.Template).Where(asset => asset.Package == package && !bases.Contains(asset.Guid)))
        {
            var template = town.Stage.Content.FindTemplate(asset.Guid)!;
            // A movable thing is spawned as it is. A static one, or a template without an IObject,
            // is spawned inside an IOWrapper instead.
            var node = template.Get<IObject>() is { IsStatic: false } thing
                ? town.Scene.Spawn(thing, new(16, 2, 0)).Node
                : town.Scene.Spawn(IOWrapper.Around(template, "trial"), new(16, 2, 0)).Node;
            town.Tick(5);
            foreach (var animator in node.GetAllBelow<Animator>())
                foreach (string clip in animator.clips.Clips.Keys)
                {
                    animator.Restart(clip);
                    // The wait is capped, so a clip of length 12 is played only up to 5.
                    town.Wait(Math.Min(animator.Length, 5));
                }
            // OnTap is called directly, so a tappable is tried even where no finger could reach
            // it. The node goes right afterwards, so whatever the tap has started must be gone
            // after a single tick.
            node.GetAllBelow<IOSimpleTap>().ForEach(tappable => tappable.OnTap(default, 0));
            node.Destroy();
            town.Tick();
            // The guid stands on both sides so that a failure names the template along with the
            // counts.
            Assert.Equal((asset.Guid, before), (asset.Guid, Census(town)));
        }
    }

    /// <summary>
    /// Four counts, because a leftover may show in only one of them: a sound that loops on after
    /// its node is destroyed raises Loops while the others are back to what they were.
    /// </summary>
    static (int Nodes, int Colliders, int Objects, int Loops) Census(Playtime town) =>
        (town.Stage.Root.SelfAndDescendants().Count, town.Stage.Colliders.Live.Count, town.Scene.Objects.Count, town.Ear.Loops.Count());
}

public class EveryScene
{
    public static TheoryData<string> Scenes => [.. Playtime.SharedContent.Files.All(AssetKind.Scene).Select(asset => asset.Guid)];

    /// <summary>All scenes but the screens, where there is nothing to carry.</summary>
    public static TheoryData<string> Rooms =>
    [
        .. Playtime.SharedContent.Files.All(AssetKind.Scene).Where(asset => !GameSceneDataScriptable.IsScreen(asset.ReadJson()))
            .Select(asset => asset.Guid),
    ];

    /// <summary>Each room, to be played with fingers and with the mouse.</summary>
    public static IEnumerable<object[]> RoomsBothWays =>
        ((IEnumerable<string>)Rooms).SelectMany(room => (object[][])[[room, false], [room, true]]);

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Begins_with_everything_where_its_file_says_and_rests_without_allocating(string scene)
    {
        using var town = Town.Open(scene);
        // This depends on the wording of the log: if either message is reworded where it is
        // written, the phrase here must follow, or the check no longer finds it.
        Assert.DoesNotContain(town.LogLines, line => line.Contains("did not take") || line.Contains("has no clip"));
        // Things held by a PaletteObject are left out; only the others must match the layout's
        // arrivals in number.
        Assert.Equal(town.Scene.Layout!.Arrivals.Count, town.Things.Count(thing => thing.Parent is not PaletteObject));
        AssertAllIsInPlace(town);

        var picture = new Picture();
        long Allocated(int ticks)
        {
            // Counts this thread's allocations only, so tests running on other threads do not
            // disturb the result.
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < ticks; i++) picture.Take(town.Tick().Stage);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // A warm-up whose result is dropped: code that runs for the first time and buffers that
        // still grow may allocate here. Only the 300 ticks after it must come to zero.
        Allocated(600);
        Assert.Equal(0, Allocated(300));
    }

    [Theory]
    [MemberData(nameof(RoomsBothWays))]
    public void Can_be_played_with_at_random_left_and_found_again_as_it_was(string scene, bool mouse)
    {
        using var town = Town.Open(scene).UseMouse(mouse);
        // The fixed seed gives the same numbers in each run. Another call to chance in between
        // shifts all later moves, so an edit here can change which cases are met.
        var chance = new Random(7);
        ShutTheWaysOut(town);
        ForgetRecipes(town);
        PutAwayTheFurnishingControls(town);
        // Noted before any move and sorted, as the comparison at the end asks which things there
        // are and how many of each, not in what order.
        List<string> inventory = [.. town.Inventory().Select(thing => thing.PrefabGuid).Order()];
        // Shuffles the movable things that suit, then tries them in turn until one is within
        // reach; null if none is.
        IObject? Any(Func<IObject, bool> suits) =>
            town.Things.Where(thing => !thing.IsStatic && suits(thing)).OrderBy(_ => chance.Next())
                .FirstOrDefault(thing => town.TryReach(thing, toCarry: true) != null);

        Script.OpenAll(town);
        // Choosy holders come first, while the few things that suit them are still at hand.
        foreach (var holder in town.Scene.Node.GetAllBelow<IEntity>().Where(IsHolder).Where(holder => !holder.IsResting)
            .OrderBy(holder => town.Things.Count(thing => Suits(thing, holder))))
        {
            bool IsUsed() => town.Things.Exists(thing => thing.Parent == holder);
            // The first try is made even if the holder is in use already; up to seven more follow
            // only while it holds nothing.
            for (int tries = 0; tries < 8 && (tries == 0 || !IsUsed()); tries++)
            {
                // Whoever stands before it would catch all that is meant for it; so may one who sits near it.
                bool IsInTheWay(IObject someone) => tries < 3
                    ? someone.Parent == null && someone.IsOverlapAABB(holder)
                    : someone.Left < holder.Right + 1 && someone.Right > holder.Left - 1;
                // Whoever is in the way is dropped to the side with room: 350 to the left of a
                // holder whose left edge is at 8, but 900 to the right of one at 2.
                if (Any(thing => thing is Palette.PaletteObject && IsInTheWay(thing)) is { } inTheWay)
                    town.Drag(inTheWay).To(SceneLayout.ToDrawing(new(holder.Left)).X + (holder.Left > 5 ? -350 : 900), 1140);
                if (Any(thing => Suits(thing, holder)) is { } thing) town.Drag(thing).Onto(holder);
            }
            Assert.True(IsUsed(), $"nothing can be put into {holder.Node}");
        }
        for (int move = 0; move < 40; move++)
        {
            // The ! rests on at least one movable thing being within reach at every move.
            town.Drag(Any(_ => true)!)
                .To(chance.Next(0, (int)(town.Scene.scrollingListner.Width * Units.PerWorldUnit)), chance.Next(100, 1200));
            // First needs a room with at least one IOSimpleTap. If the chosen one is out of reach,
            // this move simply goes without a tap.
            var tappable = town.Scene.Objects.OfType<IOSimpleTap>().OrderBy(_ => chance.Next()).First();
            if (town.TryReach(tappable, toCarry: false) != null) town.Tap(tappable).Settle();
        }
        // Chance alone would hardly ever give anybody something that holds things in turn.
        foreach (var hand in town.Things.OfType<CharacterBehaviour>().SelectMany(person => person.Hands).Where(hand => hand.Child == null))
            if (Any(thing => thing is IOContainer { Child.Count: > 0, Parent: not CharacterHand }) is { } full) town.Drag(full).Onto(hand);
        AssertAllIsInPlace(WaitForWhatWasThrownAway(town));

        // Told once and compared twice, so the restart must also preserve what leaving and
        // returning has brought back.
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
        town.Restart().AssertStoryIs(story);
        Assert.Equal(inventory, town.Inventory().Select(thing => thing.PrefabGuid).Order());
    }

    [Theory]
    [MemberData(nameof(RoomsBothWays))]
    public void Loses_nothing_under_three_wild_fingers_that_never_wait(string scene, bool mouse)
    {
        using var town = Town.Open(scene).UseMouse(mouse);
        var chance = new Random(11);
        KeepToTheRoom(town);
        int count = town.Inventory().Count;
        town.Drawer.toggleButton.interactable = false;
        for (int step = 0; step < 4000; step++)
        {
            var targets =
                town.Scene.Objects.FindAll(thing => thing is not IOWrapper && town.Scene.IsInsideCamera(thing.Position.AsVector2()));
            // With nothing in view, Next(0) gives 0, the empty list has no element 0, and Fidget
            // gets null instead of a place to aim at.
            var target = targets.ElementAtOrDefault(chance.Next(targets.Count));
            town.Fidget(chance, target == null ? null : town.Scene.Camera.ToView(target.TouchCollider.Bounds.Centre));
        }
        // Fingers are lifted and any flight is ended before the wait; otherwise things could still
        // be held in the air when their places are checked.
        town.Stage.Pointers.CancelAll();
        town.Scene.Node.GetBelow<Kit.Flying.IOFly>()?.StopFlying();
        AssertAllIsInPlace(WaitForWhatWasThrownAway(town));
        Assert.Equal(count, town.Inventory().Count);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    /// <summary>Wild fingers can then neither leave nor make new things.</summary>
    internal static void KeepToTheRoom(Playtime town)
    {
        ForgetRecipes(town);
        PutAwayTheFurnishingControls(town);
        ShutTheWaysOut(town);
        // Inactive buttons are included, because play may bring them into view later.
        foreach (var button in town.Town.GameManager.Node.GetAllBelow<Button>(includeInactive: true)) button.interactable = false;
    }

    /// <summary>Recipes, gifts and cameras change the things on purpose; their own tests count what they make.</summary>
    internal static void ForgetRecipes(Playtime town)
    {
        // Reaches only what is in the town at the time of the call, so it must run after the town
        // is opened and before play begins.
        town.Scene.ComboSystem.combinations.Clear();
        foreach (var thing in town.Things) thing.MergeId = MergeID.DEFAULT;
        foreach (var box in town.Things.OfType<Kit.Gadgets.NewGift>()) box.gift = [];
        foreach (var camera in town.Things.OfType<Kit.Photos.IOCamera>()) camera.button.interactable = false;
    }

    /// <summary>In an own room things come and go on purpose; that has its own tests.</summary>
    static void PutAwayTheFurnishingControls(Playtime town) => town.Scene.creator.palette.Value?.Node.Parent!.SetActive(false);

    static Playtime WaitForWhatWasThrownAway(Playtime town) => town.Wait(8).Settle();

    static void ShutTheWaysOut(Playtime town)
    {
        foreach (var wayOut in town.Scene.Objects.Where(thing => thing is IODoorway or Core.Hidden.HiddenScene)) wayOut.Enabled = false;
    }

    /// <summary>
    /// The filter alone does not decide: a holder is never put into another holder, and a chair
    /// with characterOnly takes only things whose id is ID.CHARACTER.
    /// </summary>
    static bool Suits(IObject thing, IEntity holder) => thing.onReleaseFilter.IsMatch(holder.id) && !IsHolder(thing)
        && (holder is not IOChair { characterOnly: true } || thing.id == ID.CHARACTER);

    /// <summary>
    /// The exception in parentheses concerns ground surfaces only. Without it, the random test
    /// would demand that something be put onto the main ground as its child.
    /// </summary>
    static bool IsHolder(IEntity entity) =>
        entity is (IEGroundSurface and not (IEMainGround or IEGroundSurfaceAdvance)) or IOContainer or IOChair
            or Kit.Holders.IOBallStand or Kit.Holders.IOHanger;

    /// <summary>
    /// A thing must overlap the room and also rest on something. With the ground's top at 1.00, a
    /// loose thing passes with its bottom at 1.01 and fails at 1.03, unless a wall, a parent, a
    /// wall mount or a viewing camera accounts for it.
    /// </summary>
    internal static void AssertAllIsInPlace(Playtime town)
    {
        var room = town.Scene.Get<Collider>()!.Bounds;
        var walls = town.Scene.Node.GetAllBelow<IEWall>();
        // An outstretched hand or a high head may reach out of the picture; what is on it comes back with its owner.
        foreach (var thing in town.Things.Where(thing => thing.Node.Parent!.GetAbove<CharacterBehaviour>() == null))
        {
            Assert.True(room.Overlaps(thing.MainCollider.Bounds), $"{thing.Node} is outside the room");
            // Standing level with the foot of a wall it touches is enough, so the height above the
            // main ground is not asked for.
            if (walls.Exists(wall => wall.MainCollider.Touches(thing.InteracteeCollider) && Math.Abs(thing.Bottom - wall.Bottom) < 0.02f))
                continue;
            Assert.True(thing.Parent != null || thing.isWallMount || thing is Kit.Photos.IOCamera { IsViewing: true }
                || thing.Bottom < town.Scene.mainGround.Top + 0.02f, $"{thing.Name} hangs in the air at {thing.Position}");
        }
    }
}
