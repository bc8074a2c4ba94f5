using System.Reflection;
using System.Text.RegularExpressions;

namespace Wuvi.Tests.Content;

/// <summary>Names that would otherwise be found wrong only when a child comes to them.</summary>
public partial class NameCheck
{
    static ContentLibrary Content => Playtime.SharedContent;

    static bool IsSound(string key) => key is "" or SoundClip.Silence || Content.FindSound(key) != null;

    [Fact]
    public void Every_sound_that_code_names_exists()
    {
        var inCalls =
            from file in Directory.GetFiles(Path.Combine(Content.Files.Folder, "..", "src", "Town"), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file).Index()
            from call in SoundInCode().Matches(line.Item)
            from key in call.Groups["key"].Captures
            select (Place: $"{Path.GetFileName(file)}:{line.Index + 1}", Key: key.Value);
        var inFields =
            from type in typeof(Town).Assembly.GetExportedTypes()
            from field in type.GetFields()
            where !type.IsAbstract && field.IsDefined(typeof(SoundKeyAttribute))
            select (Place: $"{type.Name}.{field.Name}", Key: field.GetValue(Activator.CreateInstance(type)) as string ?? "");
        var named = inCalls.Concat(inFields).ToList();
        Assert.Contains(named, use => use.Key == IOSimple.DefaultHeavySound);
        var faults = named.Where(use => !IsSound(use.Key)).Select(use => $"{use.Place}: there is no sound \"{use.Key}\"").ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Every_clip_that_a_thing_asks_of_people_exists()
    {
        var clips = Content.FindTemplate("people/ana")!.Root.GetBelow<Figure>()!.skeleton.Clips.Clips;
        var faults = Content.Files.All(AssetKind.Template).Concat(Content.Files.All(AssetKind.Scene))
            .SelectMany(file => ClipsForPeople(file.ReadJson(), isAsked: false))
            .Where(clip => clip.Text != "" && !clips.ContainsKey(clip.Text))
            .Select(clip => clip.Mistake($"people have no clip \"{clip.Text}\"").Message).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static IEnumerable<Value> ClipsForPeople(Value value, bool isAsked) =>
        value.IsObject ? value.Entries.SelectMany(entry => ClipsForPeople(entry.Value, entry.Key.StartsWith("characterAnim")))
        : value.IsList ? value.Items.SelectMany(item => ClipsForPeople(item, isAsked))
        : value.IsText && isAsked ? [value] : [];

    /// <summary>Plain texts among the arguments of a call that plays or resolves, and constants called "...Sound".</summary>
    [GeneratedRegex("""\b(PlaySound|PlayOneShot|PlayInLoop|GetAudioKey|GetAudioClip)\(([\w.]+, )?("(?<key>[^"]*)"(, |\)))+"""
        + """|const string \w+Sound = "(?<key>[^"]*)";""")]
    private static partial Regex SoundInCode();
}
