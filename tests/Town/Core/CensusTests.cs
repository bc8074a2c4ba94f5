using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Clinic;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Kit.Ways;
using Wuvi.Palette;
using Wuvi.Tests.Content;

namespace Wuvi.Tests.Play.Core;

/// <summary>People travel with all that they wear and hold, so only a count of the whole town shows a loss or a double.</summary>
public class CensusTests
{
    const int StepsARound = 700;
    const string Studio = "studio/studio";

    static readonly string[] Flat = [Fixtures.Kitchen, "apartment/dressing-room", "apartment/bedroom", Fixtures.Roof, "own-room/room"];

    [Fact]
    public void After_a_wild_day_with_the_drawer_open_everybody_and_everything_is_there_once()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        WildDay(town, Flat, new Random(3), rounds: 8);
    }

    /// <summary>"WUVI_ACTIONS=10000 ./test CensusTests" plays so long in every room; otherwise a day has its few rooms.</summary>
    static readonly int? Actions = int.TryParse(Environment.GetEnvironmentVariable("WUVI_ACTIONS"), out int actions) ? actions : null;

    [SideBySide]
    [MemberData(nameof(EveryScene.Rooms), MemberType = typeof(EveryScene))]
    public void Between_two_rooms_nothing_is_lost_in_wild_play_with_journeys_and_restarts(string room)
    {
        // Whoever is on the studio's stage may be in its chamber tomorrow.
        string[] rooms = [.. EveryScene.Rooms.Except([Studio])];
        int index = Array.IndexOf(rooms, room);
        if (index < 0 || (Actions == null && index % 16 != Content.EveryScene.Seed % 16)) return;
        // Every other day belongs to the mouse.
        using var town = Town.Open(room).UseMouse(EveryScene.Seed % 2 == 1);
        // Each room is also the next of another.
        WildDay(town, [room, rooms[(index + 1) % rooms.Length]], new Random(3 + EveryScene.Seed),
            rounds: (Actions ?? 2000) / StepsARound + 1,
            travels: Actions != null);
    }

    /// <param name="travels">Gates, lifts and trains take people to further rooms, which then belong to the day.</param>
    internal static void WildDay(Playtime town, string[] rooms, Random chance, int rounds, bool travels = false)
    {
        var stock = new Stock(Count(town, rooms));
        var counted = town.Scene.Ledger;
        for (int round = 0; round < rounds; round++)
        {
            string room = rooms[chance.Next(rooms.Length)];
            // The silhouette in the drawer leads to the creator. Whoever has gone there comes back and plays on.
            for (int steps = StepsARound; Romp(GoTo(room), chance, ref steps, travels) is { } left;) Follow(left);
            var ledger = town.Scene.Ledger;
            switch (round % 4)
            {
                case 0: town.Restart(); break;
                case 1: town.KillAndRestart(); break;
                case 2: town.LeaveAndReturn(); break;
                default: town.Stage.Pointers.CancelAll(); break;
            }
            if (town.Scene.Ledger != ledger) stock.Book(ledger.SavedEntries);
            // Whoever sits in a train may leave only now.
            for (var here = town.Scene.Ledger; Play(town).CalmDown().Scene.Ledger != here; here = GoTo(room).Scene.Ledger) Follow(here);
            EveryScene.AssertAllIsInPlace(town);
            AssertEverybodyIsWell(town);
            var story = town.ShutDrawer().Story();
            var last = town.Scene.Ledger;
            Play(town.LeaveAndReturn()).AssertStoryIs(story);
            stock.Book(last.SavedEntries);
        }
        // Hens go on laying to the last.
        GoTo(rooms[0]);
        stock.AssertIs(Count(town, rooms, stock));

        void Follow(Ledger left)
        {
            stock.Book(left.SavedEntries);
            string elsewhere = town.SceneName;
            if (!travels || town.Scene.Layout!.IsScreen || elsewhere == Studio || rooms.Contains(elsewhere)) return;
            rooms = [.. rooms, elsewhere];
            stock.Book((ThingsOf(elsewhere), []));
        }

        Playtime GoTo(string room)
        {
            var left = town.Scene.Ledger;
            town.GoTo(room);
            if (left != counted) stock.Book(left.SavedEntries);
            return town;
        }
    }

    /// <summary>Three fingers go for things, for people's hands and mouths, and for the drawer and the picker with their buttons.</summary>
    /// <returns>The ledger of the room, if they have left it before the last step.</returns>
    static Ledger? Romp(Playtime town, Random chance, ref int steps, bool travels)
    {
        var scene = town.Scene;
        Play(town).KeepToTheRoom(mayLeave: travels);
        town.Look(chance.Next((int)(scene.scrollingListner.Width * Units.PerWorldUnit)));
        while (steps-- > 0)
        {
            int choice = chance.Next(20);
            var targets = (choice == 0 ? scene.Camera.Node.GetAllBelow<Button>().Select(button => button.CentreInView)
                : choice < 4 ? [new(chance.Next(2048), 1000)]
                : choice < 11 ? scene.gameplay.paletteObjects.SelectMany(someone => someone.Node.GetAllBelow<IEntity>()).Select(InView)
                : scene.Objects.Where(thing => thing is not IOWrapper).Select(InView))
                .Where(new Bounds(default, Units.View).Contains).ToList();
            town.Fidget(chance, targets.Count == 0 ? null : targets[chance.Next(targets.Count)]);
            if (!town.Town.SceneBuilder.IsSceneLoading) continue;
            town.Settle();
            return scene.Ledger;
        }
        return null;

        Vector2 InView(IEntity entity) => scene.Camera.ToView(entity.MainCollider.Bounds.Centre);
    }

    /// <summary>
    /// What a first visit finds there, with the clothes of dolls. The people were in the drawer before, with all that they wear.
    /// </summary>
    static List<string> ThingsOf(string room)
    {
        using var town = Town.Open(room);
        var things =
            from arrival in town.Scene.Layout!.Arrivals
            where arrival.Original is not PaletteObject
            select arrival.Original.PrefabGuid;
        var clothes =
            from doll in town.Scene.Node.GetAllBelow<CharacterBehaviour>()
            where !doll.IsLoose
            from item in doll.Node.GetAllBelow<IObject>(includeInactive: true)
            where item.PrefabGuid != ""
            select item.PrefabGuid;
        return [.. things, .. clothes];
    }

    internal static void AssertEverybodyIsWell(Playtime town)
    {
        foreach (var someone in town.Scene.gameplay.paletteObjects.Concat(town.InDrawer))
        {
            void Check(bool isSo, string what) => Assert.True(isSo, $"{someone.Node} {what} in {town.SceneName}");
            Check(!someone.IsSelected, "is still held");
            Check(someone.inPalette == town.InDrawer.Contains(someone), "is between the room and the drawer");
            Check(someone.Node.ActiveInTree || someone.Parent?.Node.ActiveInTree == false
                || someone.Parent is CharacterHand { character.State.IsDoingSpecialAnimation: true }, "is gone");
            if (someone is not CharacterBehaviour person) continue;
            bool Wears<T>() where T : Wearable => person.Node.GetAllBelow<T>(includeInactive: true).Exists(worn => worn.Wearer == person);
            Check(person.Rig["head"].Node.Flourish.Alpha == 1 || Wears<HeadWearSpecial>(), "is invisible");
            Check(!person.Rig["hairWear"].IsHidden || Wears<IOPlasterBandage>(), "is bald");
            Check(person.Rig["hairWear"].Skin.Node.Flourish.Alpha == 1 || Wears<Helmet>(), "is bald");
            // A pool, a bed or a basket may hide them.
            Check(!person.Rig["RFoot"].IsHidden || person.Parent != null, "has no legs");
            Check(person.State.Name == CharacterState.STAND || person.Parent != null, "sits on the air");
        }
    }

    /// <summary>An own room opens in create mode.</summary>
    static Playtime Play(Playtime town)
    {
        if (town.Scene.IsCreateMode) town.Scene.ToggleSystemHandler();
        return town.Wait(1);
    }

    /// <summary>All that is in the rooms, and all who wait in the drawer with what they carry.</summary>
    /// <param name="stock">Is told what the rooms make when they are opened for it, such as a bed for one that was wheeled away.</param>
    static List<string> Count(Playtime town, string[] rooms, Stock? stock = null)
    {
        List<string> all = [], met = [CharacterDatabase.Silhouette];
        Dictionary<string, List<IObject>> cabins = [];
        foreach (string room in rooms)
        {
            var things = town.GoTo(room).Inventory().ToList();
            stock?.Book(town.Scene.Ledger.Entries);
            met.AddRange(things.OfType<PaletteObject>().Select(someone => someone.PreferredGuid));
            if (town.Scene.Node.GetBelow<IOLift>() is { } lift)
            {
                // A house has one cabin, which is seen on every floor.
                var inside = cabins[lift.House] = things.FindAll(thing => thing.Node.GetAbove<IOLift>() == lift && thing != lift);
                things.RemoveAll(inside.Contains);
            }
            all.AddRange(things.Select(thing => thing.PrefabGuid));
        }
        all.AddRange(cabins.Values.SelectMany(inside => inside).Select(thing => thing.PrefabGuid));
        var database = town.Drawer.database;
        // An empty person whom the child has not dressed yet can come out and play too.
        foreach (string guid in database.GetTab(TabType.All).characters.Union(database.GetTab(TabType.Created).characters).Except(met))
        {
            var someone = database.Bring(guid)!;
            // Until the end of the tick she still has what she was first dressed in.
            town.Tick();
            all.AddRange(someone.Node.GetAllBelow<IObject>(includeInactive: true).Select(thing => thing.PrefabGuid));
            database.PutInBuffer(someone, destroy: true);
        }
        return all.FindAll(guid => guid != "");
    }
}
