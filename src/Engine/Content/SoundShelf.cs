using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Content;

/// <summary>The sounds of one package, or all shared ones, by their keys. A mistake stays with the sound that has it.</summary>
sealed class SoundShelf
{
    public static readonly Recipe Silence = Recipe.Parse("silence", """{ "layers": [], "len": 0.05 }""", _ => null);

    readonly Dictionary<string, (Asset File, SoundClip Clip)> byKey = [];

    /// <param name="findLike">The recipe that another one names as "like".</param>
    public SoundShelf(IEnumerable<Asset> files, Func<Asset, string, Asset?> findLike)
    {
        foreach (var file in files)
        {
            var (clip, keys) = Read(file, findLike);
            foreach (string key in keys.Append(file.Name).Distinct())
                if (!byKey.TryAdd(key, (file, clip)))
                    byKey[key].Clip.Mistake ??= clip.Mistake ??= Clash(file, key).Message;
            Clips.Add(clip);
        }
    }

    public List<SoundClip> Clips { get; } = [];

    public SoundClip? this[string key] => byKey.GetValueOrDefault(key).Clip;

    ContentException Clash(Asset file, string key) => new(
        file.Path, KeysOf(file).FirstOrDefault(written => written.Text == key)?.Line ?? 1,
        $"the key \"{key}\" belongs to {byKey[key].File.Path} already");

    /// <summary>A broken recipe is silence under the same keys, so that the things which name it can still be played with.</summary>
    static (SoundClip, IEnumerable<string> Keys) Read(Asset file, Func<Asset, string, Asset?> findLike)
    {
        try
        {
            var link = file;
            var recipe = Recipe.Parse(file.Name, file.ReadText(), name => (link = findLike(link!, name))?.ReadText());
            return (new(file.Name, recipe), recipe.Keys);
        }
        catch (RecipeException mistake)
        {
            return (new(file.Name, Silence) { Mistake = $"{file.Path}:1: {mistake.Message}" }, KeysOf(file).Select(key => key.Text));
        }
    }

    static IEnumerable<Value> KeysOf(Asset file)
    {
        try
        {
            return file.ReadJson()["keys"]?.Items.Where(key => key.IsText) ?? [];
        }
        catch (ContentException)
        {
            return [];
        }
    }
}
