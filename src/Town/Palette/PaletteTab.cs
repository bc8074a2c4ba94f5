/*
 * Keeps the ordered GUIDs of one tab. The constructor and Add both drop duplicates, so Remove,
 * which takes out one match, leaves none behind; code that changes the list directly must keep
 * that up.
 */
namespace Wuvi.Palette;

public enum TabType
{
    Male, Female, TeenMale, TeenFemale, OldMale, OldFemale, Occupation, Weird, StickMan, Skeleton, Monsters, Kawaii, Robot, FoodFace,
    Babies, Pets, Created = 50, Recent = 51, All = 100,
}

/// <summary>Whom one tab of the drawer shows, in order and each once.</summary>
public sealed class PaletteTab
{
    public PaletteTab(IEnumerable<string> guids) => characters = [.. guids.Distinct()];

    public List<string> characters { get; }

    public bool Add(string guid)
    {
        if (characters.Contains(guid)) return false;
        characters.Add(guid);
        return true;
    }

    public bool Remove(string guid) => characters.Remove(guid);
}
