namespace Wuvi.Core.Assets;

/// <summary>Something that the child can make her own: it is then kept in a file of its own, as its template and what differs.</summary>
public interface ICustomizable
{
    /// <summary>One that has no customised GUID yet gets it now.</summary>
    (string PrefabGuid, string CustomizedGuid, JsonObject Data) GetCustomizableData();

    void SetCustomizableData(string guid, JsonNode node);
}

/// <summary>The store of created people and painted outfits. A customised GUID is the name of its file.</summary>
public static class CustomAssetManager
{
    public const string CharacterFolder = "CharacterBehaviour/", BodyWearFolder = "BodyWear/";

    const string TemplateKey = "PrefabGuid";
    const int LongestChain = 8;

    public static string NewGuid(string folder) => folder + Guid.NewGuid();

    public static void SaveCustomizable(ICustomizable? thing)
    {
        if (thing?.GetCustomizableData() is not var (template, guid, data)) return;
        if (!IsCustomized(guid)) throw new ArgumentException($"\"{guid}\" is no customised GUID");
        var record = data.DeepClone();
        record[TemplateKey] = template;
        new SavedFile(guid).Write(record);
    }

    public static void DestroyCustomizable(string guid)
    {
        if (IsCustomized(guid)) StorageManager.Delete(guid);
    }

    /// <summary>None when the file is missing or makes no sense.</summary>
    public static JsonObject? ReadRecord(string? guid) => IsCustomized(guid) ? Json.ParseObject(StorageManager.ReadNow(guid!, "")!) : null;

    /// <summary>Whether a new record may be saved under the GUID. One that makes no sense is set aside for that.</summary>
    public static bool IsFree(string guid)
    {
        if (!IsCustomized(guid)) return false;
        StorageManager.Try(() => StorageManager.ReadJson(guid, record => record.Text(TemplateKey) != null));
        return !StorageManager.IsFileExist(guid);
    }

    /// <summary>Reads every record that a saved file names, and those that these name. The disk's refusal is thrown.</summary>
    public static void ReadAhead(JsonNode? file, HashSet<string> read)
    {
        foreach (string guid in file.Texts().Where(IsCustomized).Where(read.Add))
            ReadAhead(Json.Parse(StorageManager.TextOf(guid) ?? ""), read);
    }

    /// <summary>A new copy in the current scene, hidden and not yet registered; none when it cannot be rebuilt.</summary>
    public static T? LoadCustomAsset<T>(string guid) where T : class => Rebuild<T>(guid, LongestChain);

    /// <summary>The callback is called once, in the next tick.</summary>
    public static Steps LoadCustomAssetAsync<T>(string guid, Action<T?> callback) where T : class
    {
        yield return Wait.Frame;
        callback(LoadCustomAsset<T>(guid));
    }

    /// <summary>GUIDs come out of saved files, and must not name a scene's file or any other.</summary>
    static bool IsCustomized(string? guid) => guid != null && !guid.Contains("..")
        && (guid.StartsWith(CharacterFolder, StringComparison.Ordinal) || guid.StartsWith(BodyWearFolder, StringComparison.Ordinal));

    static T? Rebuild<T>(string guid, int linksLeft) where T : class
    {
        if (linksLeft == 0 || ReadRecord(guid) is not { } record || record.Text(TemplateKey) is not { } source) return null;
        var copy = IsCustomized(source) ? Rebuild<T>(source, linksLeft - 1) : CopyOf(AssetLoader.instance.LoadAssetByGUID<T>(source));
        (copy as ICustomizable)?.SetCustomizableData(guid, record);
        return copy;

        static T? CopyOf(T? template)
        {
            if (template is not (ICustomizable and Component original)) return null;
            var node = Copier.Instantiate(original.Node, Town.Current.Scene?.Node ?? Stage.Current.Root, default);
            node.SetActive(false);
            return node.Get<T>();
        }
    }
}
