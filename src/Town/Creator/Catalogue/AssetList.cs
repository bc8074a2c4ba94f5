using Wuvi.Characters;

namespace Wuvi.Creator.Catalogue;

/// <summary>A few lines that stand for many choices: each drawing in each colour, things as they are, or colours alone.</summary>
[Settings]
public sealed class AssetList
{
    /// <summary>Where the choices are offered, such as "maleHairAssets".</summary>
    public string[] lists = [];

    /// <summary>Whether wearing none of them comes first.</summary>
    public bool none;

    /// <summary>Whole GUIDs of drawings for the rig, each read only when its category is opened.</summary>
    public string[] drawings = [];

    /// <summary>For those layers that are tinted as "cloth"; without drawings, the colours are the choices.</summary>
    public Tint[] colors = [];

    /// <summary>Hats, glasses, shoes: whole GUIDs too.</summary>
    public string[] things = [];

    /// <summary>A pack says "shorts" where the catalogue says "short".</summary>
    public static bool IsNameOf(string list, Category category) => list.Replace("ShortsAssets", "ShortAssets") == category.Assets;

    public bool IsFor(Category category) => Array.Exists(lists, list => IsNameOf(list, category));

    /// <summary>First every drawing once, in one colour after the other, so that a page is a mixed one.</summary>
    public IEnumerable<WearableAsset> Of(Type kind)
    {
        if (none) yield return WearableAsset.None(kind);
        var content = Stage.Current.Content;
        List<SvgDrawing> cuts = [.. Found(drawings, content.FindDrawing)];
        for (int round = 0; round < Math.Max(1, colors.Length); round++)
            foreach (var (index, drawing) in cuts.Index())
                if (colors.Length > 0 && drawing.Layers.Any(layer => layer.TintedAs == "cloth"))
                    yield return WearableAsset.Of(kind, drawing, colors[(round + index) % colors.Length]);
                else if (round == 0)
                    yield return WearableAsset.Of(kind, drawing, Tint.White);
        foreach (var thing in Found(things, content.FindTemplate)) yield return WearableAsset.Of(kind, thing);
        if (drawings.Length > 0) yield break;
        foreach (var colour in colors) yield return (WearableAsset)Activator.CreateInstance(kind, colour)!;
    }

    static IEnumerable<T> Found<T>(string[] guids, Func<string, T?> find) where T : class
    {
        foreach (string guid in guids)
            if (find(guid) is { } one) yield return one;
            else Log.ErrorOnce($"a catalogue offers \"{guid}\", which is not there");
    }
}

public enum WearablePacks { None, WuviPack_1, WuviPack_2, WuviPack_3, WuviPack_4 }

/// <summary>Choices that belong together and are brought in at once.</summary>
[Settings]
public sealed class WearableAssetPack
{
    /// <summary>The pack's name.</summary>
    public WearablePacks productName;

    /// <summary>The choices that come with the pack.</summary>
    public List<AssetList> assets = [];
}
