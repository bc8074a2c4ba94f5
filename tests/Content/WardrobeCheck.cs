using Wuvi.Characters;
using Wuvi.Characters.Wearables;

namespace Wuvi.Tests.Content;

/// <summary>Clothes are drawn to be found.</summary>
public class WardrobeCheck
{
    /// <summary>The town puts underwear on by itself, and the clinic is still a workshop.</summary>
    static bool IsExcused(string guid) => guid == "clothes/underwear" || guid.StartsWith("clinic/");

    [Fact]
    public void Whatever_can_be_worn_is_worn_by_somebody_or_lies_where_a_child_can_go()
    {
        var (content, files) = (Playtime.SharedContent, Playtime.SharedContent.Files);
        var bases = files.All(AssetKind.Template).Select(asset => asset.ReadJson()["like"]?.Guid).OfType<string>()
            .Where(guid => files.Find(AssetKind.Drawing, guid) == null
                && files.Find(AssetKind.Template, guid)!.ReadJson()["drawing"] == null);
        var templates = files.All(AssetKind.Template).Select(asset => asset.Guid).Except(bases)
            .ToDictionary(guid => guid, guid => content.FindTemplate(guid)!);
        var worn = templates.Values.SelectMany(template => template.Get<Looks>()?.wears ?? []).Select(wear => wear.Get<IObject>()!);
        var lying = files.All(AssetKind.Scene).Where(scene => scene.Package != "workshop")
            .SelectMany(scene => SceneLayout.Read(content, scene.Guid).Arrivals).Select(arrival => arrival.Original);

        var lost = templates.Where(entry => entry.Value.Get<IObject>() is Garment or Wearable).Select(entry => entry.Key)
            .Except(worn.Concat(lying).Select(thing => thing.PrefabGuid)).Where(guid => !IsExcused(guid)).ToList();
        Assert.True(lost.Count == 0, $"nobody can get at {string.Join(", ", lost)}; the dressing room has shelves for them");
    }
}
