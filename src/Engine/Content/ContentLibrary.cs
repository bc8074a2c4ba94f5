using System.Reflection;

namespace Wuvi.Engine.Content;

/// <summary>All content, each file read when it is first asked for. It never changes, so stages and threads can share it.</summary>
public sealed class ContentLibrary
{
    readonly ContentCache known = new();
    readonly Lazy<Alphabet> alphabet;

    /// <summary>The library that this one has more files than. Whatever is in both is read there, once.</summary>
    readonly ContentLibrary? core;

    /// <param name="game">Where the components are that content may name, besides the engine's.</param>
    public ContentLibrary(ContentFiles files, params Assembly[] game)
    {
        Files = files;
        var packages = game.SelectMany(assembly => assembly.GetCustomAttributes<PackagesAttribute>()).Single();
        Components = new([.. game, typeof(Component).Assembly], packages.OwnCodeIn);
        Sounds = new(known, files, Components, packages.SharedSoundsIn);
        alphabet = new(() => new Alphabet(files.All(AssetKind.Letters).First().ReadText()));
    }

    ContentLibrary(ContentLibrary core, ContentFiles files)
    {
        (this.core, Files, Components, Lender, alphabet) = (core, files, core.Components, core.Lender, core.alphabet);
        Sounds = new(core.Sounds, known, files);
    }

    public ContentFiles Files { get; }

    /// <summary>A library of nearly the same files, from which this one takes the drawings that they share: tests make hundreds.</summary>
    public ContentLibrary? Lender { get; init; }

    public Alphabet Alphabet => alphabet.Value;

    public ComponentNames Components { get; }

    public SoundNames Sounds { get; }

    /// <summary>This library and whole new packages, given by the paths and texts of their files.</summary>
    public ContentLibrary With(params (string Path, string Text)[] newPackages) => new(this, Files.With(newPackages));

    /// <summary>A drawing without a template file is a template too: plain scenery.</summary>
    public Template? FindTemplate(string guid) => FindUnfinished(guid)?.Finished();

    /// <summary>What the packages bring: that component of each one's template of that name.</summary>
    public List<T> Gather<T>(string name) where T : class =>
        Gather(Files.InEveryPackage(AssetKind.Template, name), asset => FindTemplate(asset.Guid)!.Get<T>());

    /// <summary>What is read from each of the files. In play a broken one is told and left out, so that the others still count.</summary>
    public static List<T> Gather<T>(IEnumerable<Asset> files, Func<Asset, T?> read) where T : class
    {
        List<T> all = [];
        foreach (var file in files)
            try
            {
                if (read(file) is { } one) all.Add(one);
            }
            catch (ContentException mistake) when (Stage.CurrentOrNone != null)
            {
                Log.ErrorOnce(mistake.Message);
            }
        return all;
    }

    public SvgDrawing? FindDrawing(string guid) => Files.Find(AssetKind.Drawing, guid) is not { } asset ? null
        : (Lender?.Files.Find(asset.Kind, asset.Guid) == asset ? Lender : this)
            .Once(asset, () => new SvgDrawing(asset.Guid, asset.ReadText));

    /// <summary>"file#layer" is one layer, "file" the whole drawing. A colour may follow: "clothes/top-plain#shirt@4F7FC0".</summary>
    public Sprite? FindSprite(string guid)
    {
        if (guid.Split('@') is [var plain, var colour]) return Tint.Parse(colour) is { } dye ? FindSprite(plain)?.Dyed(dye) : null;
        return guid.Split('#') is [var file, var layer]
            ? FindDrawing(file)?.Layers.FirstOrDefault(candidate => candidate.Name == layer)?.Sprite
            : FindDrawing(guid)?.Whole;
    }

    public SoundClip? FindSound(string key) => Sounds.Find(key);

    public Template Template(Value name) => Unfinished(name).Finished();

    public Sprite Sprite(Value name) => FindSprite(name.Guid) ?? throw name.Mistake($"there is no sprite \"{name.Guid}\"");

    public SoundClip Sound(Value key) => Sounds.Find(Sounds.WholeKey(key))!;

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
    public T Once<T>(Asset asset, Func<T> read) where T : class =>
        core?.Files.Find(asset.Kind, asset.Guid) == asset ? core.Once(asset, read) : known.Once(asset.Guid, read);

    /// <summary>For a change of scene: what nobody holds, and nobody has asked for since the last time, will be read anew.</summary>
    public void Forget()
    {
        known.Forget();
        core?.Forget();
    }

    public Type ComponentType(string name, Value where) => Components.Find(name, where);

    /// <summary>For a field of another template: its own fields may not be filled yet.</summary>
    internal Template Unfinished(Value name) => FindUnfinished(name.Guid) ?? throw name.Mistake($"there is no template \"{name.Guid}\"");

    Template? FindUnfinished(string guid) => (Files.Find(AssetKind.Template, guid) ?? Files.Find(AssetKind.Drawing, guid)) is { } asset
        ? Once(asset, () => new TemplateReader(this, asset).Read())
        : null;
}
