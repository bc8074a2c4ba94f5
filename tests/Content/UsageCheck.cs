/*
 * Holds the components that no scene or screen uses against the lists of excuses, in both
 * directions. Excuses reads the lists from all folders of tests, and the test strikes each excused
 * type from the unused ones. Whatever is left over on either side becomes a fault, and all are
 * told together.
 */
using Wuvi.Survey;

namespace Wuvi.Tests.Content;

[Trait("Package", "any")]
public class UsageCheck
{
    const string List = "never-called.txt";

    /// <summary>"Name: reason", from the town's list and from that of any world, which lies among the world's own tests.</summary>
    static IEnumerable<(string Place, string[] Words)> Excuses =>
        from file in Directory.GetFiles(Path.Combine(Playtime.SharedContent.Files.Folder, "..", "tests"), List, SearchOption.AllDirectories)
        from line in File.ReadLines(file).Index()
        where line.Item is not ("" or ['#', ..])
        select ($"{Path.GetFullPath(file)}:{line.Index + 1}", line.Item.Split(':', 2, StringSplitOptions.TrimEntries));

    [Fact]
    public void Every_component_is_used_by_a_scene_or_screen_or_is_listed_with_a_reason()
    {
        List<Type> unused = [.. new Usage(Playtime.SharedContent).Unused];
        List<string> faults = [];
        foreach (var (place, words) in Excuses)
        {
            if (words is not [_, not ""]) faults.Add($"{place}: write \"Name: why the town never calls it\"");
            // Find gives null when no unused type matches, and removing null fails. A second line
            // for the same type fails likewise, because the first has already removed it.
            if (!unused.Remove(unused.Find(type => ComponentNames.IsCalled(type, words[0]))!))
                faults.Add($"{place}: {words[0]} is used by now, or gone, or listed twice: remove this line");
        }
        faults.AddRange(unused.Select(type => $"no scene or screen uses {type.FullName}: place a thing with it in a scene of its world "
            + $"or of the workshop. Only if the town never calls it, say why in tests/Content/{List} (a world: among its own tests)"));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
