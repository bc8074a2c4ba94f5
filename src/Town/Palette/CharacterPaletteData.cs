using Wuvi.Shell.Travel;

namespace Wuvi.Palette;

/// <summary>The people and animals of one world, by whole GUIDs: no template is read until the drawer shows it.</summary>
public sealed class CharacterPaletteData : Component
{
    /// <summary>The template in which a package brings them.</summary>
    public const string FileName = "people";

    /// <summary>The world in which they live.</summary>
    public IslandNames island = IslandNames.None;

    /// <summary>What the world button shows while this world comes first.</summary>
    public Template? worldIconAnimation;

    /// <summary>The people who lead the tab of all; whoever is in any other list follows them there.</summary>
    public string[] adultGUIDs = [];

    /// <summary>The people of one tab each.</summary>
    public string[] maleGUIDs = [], femaleGUIDs = [], teenMaleGUIDs = [], teenFemaleGUIDs = [], oldMaleGUIDs = [], oldFemaleGUIDs = [],
        occupationGUIDs = [], wierdGUIDs = [], stickManGUIDs = [], skeletonManGUIDs = [], monstersGUIDs = [], kawaiiGUIDs = [],
        robotGUIDs = [], foodFaceGUIDs = [], babyGUIDs = [], petGUIDs = [];

    /// <summary>In the order of <see cref="TabType"/>.</summary>
    string[][] Categories =>
    [
        maleGUIDs, femaleGUIDs, teenMaleGUIDs, teenFemaleGUIDs, oldMaleGUIDs, oldFemaleGUIDs, occupationGUIDs, wierdGUIDs,
        stickManGUIDs, skeletonManGUIDs, monstersGUIDs, kawaiiGUIDs, robotGUIDs, foodFaceGUIDs, babyGUIDs, petGUIDs,
    ];

    /// <summary>In the order of the street.</summary>
    public static CharacterPaletteData[] OfAllWorlds(ContentLibrary content) =>
        [.. content.Gather<CharacterPaletteData>(FileName).OrderBy(world => world.island)];

    public IEnumerable<string> GuidsOf(TabType types) =>
        types == TabType.All ? adultGUIDs.Union(Categories.SelectMany(list => list)) : Categories.ElementAtOrDefault((int)types) ?? [];
}
