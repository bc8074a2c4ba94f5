/*
 * Guards the order of the layers: which area of the program may name which other. Some rules are
 * checked on the compiled types, gathered once in Names, and others on the text of the sources,
 * because constants and names written in full leave no trace in the former. Both ways turn a
 * namespace into an area with AreaOf and most ask IsForbidden; the faults are then reported
 * together. Further tests keep namespaces, folders and file names in step, which the text rules
 * rely on.
 */
using System.Text.RegularExpressions;

namespace Wuvi.Tests.Play;

/// <summary>Who may name whom. Where the lower side needs something of the upper, it declares a small interface or an event.</summary>
[Trait("Package", "any")]
public class LayerTests
{
    /// <summary>
    /// Pairs of classes in which the first mentions the second. Nested types count as the class
    /// around them, so a helper inside a class cannot hide what it names. Types without a namespace
    /// and those of other assemblies are dropped, which is why the tests can read Namespace without
    /// a check for null.
    /// </summary>
    static readonly List<(Type User, Type Named)> Names =
    [
        .. typeof(Town).Assembly.GetTypes()
            .SelectMany(type => Mentions.In(type).Select(named => (User: Mentions.Outermost(type), Named: Mentions.Outermost(named))))
            .Where(pair => pair.User.Namespace != null && pair.Named.Namespace != null && pair.Named.Assembly == pair.User.Assembly)
            .Distinct(),
    ];

    /// <summary>
    /// Found from the content folder, so the sources have to lie beside it as they do in the
    /// working tree.
    /// </summary>
    static string Sources => Path.Combine(Playtime.SharedContent.Files.Folder, "../src/Town");

    /// <summary>From inside one world, another is reached by its bare name.</summary>
    static readonly string?[] Worlds = [.. Directory.GetDirectories(Path.Combine(Sources, "Worlds")).Select(Path.GetFileName)];

    /// <summary>"Core", "Kit", "Worlds.Airport".</summary>
    static string AreaOf(string space) => Regex.Match(space, @"^Wuvi\.(Worlds\.\w+|\w+)").Groups[1].Value;

    /// <summary>
    /// Takes the folders and leaves out the file's name: "Kit/Ways/Lift.cs" gives "Wuvi.Kit.Ways",
    /// and a file right in the source folder gives plain "Wuvi".
    /// </summary>
    static string SpaceOf(string file) =>
        string.Join('.', Path.GetRelativePath(Sources, file).Split(Path.DirectorySeparatorChar).SkipLast(1).Prepend("Wuvi"));

    /// <summary>Unlike Assert.Empty, it cuts no message short.</summary>
    static void AssertNone(IEnumerable<string> faults) => Assert.False(faults.Any(), string.Join('\n', faults));

    /// <summary>
    /// An area may name itself. Beyond that, nobody may name a world, and the core may not name the
    /// kit: "Kit" to "Worlds.Airport" is forbidden, while "Worlds.Airport" to "Kit" and "Kit" to
    /// "Core" are allowed.
    /// </summary>
    static bool IsForbidden(string user, string named) => user != named && (named.StartsWith("Worlds") || (user, named) is ("Core", "Kit"));

    [Fact]
    public void The_core_names_nothing_of_the_kit_and_nobody_names_anything_of_a_world_but_that_world() => AssertNone(
        from pair in Names
        where IsForbidden(AreaOf(pair.User.Namespace!), AreaOf(pair.Named.Namespace!))
        select $"{pair.User.Name} names {pair.Named.Name}");

    /// <summary>A constant leaves no trace in the compiled code, but its file needs the using.</summary>
    [Fact]
    public void Nor_does_the_head_of_any_file() => AssertNone(
        from file in Directory.GetFiles(Sources, "*.cs", SearchOption.AllDirectories)
        let text = File.ReadAllText(file)
        let user = AreaOf(Regex.Match(text, @"^namespace ([\w.]+)", RegexOptions.Multiline).Groups[1].Value)
        from line in Regex.Matches(text, @"^(global )?using (static |\w+ = )?(?<space>[\w.]+);", RegexOptions.Multiline)
        where IsForbidden(line.Value.StartsWith("global") ? "Core" : user, AreaOf(line.Groups["space"].Value))
        select $"{Path.GetFileName(file)}: {line}");

    /// <summary>Written in full, a constant needs no using either; nor does an attribute show among the instructions.</summary>
    [Fact]
    public void Nor_does_any_name_that_is_written_in_full() => AssertNone(
        from file in Directory.GetFiles(Sources, "*.cs", SearchOption.AllDirectories)
        let user = AreaOf(SpaceOf(file))
        from line in File.ReadLines(file).Index()
        let code = Regex.Replace(line.Item, "\"[^\"{]*\"|//.*", "")
        from name in Regex.Matches(code, @"\b(Kit|Worlds)\.\w+|(?<![\w.])(?<first>\w+)(?=\.[A-Z])")
        let first = name.Groups["first"].Value
        where first == "" || (user.StartsWith("Worlds") && Worlds.Contains(first))
        let named = first == "" ? name.Value : $"Worlds.{first}"
        where IsForbidden(user, AreaOf($"Wuvi.{named}"))
        select $"{Path.GetFileName(file)}:{line.Index + 1} names {named}");

    /// <summary>The layers go by namespaces, and so does whose own a class is.</summary>
    [Fact]
    public void Namespaces_follow_the_folders() => AssertNone(
        from file in Directory.GetFiles(Sources, "*.cs", SearchOption.AllDirectories)
        let space = SpaceOf(file)
        where space != "Wuvi" && !File.ReadLines(file).Contains($"namespace {space};")
        select $"{Path.GetFileName(file)}: write \"namespace {space};\"");

    /// <summary>
    /// Whoever reads a class's name in content opens the file of that name. Small helpers are with the class that uses them.
    /// </summary>
    [Fact]
    public void A_component_that_content_can_name_is_in_the_file_of_its_name() => AssertNone(
        from type in Playtime.SharedContent.Components.All
        where type.Assembly != typeof(LayerTests).Assembly
        let project = Path.Combine(Sources, type.Assembly == typeof(Town).Assembly ? "" : "..")
        let file = Path.Combine([project, .. type.Namespace!.Split('.').Skip(1), $"{type.Name}.cs"])
        where !File.Exists(file) || !File.ReadAllText(file).Contains($" class {type.Name}")
        select $"{type.Name} belongs into {Path.GetRelativePath(Path.Combine(Sources, "../.."), file)}");

    /// <summary>So "./test" finds them by either name.</summary>
    [Fact]
    public void Tests_are_in_the_file_of_their_class() => AssertNone(
        from file in Directory.GetFiles(Path.Combine(Sources, "../../tests"), "*.cs", SearchOption.AllDirectories)
        from line in File.ReadLines(file)
        let name = Regex.Match(line, @"^public .*class (\w+Tests)\b").Groups[1].Value
        where name != "" && name != Path.GetFileName(file).Split('.')[0]
        select $"{name} belongs into {name}.cs, and not into {Path.GetFileName(file)}");

    /// <summary>
    /// Only the exact namespace Wuvi.Core.Scenes is exempt, and one nested below it is not. The
    /// three areas after "is" form a single pattern, so the conditions before it hold for each of
    /// them.
    /// </summary>
    [Fact]
    public void Of_the_core_only_the_scene_and_its_modes_name_people_drawers_and_own_rooms() => AssertNone(
        from pair in Names
        where AreaOf(pair.User.Namespace!) == "Core" && pair.User.Namespace != "Wuvi.Core.Scenes"
            && AreaOf(pair.Named.Namespace!) is "Characters" or "Palette" or "OwnRooms"
        select $"{pair.User.Name} names {pair.Named.Name}");

    /// <summary>These lists may shrink, but not grow.</summary>
    [Theory]
    [InlineData("Core", "Characters Palette",
        "AnimationSelector CharacterDatabase CharacterPalette ISystemTab PaletteObject SlidingPalette")]
    [InlineData("Core", "OwnRooms", "IESkinnedFloor IESkinnedWall SceneCreatorPalette SceneCreatorPaletteData")]
    [InlineData("Core", "Shell Playing", "GameManager_2 GameSceneDataScriptable IslandNames QX_JSONHelper SceneBuilder SceneDelegate")]
    [InlineData("Services", "Characters Palette OwnRooms Shell Kit Playing", "ConsentDialogScreen ScreenManager")]
    [InlineData("Characters Palette OwnRooms Shell", "Kit Playing", "IOHoverModify")]
    public void What_is_left_of_the_circle_is_this(string lower, string upper, string left)
    {
        // Each row gives areas separated by spaces, and any lower one may meet any upper one. A
        // pair counts by the class that is named, not by the one that names it.
        var found = Names.FindAll(
            pair => lower.Split().Contains(AreaOf(pair.User.Namespace!)) && upper.Split().Contains(AreaOf(pair.Named.Namespace!)));
        // The list has to match in both directions. A class that is named but not listed is a new
        // fault, and one that is listed but no longer named has to be struck off, or its name
        // could quietly come back. If nothing in the core named SlidingPalette any more, its row
        // would fail with "SlidingPalette can be taken off the list".
        string[] news =
        [
            .. found.Where(pair => !left.Split().Contains(pair.Named.Name)).Select(pair => $"{pair.User.Name} names {pair.Named.Name}"),
            .. left.Split().Except(found.Select(pair => pair.Named.Name)).Select(name => $"{name} can be taken off the list"),
        ];
        Assert.True(news.Length == 0, string.Join('\n', news));
    }
}
