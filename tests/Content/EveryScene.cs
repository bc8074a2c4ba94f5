using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Content;

/// <summary>Covers all scenes, also those that are added later, with every machine running.</summary>
public class EveryScene
{
    /// <summary>"WUVI_SEED=5 ./test WORLD" plays another day.</summary>
    internal static readonly int Seed = int.Parse(Environment.GetEnvironmentVariable("WUVI_SEED") ?? "0");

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

    [SideBySide]
    [MemberData(nameof(Scenes))]
    public void Begins_with_everything_where_its_file_says_and_rests_without_allocating(string scene)
    {
        using var town = Town.Open(scene);
        Assert.DoesNotContain(town.LogLines, line => line.Contains("did not take") || line.Contains("has no clip"));
        Assert.Equal(town.Scene.Layout!.Arrivals.Count, town.Things.Count(thing => thing.Parent is not PaletteObject));
        AssertAllIsInPlace(town);
        foreach (var thing in town.Scene.Objects.Where(thing => AnswersTaps(thing) && thing.TouchCollider.IsLive))
        {
            var drawn = (thing.Node.GetAbove<IOWrapper>() ?? thing).Node.GetAllBelow<SpriteRenderer>(includeInactive: true);
            Assert.True(drawn.Count == 0 || drawn.Exists(layer => layer.Bounds.Overlaps(thing.TouchCollider.Bounds)),
                $"a finger on the picture misses {thing.Node}: its box does not lie there");
        }
        // Whoever arrives comes out of the first that expects them, and a second of the same kind would never let anybody out.
        Assert.Distinct(town.Scene.Node.GetAllBelow<IPortal>(includeInactive: true).Select(portal => (portal.TabKey, portal.House)));

        var picture = new Picture();
        long Allocated(int ticks)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < ticks; i++) picture.Take(town.Tick().Stage);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Allocated(600);
        Assert.Equal(0, Allocated(300));
    }

    [SideBySide]
    [MemberData(nameof(RoomsBothWays))]
    public void Can_be_played_with_at_random_left_and_found_again_as_it_was(string scene, bool mouse)
    {
        using var town = Town.Open(scene).UseMouse(mouse);
        PlayAtRandom(town);
    }

    [SideBySide]
    [MemberData(nameof(Rooms))]
    public void Hides_nothing_that_falls_to_the_floor_behind_its_furniture(string scene)
    {
        using var town = Town.Open(scene).KeepToTheRoom();
        var pieces = town.Scene.Objects.OfType<IOWrapper>().Where(piece => piece.Bottom < piece.OwnFloor.Top + 0.5f).ToList();
        foreach (var piece in pieces)
        {
            var place = new Vector3(piece.MainCollider.Bounds.Centre.X, piece.OwnFloor.Top + 1, InteractiveSystem.DRAG_Z_ORDER);
            var toy = town.Scene.Make(town.Stage.Content.FindTemplate("toys/duck")!.Get<IObject>()!, place);
            toy.OnReleased();
            town.WaitUntil(() => !toy.IsMoving, "the toy has landed");
            var middle = toy.MainCollider.Bounds.Centre;
            var cover = piece.Node.GetAllBelow<SpriteRenderer>().Find(layer => layer.Node.Visible && layer.Bounds.Contains(middle)
                && layer.Node.Position.Z < toy.Position.Z && layer.Node.GetAbove<IObject>() is { IsLoose: false });
            Assert.True(toy.Parent != null || cover == null, $"a toy lies behind {cover?.Node}");
            toy.DestroySceneObject();
            town.Tick();
        }
    }

    internal static void PlayAtRandom(Playtime town)
    {
        // Chance picks what is let go, and 29 holders in 30 have it at once. For the others each try clears away or picks something else, as
        // told below. Some days one needs all ten: the ledge of a brick oven keeps only what is too large for the oven.
        const int LastTry = 9;
        var chance = new Random(7 + Seed);
        var stock = new Stock(town.KeepToTheRoom());
        Vector2? spot = null;
        IObject? Any(Func<IObject, bool> suits, int size = 0) =>
            town.ClosePanels().Things.Where(thing => !thing.IsStatic && suits(thing))
                .OrderBy(thing => size == 0 ? chance.Next() : size * -thing.FinalBox.Size.Length())
                .FirstOrDefault(thing => (spot = town.TryReach(thing, toCarry: true)) != null);

        Script.OpenAll(town);
        // Choosy holders come first, while the few things that suit them are still at hand.
        foreach (var holder in town.Scene.Node.GetAllBelow<IEntity>().Where(holder => holder is { IsHolder: true, IsResting: false })
            .OrderBy(holder => town.Things.Count(thing => Suits(thing, holder))))
        {
            bool IsUsed() => town.Things.Exists(thing => thing.Parent == holder);
            for (int tries = 0; tries <= LastTry && (tries == 0 || !IsUsed()); tries++)
            {
                // Whoever stands before it would catch all that is meant for it; so may one who sits near it, or a tractor's seat.
                bool IsInTheWay(IObject thing) => thing is Palette.PaletteObject
                    ? tries < 3
                        ? thing.Parent == null && thing.IsOverlapAABB(holder)
                        : thing.Left < holder.Right + 1 && thing.Right > holder.Left - 1
                    : tries >= 3 && thing.IsOverlapAABB(holder) && thing.Node.GetBelow<IOChair>() is { } seat && seat != holder;
                if (Any(IsInTheWay) is { } inTheWay)
                    town.Drag(inTheWay).To(SceneLayout.ToDrawing(new(holder.Left)).X + (holder.Left > 5 ? -350 : 900), 1140);
                // Over a stool behind a table, things are let go onto the table, and only people sit down.
                var sitter = tries is 5 or 7 ? Any(thing => thing is Palette.PaletteObject && Suits(thing, holder)) : null;
                // Below a basket, an open drawer, or with a trampoline beside it, a shelf takes only what is small; small luggage goes into
                // the train before the plane.
                int size = tries switch { LastTry - 1 => -1, LastTry => 1, _ => 0 };
                if ((sitter ?? Any(thing => Suits(thing, holder), size)) is { } thing) town.Drag(thing).Onto(holder);
                // A lorry that was emptied may have driven off with it, and comes back.
                else town.Wait(2);
            }
            Assert.True(IsUsed(), $"nothing can be put into {holder.Node}");
        }
        for (int move = 0; move < 40; move++)
        {
            // Asked once: who or what drifts by may be out of reach a tick later.
            town.Drag(Any(_ => true)!, spot!.Value)
                .To(chance.Next(0, (int)(town.Scene.scrollingListner.Width * Units.PerWorldUnit)), chance.Next(100, 1200));
            var tappable = town.Scene.Objects.Where(AnswersTaps).OrderBy(_ => chance.Next()).FirstOrDefault();
            if (tappable != null && town.TryReach(tappable, toCarry: false) is { } button) town.Hand.Press(button).Lift().Settle();
        }
        // Chance alone would hardly ever give anybody something that holds things in turn.
        foreach (var hand in town.Things.OfType<CharacterBehaviour>().SelectMany(person => person.Hands).Where(hand => hand.Child == null))
            if (Any(thing => thing is IOContainer { Child.Count: > 0, Parent: not CharacterHand }) is { } full) town.Drag(full).Onto(hand);
        AssertAllIsInPlace(town.CalmDown());
        stock.Book(town.Scene.Ledger.Entries).AssertIs(town);

        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
        town.Restart().AssertStoryIs(story);
    }

    [SideBySide]
    [MemberData(nameof(RoomsBothWays))]
    public void Loses_nothing_under_three_wild_fingers_that_never_wait(string scene, bool mouse)
    {
        using var town = Town.Open(scene).UseMouse(mouse);
        var chance = new Random(11 + Seed);
        var stock = new Stock(town.KeepToTheRoom());
        town.Drawer.toggleButton.interactable = false;
        for (int step = 0; step < 4000; step++)
        {
            var targets =
                town.Scene.Objects.FindAll(thing => thing is not IOWrapper && town.Scene.IsInsideCamera(thing.Position.AsVector2()));
            var target = targets.ElementAtOrDefault(chance.Next(targets.Count));
            town.Fidget(chance, target == null ? null : town.Scene.Camera.ToView(target.TouchCollider.Bounds.Centre));
        }
        AssertAllIsInPlace(town.CalmDown());
        stock.Book(town.Scene.Ledger.Entries).AssertIs(town);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    /// <summary>Its class does something about a tap. People dance for a while, also at a tap on their hat, and have their own tests.</summary>
    internal static bool AnswersTaps(IObject thing) =>
        thing is not PaletteObject
            && thing.GetType().GetMethod(nameof(IObject.OnTap), [typeof(Vector2), typeof(int)])!.DeclaringType is { } answering
            && answering != typeof(IObject) && answering != typeof(Wearable);

    /// <summary>People get before a mirror by the mat in front of it, and those on the runway before a plane get into that.</summary>
    static bool Suits(IObject thing, IEntity holder) => (thing.IsSuitedBy(holder) || (HasMat(holder) && holder.Suits(thing)))
        && thing.CanMeet(holder) && !thing.IsHolder
        && !(thing.IsCharacter && holder is Worlds.Airport.Terminal.IERestrictedArea { entrance: not null });

    static bool HasMat(IEntity holder) => holder.Node.Parent!.Children.Any(node => node.Get<Worlds.Mall.FirstFloor.MirrorMat>() != null);

    internal static void AssertAllIsInPlace(Playtime town)
    {
        var room = town.Scene.Get<Collider>()!.Bounds;
        var walls = town.Scene.Node.GetAllBelow<IEWall>();
        // An outstretched hand or a high head may reach out of the picture; what is on it comes back with its owner.
        // So does what lies on a shelf that slides out of the view.
        var loose = town.Things.Where(thing => thing.Node.Parent!.GetAbove<CharacterBehaviour>() == null);
        foreach (var thing in loose.Where(thing => thing.Node.GetAbove<Camera>() == null))
        {
            // What is shut away may have sunk into the ground with its cabinet, and a long rack slides gowns out of view.
            Assert.True(room.Overlaps(thing.MainCollider.Bounds) || thing.Parent is IHandsOver
                || thing.Node.SelfAndAncestors().Any(node => node.Get<IShuts>() is { IsShut: true }),
                $"{thing.Node} is outside the room");
            // Only a shut door hides what stands somewhere, and keeps fingers off it too.
            Assert.False(thing is { Parent: IEGroundSurface, TouchCollider.IsLive: true }
                && thing.Node.SelfAndAncestors().Any(node => !node.Visible),
                $"{thing.Node} cannot be seen where it stands");
            if (walls.Exists(wall => wall.MainCollider.Touches(thing.InteracteeCollider) && Math.Abs(thing.Bottom - wall.Bottom) < 0.02f))
                continue;
            Assert.True(thing.Parent != null || thing.IsAloft || thing.Bottom < thing.OwnFloor.Top + 0.02f,
                $"{thing.Name} hangs in the air at {thing.Position}");
        }
    }
}
