/*
 * Looks for sounds and clips that are named as plain text in code or data but do not exist. Sound
 * names come from two places, a regex over the source files and the default values of marked
 * fields, and go through IsSound together with the world that uses them. Clip names come from the
 * raw JSON of templates and scenes through ClipsForPeople. Both tests gather all faults first and
 * fail once with the whole list.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Wuvi.Tests.Content;

/// <summary>Names that would otherwise be found wrong only when a child comes to them.</summary>
[Trait("Package", "any")]
public partial class NameCheck
{
    static ContentLibrary Content => Playtime.SharedContent;

    /// <param name="world">The folder of the world whose code names it, if any.</param>
    static bool IsSound(string key, string? world) => key is "" or SoundClip.Silence || Content.FindSound(key) != null
        || Content.Files.All(AssetKind.Sound).Select(sound => sound.Package).Distinct().Any(package =>
            package.Replace("-", "").Equals(world?.Replace("_", ""), StringComparison.OrdinalIgnoreCase)
            && Content.FindSound($"{package}/{key}") != null);

    [Fact]
    public void Every_sound_that_code_names_exists()
    {
        // The world is the folder after "Worlds" in the path, so Worlds/Toy_Shop/Cart.cs gives
        // "Toy_Shop", which IsSound matches to the package "toy-shop" by dropping hyphens and
        // underscores and ignoring case. Calls of the shared group get no world. A call with
        // several texts in a row gives one key for each.
        var inCalls =
            from file in Directory.GetFiles(Path.Combine(Content.Files.Folder, "..", "src", "Town"), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file).Index()
            from call in SoundInCode().Matches(line.Item)
            from key in call.Groups["key"].Captures
            let world = file.Split(Path.DirectorySeparatorChar).SkipWhile(folder => folder != "Worlds").ElementAtOrDefault(1)
            select (Place: $"{Path.GetFileName(file)}:{line.Index + 1}", Key: key.Value,
                World: call.Groups["shared"].Success ? null : world);
        // The default is read from a new instance, so a type with such a field needs a constructor
        // without parameters. Null becomes the empty key, which IsSound accepts.
        var inFields =
            from type in typeof(Town).Assembly.GetExportedTypes()
            from field in type.GetFields()
            where !type.IsAbstract && field.IsDefined(typeof(SoundKeyAttribute))
            select (Place: $"{type.Name}.{field.Name}", Key: field.GetValue(Activator.CreateInstance(type)) as string ?? "",
                World: Content.Components.OwnerOf(type));
        var named = inCalls.Concat(inFields).ToList();
        // Guards the search itself: if it found nothing, the list of faults would be empty and the
        // test would pass for no reason.
        Assert.Contains(named, use => use.Key == IOSimple.DefaultHeavySound);
        var faults = named.Where(use => !IsSound(use.Key, use.World))
            .Select(use => $"{use.Place}: there is no sound \"{use.Key}\"").ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Every_clip_that_a_thing_asks_of_people_exists()
    {
        // Ana's skeleton is the measure for all people here.
        var clips = Content.FindTemplate("people/ana")!.Root.GetBelow<Figure>()!.skeleton.Clips.Clips;
        var faults = Content.Files.All(AssetKind.Template).Concat(Content.Files.All(AssetKind.Scene))
            .SelectMany(file => ClipsForPeople(file.ReadJson(), isAsked: false))
            .Where(clip => clip.Text != "" && !clips.ContainsKey(clip.Text))
            .Select(clip => clip.Mistake($"people have no clip \"{clip.Text}\"").Message).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Each entry of an object decides afresh by its own key, while a list hands the flag on to its
    /// items. So "characterAnims": ["wave", "bow"] gives both texts, but a text in an object below
    /// that key counts only if its own key begins the same way.
    /// </summary>
    static IEnumerable<Value> ClipsForPeople(Value value, bool isAsked) =>
        value.IsObject ? value.Entries.SelectMany(entry => ClipsForPeople(entry.Value, entry.Key.StartsWith("characterAnim")))
        : value.IsList ? value.Items.SelectMany(item => ClipsForPeople(item, isAsked))
        : value.IsText && isAsked ? [value] : [];

    /// <summary>
    /// Plain texts among the arguments of a call that plays or resolves, and constants called "...Sound". Some calls know only the
    /// shared sounds.
    /// </summary>
    [GeneratedRegex("""\b(PlaySound|OwnSound|(?<shared>PlayOneShot|PlayInLoop|GetAudioKey|GetAudioClip))"""
        + """\(([\w.]+, )?("(?<key>[^"]*)"(, |\)))+"""
        + """|const string \w+Sound = "(?<key>[^"]*)";""")]
    private static partial Regex SoundInCode();
}
