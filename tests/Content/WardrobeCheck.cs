using Wuvi.Characters;
using Wuvi.Characters.Wearables;
using Wuvi.Kit.Puzzles;
using Wuvi.Worlds.Farm.Barn;
using Wuvi.Worlds.Spa.Salon;

namespace Wuvi.Tests.Content;

/// <summary>Clothes are drawn to be found.</summary>
public class WardrobeCheck
{
    /// <summary>The town puts underwear on by itself, and a packet turns into the sheet that was in it.</summary>
    static bool IsExcused(string guid) => guid is "clothes/underwear" or "clinic/face-sheet";

    static IEnumerable<Template> WornOrGivenBy(Template template) =>
        template.Get<Looks>()?.wears ?? template.Get<WardrobeClothChanger>()?.Clothes ?? template.Get<ClothMachine>()?.bodyWear
            ?? template.Root.GetBelow<Keepsake>(includeInactive: true)?.things ?? [];

    [SideBySide]
    [MemberData(nameof(EveryTemplate.Packages), MemberType = typeof(EveryTemplate))]
    public void Whatever_can_be_worn_is_worn_by_somebody_or_lies_where_a_child_can_go(string package)
    {
        var (content, files) = (Playtime.SharedContent, Playtime.SharedContent.Files);
        var bases = Fixtures.Bases
            .Where(guid => files.Find(AssetKind.Drawing, guid) == null
                && files.Find(AssetKind.Template, guid)!.ReadJson()["drawing"] == null).ToHashSet();
        var templates = files.All(AssetKind.Template).Where(asset => !bases.Contains(asset.Guid)).ToList();
        var lost = templates.Where(asset => asset.Package == package).Select(asset => asset.Guid)
            .Where(guid => content.FindTemplate(guid)!.Get<IObject>() is Garment or Wearable && !IsExcused(guid)).ToList();

        // The package's own files come first, and mostly no other needs to be read.
        var places = templates.Concat(files.All(AssetKind.Scene).Where(scene => scene.Package != "workshop"));
        foreach (var place in places.OrderBy(place => place.Package != package).TakeWhile(_ => lost.Count > 0))
            foreach (var thing in place.Kind == AssetKind.Scene
                ? SceneLayout.Read(content, place.Guid).Arrivals.Select(arrival => arrival.Original)
                : WornOrGivenBy(content.FindTemplate(place.Guid)!).Select(wear => wear.Get<IObject>()!))
                lost.Remove(thing.PrefabGuid);
        Assert.True(lost.Count == 0, $"nobody can get at {string.Join(", ", lost)}: let somebody wear it, or lay it in a scene");
    }

    /// <summary>A nappy is all that a baby needs, and a skeleton shows its heart.</summary>
    static bool MayBeOpen(string guid) => guid is "clothes/suit-nappy-baby" or "haunted/open-waistcoat";

    /// <summary>An open vest needs a shirt under it, for whoever puts it on wears nothing else.</summary>
    [SideBySide]
    [MemberData(nameof(EveryTemplate.Packages), MemberType = typeof(EveryTemplate))]
    public void Every_top_covers_the_chest(string package)
    {
        var drawings = Playtime.SharedContent.Files.All(AssetKind.Drawing).Where(asset => asset.Package == package)
            .Select(asset => Playtime.SharedContent.FindDrawing(asset.Guid)!);
        var tops = drawings.Where(drawing => drawing.Layers.Any(layer => layer.Name == "shirt") && !MayBeOpen(drawing.Guid));
        Assert.Empty(tops.Where(top => !IsCovered(top, new(200, 280))).Select(top => top.Guid));
    }

    static bool IsCovered(SvgDrawing drawing, Vector2 chest) => drawing.Layers.Where(layer => layer.Name is "shirt" or "drape").Any(layer =>
    {
        var cloth = new Node(layer.Name).Add<SpriteRenderer>();
        cloth.sprite = layer.Sprite;
        return cloth.HasInkAt((chest - layer.Pivot) * new Vector2(1, -1) / Units.PerWorldUnit);
    });
}
