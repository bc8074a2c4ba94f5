/*
 * Compares the templates that git's history says were once added with those that can be found now,
 * and checks the entries for moved ones too. Both kinds of fault are joined into one assertion.
 */
namespace Wuvi.Tests.Content;

/// <summary>Saved files hold GUIDs, so whatever was ever committed must still be found.</summary>
[Trait("Package", "any")]
public class VanishedGuidCheck
{
    [Fact]
    public void Every_template_that_ever_was_is_there_or_has_an_entry_in_moved_json()
    {
        var files = Playtime.SharedContent.Files;
        // A download without its history has nothing to compare with.
        const string AllAdded = "log --relative --no-renames --diff-filter=A --name-only --format= .";
        string history = Programs.Run("git", ["-C", files.Folder, .. AllAdded.Split(' ')]).Output;
        var vanished = history.Split('\n').Select(ContentFiles.Identify)
            .Where(file => file is (AssetKind.Template, var guid) && !IsThere(guid))
            .Select(file => $"\"{file!.Value.Guid}\" is gone; say in a moved.json of its package what it became");
        // An entry dangles only if its key finds nothing among all kinds of asset.
        var dangling = files.Moved.Where(entry => Enum.GetValues<AssetKind>().All(kind => files.Find(kind, entry.Key) == null))
            .Select(entry => entry.Value.Mistake($"\"{entry.Value.Text}\" does not exist").Message);
        Assert.Empty(vanished.Concat(dangling));

        // A drawing will do in place of a template, so deleting a template whose drawing remains
        // is no loss.
        bool IsThere(string guid) => (files.Find(AssetKind.Template, guid) ?? files.Find(AssetKind.Drawing, guid)) != null;
    }
}
