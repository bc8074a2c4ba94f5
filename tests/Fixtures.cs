namespace Wuvi.Tests;

/// <summary>Scenes and content for tests that need something the real rooms do not have.</summary>
static class Fixtures
{
    public const string Kitchen = "apartment/kitchen", Balcony = "apartment/balcony", Workshop = "workshop/engine", Room = "test/room";
    public const string LivingRoom = "apartment/living-room";

    public const string Roof = "apartment/roof";

    /// <summary>The real content, these files, and the components that the tests declare.</summary>
    public static ContentLibrary Content(params (string Path, string Text)[] files) =>
        new(new ContentFiles(Playtime.SharedContent.Files.Folder, files), typeof(Town).Assembly, typeof(Fixtures).Assembly);

    /// <summary>Content with a bare room, two views wide, that has these entries besides.</summary>
    public static ContentLibrary RoomWith(string entries, params (string Path, string Text)[] files) =>
        Content([("test/room.scene.json", $$"""{ "width": 4096, "backdrop": "apartment/kitchen", {{entries}} }"""), .. files]);

    public static Playtime OpenRoom(string entries, params (string Path, string Text)[] files) => Town.Open(Room, RoomWith(entries, files));

    /// <summary>A stage without a town, on which any error is thrown.</summary>
    public static Stage BareStage(ContentLibrary? content = null)
    {
        var stage = new Stage(content ?? Playtime.SharedContent, seed: 1);
        stage.Journal.Written += (severity, line) => Assert.False(severity == Severity.Error, line);
        return stage;
    }

    public static void Tick(this Stage stage, int ticks)
    {
        while (ticks-- > 0) stage.Tick();
    }

    /// <summary>Somebody who lives nowhere yet comes to stand in the middle of the view.</summary>
    public static Playtime Invite(this Playtime town, string guid)
    {
        var guest = town.Scene.gameplay.palette!.MoveIn(guid)!;
        guest.Node.Position = new(SceneLayout.ToWorld(new(town.LookingAt, 1120)), 0);
        guest.OnReleased();
        return town.Settle();
    }

    /// <summary>
    /// What one of three wild fingers does next: it presses on the target, rushes to it or anywhere, or is lifted.
    /// The first is the town's own hand, which may be the mouse.
    /// </summary>
    public static void Fidget(this Playtime town, Random chance, Vector2? target = null)
    {
        int id = chance.Next(3) is > 0 and var other ? other : town.Hand.Id;
        var anywhere = new Vector2(chance.Next(-100, 2150), chance.Next(-100, 1350));
        if (!town.Stage.Pointers.Down.Any(pointer => pointer.Id == id)) town.Finger(id).Press(target ?? anywhere);
        else if (chance.Next(2) == 0) town.Finger(id).MoveTo(chance.Next(3) == 0 ? anywhere : target ?? anywhere, chance.Next(1, 12));
        else town.Finger(id).Lift();
    }

    public static string SaveFile(this Playtime town) =>
        Path.Combine(town.Folder, "Storage", GameSceneDataScriptable.SceneIdOf(town.SceneName) + ".json");

    /// <summary>Another program holds these files of the storage folder, and lets nobody else at them.</summary>
    public static HeldFiles Hold(this Playtime town, params string[] files) => new([.. files.Select(file =>
        File.Open(Path.Combine(town.Folder, "Storage", file), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None))]);

    /// <summary>The disk refuses to replace these files.</summary>
    public static HeldFiles Jam(this Playtime town, params string[] files) => town.Hold([.. files.Select(file => file + ".new")]);

    public sealed class HeldFiles(List<FileStream> files) : IDisposable
    {
        public void Dispose() => files.ForEach(file => file.Dispose());
    }

    /// <summary>Every thing with its holder, place and size, and every state: what the child would call "as I left it".</summary>
    public static List<Detail> Story(this Playtime town) =>
    [
        .. town.Inventory()
            .Select(thing => new Detail($"{thing.Name} x{thing.LocalScale.X:0.00} with {thing.Parent?.Node}", PlaceOf(thing))),
        .. town.Scene.Node.GetAllBelow<IOSimpleTap>(includeInactive: true).Where(thing => thing.Node.ActiveSelf)
            .Select(thing => new Detail($"{thing.Node} in state {thing.CurrentState}", PlaceOf(thing))),
        .. town.Things.OfType<CharacterBehaviour>().Select(person => new Detail($"{person.Name}: {person.State.Name}", default)),
    ];

    /// <summary>The scene's things, and the clothes that are hidden in its people.</summary>
    public static List<IObject> Inventory(this Playtime town) =>
    [
        .. town.Things
            .Union(town.Scene.gameplay.paletteObjects.SelectMany(someone => someone.Node.GetAllBelow<IObject>(includeInactive: true))
                .Where(thing => thing.PrefabGuid != "")),
    ];

    /// <summary>What is on a body moves with every breath, so its place is the one on whatever carries it.</summary>
    static Vector2 PlaceOf(IObject thing) =>
        (thing.Node.Parent!.GetAbove<PaletteObject>() == null ? thing.Position : thing.LocalPosition).AsVector2();

    public static void AssertStoryIs(this Playtime town, List<Detail> story)
    {
        var found = town.Story();
        var lost = story.Where(detail => !found.Remove(found.Find(detail.IsSameAs)!)).ToList();
        Assert.True(lost.Count + found.Count == 0, $"was:\n{string.Join('\n', lost)}\nis:\n{string.Join('\n', found)}");
    }

    public sealed record Detail(string What, Vector2 Where)
    {
        public bool IsSameAs(Detail other) => What == other.What && Vector2.Distance(Where, other.Where) < 0.005f;
    }
}
