/*
 * Looks into each folder directly below the given place and fails with the paths of all about.txt
 * files that are missing or are not exactly one non-empty line.
 */
namespace Wuvi.Tests.Content;

/// <summary>Newcomers ask the folders what they are for: grep . content/*/about.txt src/Town/Kit/*/about.txt</summary>
[Trait("Package", "any")]
public class AboutCheck
{
    [Theory, InlineData("content"), InlineData("src/Town/Kit")]
    public void Every_folder_says_in_one_line_what_it_is_for(string place)
    {
        string[] folders = Directory.GetDirectories(Path.Combine(Playtime.SharedContent.Files.Folder, "..", place));
        var silent = folders.Select(folder => Path.Combine(folder, "about.txt"))
            .Where(about => !File.Exists(about) || File.ReadAllLines(about) is not [not ""]);
        // With no folders at all, the next check would pass without having looked at anything.
        Assert.NotEmpty(folders);
        Assert.True(!silent.Any(), "these need one line:\n" + string.Join('\n', silent));
    }
}
