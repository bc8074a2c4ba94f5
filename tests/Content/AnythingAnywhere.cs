using Wuvi.Palette;
using Xunit.Abstractions;

namespace Wuvi.Tests.Content;

/// <summary>
/// People carry things between worlds, and kinds share numbers: whatever may be let go over something is, also where nobody thought of it.
/// One thing of every class meets one receiver of every class. "WUVI_PAIRS=all ./test AnythingAnywhere" tries all; otherwise a few, and
/// others with another WUVI_SEED.
/// </summary>
public class AnythingAnywhere(ITestOutputHelper output)
{
    const int PairsAtATime = 15;
    const float SecondsToHold = 3.2f;

    /// <summary>Held is what a finger can take again, and kept what it cannot.</summary>
    enum Outcome { Elsewhere, Held, Kept }

    static readonly bool TriesAll = Environment.GetEnvironmentVariable("WUVI_PAIRS") == "all";

    static readonly Lazy<List<SceneLayout>> layouts = new(() =>
        [.. ((IEnumerable<string>)EveryScene.Rooms).Select(room => SceneLayout.Read(Playtime.SharedContent, room))]);

    /// <summary>One template of every class that can be carried, with its drop filter. What only ever stands somewhere is none.</summary>
    static readonly Lazy<List<(Template Template, IFilter Filter)>> carriables = new(() =>
    {
        using var town = Fixtures.OpenRoom("\"fixed\": []").UseMouse();
        var loose = layouts.Value.SelectMany(layout => layout.Arrivals).Select(arrival => arrival.Original.PrefabGuid).ToHashSet();
        var standing = layouts.Value.SelectMany(layout => layout.Root.GetAllBelow<IOWrapper>(includeInactive: true))
            .Select(piece => piece.PrefabGuid).Except(loose).Concat(Fixtures.Bases).ToHashSet();
        List<(Template, IFilter)> found = [];
        foreach (var template in Playtime.SharedContent.Files.All(AssetKind.Template).Where(asset => !standing.Contains(asset.Guid))
            .Select(asset => Playtime.SharedContent.FindTemplate(asset.Guid)!)
            .Where(template => template.Get<IObject>() is { IsStatic: false, AsLoosePart: null })
            .OrderBy(template => !loose.Contains(template.Guid)).DistinctBy(template => template.Get<IObject>()!.GetType()))
        {
            if (Bring(town, template) is not { } thing) continue;
            if (IsCarried(town, thing)) found.Add((template, thing.onReleaseFilter));
            Remove(town, thing);
        }
        return found;
    });

    /// <summary>The first room in which anything of that class stands.</summary>
    static readonly Lazy<ILookup<string, Type>> receivers = new(() => layouts.Value.SelectMany(layout =>
            from whole in layout.Arrivals.Select(arrival => arrival.Original.Node).Append(layout.Root)
            from entity in whole.GetAllBelow<IEntity>(includeInactive: true)
            select (Room: layout.Name, Type: entity.GetType()))
        .DistinctBy(home => home.Type).ToLookup(home => home.Room, home => home.Type));

    [SideBySide]
    [MemberData(nameof(EveryScene.Rooms), MemberType = typeof(EveryScene))]
    public void Is_taken_sent_elsewhere_or_falls_wherever_it_is_let_go(string scene)
    {
        var town = Open(scene);
        var own = town.Things;
        var pairs =
            (from type in receivers.Value[scene]
            let receiver = Receiver(town, type)
            where receiver != null
            from thing in carriables.Value
            where thing.Filter.IsMatch(receiver.id)
            select (Receiver: type, Thing: thing.Template)).ToArray();
        if (!TriesAll)
        {
            new Random(EveryScene.Seed).Shuffle(pairs);
            pairs = pairs[..Math.Min(PairsAtATime, pairs.Length)];
        }
        List<string> faults = [];
        foreach (var visits in pairs.GroupBy(pair => pair.Receiver, pair => pair.Thing))
        {
            Template? held = null;
            bool isOccupied = false;
            foreach (var template in visits)
            {
                var outcome = Offer(template, visits.Key);
                if (outcome == Outcome.Held) held ??= template;
                isOccupied |= outcome == Outcome.Kept;
            }
            if (held == null || isOccupied) continue;
            // Whoever has been there since, what was taken first is taken again, once the machine has come to rest.
            // Whoever has hatched or flown in meanwhile may have a seat of their own.
            foreach (var newcomer in town.CalmDown().Things.Except(own).ToList()) Remove(town, newcomer);
            if (Offer(held, visits.Key) is Outcome.Elsewhere)
                faults.Add($"{held.Guid} was taken by {visits.Key.Name}, and is not after all others");
        }
        Close(town);
        output.WriteLine($"{pairs.Length} pairs");
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        Outcome? Offer(Template template, Type type)
        {
            if (Receiver(town, type) == null) Reopen();
            if (Receiver(town, type) is not { } receiver) return null;
            // What flew off comes down in the way of the next, which the finger would then take by another part and hold higher or lower.
            foreach (var newcomer in town.Things.Except(own).ToList())
                if (newcomer is { Parent: null, TouchCollider.IsLive: true }) Remove(town, newcomer);
            Outcome? outcome = null;
            try
            {
                outcome = HoldOver(town, template, receiver);
            }
            catch (Exception failure) when (failure is PlayException or Xunit.Sdk.XunitException)
            {
                town.Errors.Add(failure.Message);
            }
            if (town.Errors.Count == 0) return outcome;
            faults.Add($"{template.Guid} over {type.Name}: {string.Join('\n', town.Errors)}");
            Reopen();
            return null;
        }

        void Reopen()
        {
            Close(town);
            town = Open(scene);
            own = town.Things;
        }
    }

    static Playtime Open(string scene) => Script.OpenAll(Town.Open(scene).UseMouse().KeepToTheRoom());

    static void Close(Playtime town)
    {
        town.Errors.Clear();
        town.Dispose();
    }

    static IEntity? Receiver(Playtime town, Type type) => town.Scene.Node.GetAllBelow<IEntity>()
        .Find(entity => entity.GetType() == type && entity is { IsResting: false, Enabled: true, MainCollider.IsLive: true });

    /// <returns>What has become of it.</returns>
    static Outcome? HoldOver(Playtime town, Template template, IEntity receiver)
    {
        var before = town.Things;
        town.Look(SceneLayout.ToDrawing(receiver.MainCollider.Bounds.Centre).X);
        if (Bring(town, template) is not { } thing) return null;
        var stock = new Stock(town);
        town.Drag(thing).HoldOver(receiver, SecondsToHold).LetGo();
        var outcome = !thing.IsLive || thing.Parent != receiver ? Outcome.Elsewhere
            : thing.IsStatic || town.TryReach(thing, toCarry: true) == null ? Outcome.Kept : Outcome.Held;
        try
        {
            EveryScene.AssertAllIsInPlace(town);
        }
        catch (Xunit.Sdk.XunitException)
        {
            // A machine may still be busy with it.
            EveryScene.AssertAllIsInPlace(town.CalmDown());
        }
        // A stone in its socket is a part of the puzzle until the next visit.
        if (thing is { IsLive: true, IsStatic: true }) return outcome;
        stock.Book(town.Scene.Ledger.Entries).AssertIs(town);
        // What a machine has locked in is its own, and it goes on with the next.
        foreach (var left in town.Things.Except(before).Where(left => left.TouchCollider.IsLive).ToList()) Remove(town, left);
        return town.Things.Except(before).Any() ? Outcome.Kept : outcome;
    }

    /// <summary>Puts one onto the floor before everything, where a finger can reach it; none if it cannot be reached there.</summary>
    static IObject? Bring(Playtime town, Template template)
    {
        var original = template.Get<IObject>()!;
        if ((original is PaletteObject ? town.Drawer.MoveIn(template.Guid) : town.Scene.Make(original, default)) is not { } thing)
            return null;
        var (ground, middle) = (town.Scene.mainGround, town.Scene.CameraPosition.X);
        foreach (float x in new[] { 0, -3, 3, -6, 6 })
        {
            var foot = SceneLayout.ToWorld(new(0, 1140));
            thing.Node.Position = new Vector3(middle + x, 0, ground.GetZOrder(foot.Y));
            thing.StartPosition = thing.Node.Position = thing.PositionAfterSettingBottom(foot.Y);
            town.Tick();
            if (thing.IsLive && town.TryReach(thing, toCarry: true) != null) return thing;
        }
        Remove(town, thing);
        return null;
    }

    static bool IsCarried(Playtime town, IObject thing)
    {
        try
        {
            town.Drag(thing).LetGo();
            return true;
        }
        catch (PlayException)
        {
            town.Stage.Pointers.CancelAll();
            return false;
        }
    }

    static void Remove(Playtime town, IObject thing)
    {
        if (!thing.IsLive) return;
        // As a finger would take it away.
        thing.SetParent(null);
        if (thing is PaletteObject someone) town.Drawer.TransferObjectFromCurrentScene(someone);
        thing.DestroySceneObject();
        town.Tick();
    }
}
