using System.Collections.Concurrent;
using System.Reflection;
using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Engine.Content;

/// <summary>All content, each file read once, when it is first asked for. It never changes, so stages and threads can share it.</summary>
public sealed class ContentLibrary
{
    readonly ConcurrentDictionary<(Type, string), Lazy<object>> known = new();
    readonly ILookup<string, Type> componentTypes;
    readonly Lazy<Dictionary<string, SoundClip>> sounds;
    readonly Lazy<Alphabet> alphabet;

    /// <param name="game">Where the components are that content may name, besides the engine's.</param>
    public ContentLibrary(ContentFiles files, params Assembly[] game)
    {
        Files = files;
        componentTypes = game.Append(typeof(Component).Assembly).SelectMany(assembly => assembly.GetExportedTypes())
            .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract).ToLookup(type => type.Name);
        sounds = new(ReadSounds);
        alphabet = new(() => new Alphabet(files.All(AssetKind.Letters).First().ReadText()));
    }

    public ContentFiles Files { get; }

    public Alphabet Alphabet => alphabet.Value;

    public IEnumerable<SoundClip> Sounds => sounds.Value.Values.Distinct();

    /// <summary>A drawing without a template file is a template too: plain scenery.</summary>
    public Template? FindTemplate(string guid) => (Files.Find(AssetKind.Template, guid) ?? Files.Find(AssetKind.Drawing, guid)) is { } asset
        ? Once(asset, () => new TemplateReader(this, asset).Read())
        : null;

    public SvgDrawing? FindDrawing(string guid) =>
        Files.Find(AssetKind.Drawing, guid) is { } asset ? Once(asset, () => new SvgDrawing(asset.Guid, asset.ReadText())) : null;

    /// <summary>"file#layer" is one layer, "file" the whole drawing.</summary>
    public Sprite? FindSprite(string guid) => guid.Split('#') is [var file, var layer]
        ? FindDrawing(file)?.Layers.FirstOrDefault(candidate => candidate.Name == layer)?.Sprite
        : FindDrawing(guid)?.Whole;

    /// <summary>By one of its recipe's keys, or by the name of its file.</summary>
    public SoundClip? FindSound(string key) => sounds.Value.GetValueOrDefault(key);

    public Template Template(Value name) => FindTemplate(name.Guid) ?? throw name.Mistake($"there is no template \"{name.Guid}\"");

    public Sprite Sprite(Value name) => FindSprite(name.Guid) ?? throw name.Mistake($"there is no sprite \"{name.Guid}\"");

    public SoundClip Sound(Value key) => FindSound(key.Text) ?? throw key.Mistake($"there is no sound \"{key.Text}\"");

    /// <summary>Clips written in place, or the name of a file of them.</summary>
    public ClipSet Clips(Value clips)
    {
        if (!clips.IsText) return new ClipReader(this, clips).Read();
        var asset = Files.Find(AssetKind.Clips, clips.Guid) ?? throw clips.Mistake($"there is no file \"{clips.Guid}.clips.json\"");
        return Once(asset, () => new ClipReader(this, asset.ReadJson()).Read());
    }

    public SvgDrawing Drawing(Value name) => FindDrawing(name.Guid) ?? throw name.Mistake($"there is no drawing \"{name.Guid}\"");

    public Skeleton Skeleton(Value name)
    {
        var asset = Files.Find(AssetKind.Rig, name.Guid) ?? throw name.Mistake($"there is no file \"{name.Guid}.rig.json\"");
        return Once(asset, () => new Skeleton(this, asset.ReadJson()));
    }

    /// <summary>Keeps what <paramref name="read"/> makes of a file. A game uses it for its own kinds of content.</summary>
    public T Once<T>(Asset asset, Func<T> read) where T : class => (T)known.GetOrAdd((typeof(T), asset.Guid), _ => new(read)).Value;

    /// <summary>Where two classes share a name, content puts the folder before it: "Airport.IOGate".</summary>
    public Type ComponentType(string name, Value where) =>
        componentTypes[name[(name.LastIndexOf('.') + 1)..]].Where(type => type.FullName!.EndsWith("." + name, StringComparison.Ordinal))
            .ToList() switch
        {
            [var type] => type,
            [] => throw where.Mistake($"there is no component \"{name}\""),
            var several => throw where.Mistake($"\"{name}\" may be {string.Join(" or ", several)}: put its folder before it"),
        };

    Dictionary<string, SoundClip> ReadSounds()
    {
        var files = Files.All(AssetKind.Sound).ToList();
        var byKey = new Dictionary<string, SoundClip>();
        foreach (var file in files)
        {
            var clip = new SoundClip(file.Name, ReadRecipe(file));
            foreach (string key in clip.Recipe.Keys.Append(file.Name).Distinct())
                if (!byKey.TryAdd(key, clip))
                    throw new ContentException(file.Path, 1, $"the key \"{key}\" belongs to {byKey[key].Name} already");
        }
        return byKey;

        Recipe ReadRecipe(Asset file)
        {
            try
            {
                return Recipe.Parse(file.Name, file.ReadText(), other => files.Find(candidate => candidate.Name == other)?.ReadText());
            }
            catch (RecipeException mistake)
            {
                throw new ContentException(file.Path, 1, mistake.Message);
            }
        }
    }
}
