using System.Globalization;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Core;

/// <summary>
/// In the folder "OlderTown" a child played when half of the worlds stood: in the bedroom, at school, in a kitchen that has since moved
/// into the castle, and in a room of her own; she also made somebody. "there-was.txt" says what each room held, where or in which holder.
/// </summary>
public sealed class OlderTownTests : IDisposable
{
    static readonly string Kept = Path.Combine(
        Path.GetDirectoryName(Playtime.SharedContent.Files.Folder.TrimEnd('/', '\\'))!, "tests", "Town", "Core", "OlderTown");

    readonly string folder = Directory.CreateTempSubdirectory("wuvi-").FullName;

    public OlderTownTests()
    {
        foreach (string file in Directory.GetFiles(Kept, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(Kept, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public static TheoryData<string> Rooms => [.. Lines.Select(line => line[0]).Distinct()];

    static IEnumerable<string[]> Lines => File.ReadLines(Path.Combine(Kept, "there-was.txt")).Select(line => line.Split('\t'));

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [MemberData(nameof(Rooms))]
    public void An_older_towns_room_opens_with_everything_in_its_place_and_nothing_twice(string room)
    {
        var seen = SeenIn(room);
        using var town = new Playtime(room, Playtime.SharedContent, folder);
        var things = town.OntoTheStage().Inventory();
        var lost = Lines.Where(line => line[0] == room && !things.Remove(things.Find(thing => IsThat(thing, line))!)).ToList();
        Assert.True(lost.Count == 0, string.Join('\n', lost.Select(line => string.Join(' ', line))));

        // What else is there has come into the room since, or is worn by somebody who has.
        var newcomers = town.Scene.Layout!.Arrivals.Where(arrival => !seen.Contains(arrival.Id))
            .Select(arrival => arrival.Original.PrefabGuid).ToList();
        Assert.All(things, thing => Assert.True(
            newcomers.Remove(thing.PrefabGuid)
                || (thing.Parent is PaletteObject { PrefabGuid: var wearer } && things.Exists(other => other.PrefabGuid == wearer)),
            $"{thing.Name} is there twice"));
    }

    [Fact]
    public void Whom_the_child_made_in_an_older_town_is_in_the_drawer_as_she_was_made()
    {
        using var town = new Playtime(Fixtures.Kitchen, Playtime.SharedContent, folder);
        var made = town.Browse("created").InDrawer.Find(someone => someone.PreferredGuid == "CharacterBehaviour/SLOT_2")!;
        Assert.Contains(made.Node.GetAllBelow<SpriteRenderer>(), layer => layer.sprite?.Name.StartsWith("clothes/top-hearts") == true);
    }

    static bool IsThat(IObject thing, string[] line) =>
        thing.PrefabGuid == Playtime.SharedContent.FindTemplate(line[1])?.Guid && line[2..] switch
        {
            [var holder] => thing.Parent?.Node.Name == holder,
            [var x, var y] => thing.Parent == null && Vector2.Distance(thing.Position.AsVector2(), new(Number(x), Number(y))) < 0.02f,
            _ => false,
        };

    HashSet<string> SeenIn(string room)
    {
        string file = room.StartsWith("own-room/", StringComparison.Ordinal)
            ? GameSceneDataScriptable.OwnRoomsFolder + room.Split('/')[1] : GameSceneDataScriptable.SceneIdOf(room);
        file = Path.Combine(folder, "Storage", file + ".json");
        return [.. JsonNode.Parse(File.ReadAllText(file))!["seen"]!.AsArray().Select(id => $"{id}")];
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
