using Wuvi.Characters;

namespace Wuvi.Creator.Catalogue;

/// <summary>One page of a category: its choices, and the button of each in the same order.</summary>
public sealed record WearableList(List<WearableAsset> wearableAssets, List<Button> wearables, Template prefab);

/// <summary>What a catalogue offers under one key.</summary>
/// <param name="Kind">Of <see cref="WearableAsset"/>.</param>
/// <param name="Assets">The content's name for the list.</param>
/// <param name="Prefab">The name of the template of its buttons.</param>
/// <param name="HasLookup">Without it the buttons are there, but a creator cannot ask for them.</param>
public sealed record Category(string Key, Type Kind, string Assets, string Prefab, bool HasLookup = true);

/// <summary>
/// All that a creator offers, by category, and the buttons of the current page.
/// A creator has a copy of its own, so none turns another's pages.
/// </summary>
public abstract class CharacterAssetManagerBase : Component
{
    /// <summary>The pack that comes first, straight after the catalogue's own choices.</summary>
    public WearablePacks newPack;

    /// <summary>Packs with further choices for the same page.</summary>
    [OnDemand] public List<WearableAssetPack> wearablePacks = [];

    /// <summary>The catalogue's own choices.</summary>
    [OnDemand] public List<AssetList> assets = [];

    /// <summary>The buttons' templates, each found by its name, such as "shirtPrefab".</summary>
    public List<Template> prefabs = [];

    /// <summary>The picture behind the icon of the open category, and that behind the others.</summary>
    public Sprite? selectedCategory, unselectedCategory;

    /// <summary>The colour of the open category's icon and of the others.</summary>
    public Tint selectedIconColor = Tint.White, unSelectedIconColor = Tint.White;

    [Own] readonly Dictionary<string, List<Button>> items = [];
    readonly Dictionary<string, List<WearableAsset>> working = [];

    /// <summary>By key; at most the page that was built last.</summary>
    [field: Own] public Dictionary<string, WearableList> wearableLists { get; private set; } = [];

    protected abstract IReadOnlyList<Category> Categories { get; }

    /// <summary>Only the human catalogue takes in packs.</summary>
    protected virtual IEnumerable<WearableAssetPack> Packs => [];

    /// <summary>Each category's list is built afresh when it is next opened.</summary>
    public virtual void Init() => working.Clear();

    /// <summary>All choices under a key, page after page.</summary>
    public List<WearableAsset> WorkingList(string key)
    {
        if (working.TryGetValue(key, out var known)) return known;
        if (Categories.FirstOrDefault(category => category.Key == key) is not { } category) return [];
        return working[key] =
        [
            .. assets.Concat(Packs.SelectMany(pack => pack.assets)).Where(list => list.IsFor(category))
                .SelectMany(list => list.Of(category.Kind)),
        ];
    }

    /// <summary>Paints every choice in the background, so that pages turn at once.</summary>
    public void PaintAhead() => this.PaintAhead(AddChoices);

    /// <summary>Everything that a page may show.</summary>
    public void AddChoices(Needs needs)
    {
        var content = Stage.Content;
        foreach (var list in assets.Concat(wearablePacks.SelectMany(pack => pack.assets)))
        {
            foreach (string drawing in list.drawings) needs.Add(content.FindDrawing(drawing));
            foreach (string thing in list.things) needs.AddByGuid(thing);
        }
    }

    /// <summary>Begins a page of the category. A key that is not served leaves none.</summary>
    public virtual void InitiateWearableList(string key)
    {
        wearableLists = [];
        if (Categories.FirstOrDefault(category => category.Key == key) is not { } category) return;
        var page = WearableAssetConverter.ConvertToWearableAsset(PageOf(WorkingList(key)));
        wearableLists[key] = new(page, items[key] = [], prefabs.Find(prefab => prefab.Name == category.Prefab)!);
    }

    /// <summary>Adds the page's buttons.</summary>
    public void InstantiateCategoryObjects(string key, Node parent)
    {
        if (wearableLists.GetValueOrDefault(key) is not { } page) Log.Error($"{key}: Part Not Present");
        else page.wearableAssets.ForEach(asset => asset.InstantiateItem(page.prefab, page.wearables, parent));
    }

    /// <summary>The buttons of the page that was built last under the key.</summary>
    public List<Button> GetWearableCategoryItems(string key) =>
        Categories.Any(category => category.Key == key && category.HasLookup) ? items.GetValueOrDefault(key) ?? [] : [];

    /// <summary>What a button of the current page offers; none if that is of another kind.</summary>
    public T? GetWearableAsset<T>(Button item, List<Button> itemList) where T : WearableAsset =>
        wearableLists.Values.Where(page => page.wearables == itemList && itemList.Contains(item))
            .Select(page => page.wearableAssets[itemList.IndexOf(item)]).FirstOrDefault() as T;

    protected virtual List<WearableAsset> PageOf(List<WearableAsset> all) => all;

    protected override void Check(SettingsCheck check)
    {
        foreach (string name in assets.Concat(wearablePacks.SelectMany(pack => pack.assets)).SelectMany(list => list.lists))
            if (!Categories.Any(category => AssetList.IsNameOf(name, category)))
                check.Mistake(
                    nameof(assets), $"there is no list \"{name}\"; there are: {string.Join(", ", Categories.Select(one => one.Assets))}");
        foreach (string prefab in Categories.Select(category => category.Prefab).Distinct())
            if (!prefabs.Exists(one => one.Name == prefab)) check.Mistake(nameof(prefabs), $"\"{prefab}\" is missing");
    }
}

static class WearableAssetConverter
{
    public static List<WearableAsset> ConvertToWearableAsset(IEnumerable<WearableAsset> assets) => [.. assets];
}
