using System.Collections.Concurrent;
using System.Reflection;

namespace Wuvi.Engine.Content;

/// <summary>
/// Which sound a key means: that of the package in which it is written, else the shared one. A whole key, "farm/bell", means the same
/// everywhere, and things keep their keys in that form. A package's recipes are read when the first of them is asked for, and are
/// forgotten like all other content.
/// </summary>
public sealed class SoundNames
{
    readonly ContentCache cache;
    readonly ILookup<string, Asset> files;
    readonly ConcurrentDictionary<Type, string?> packageOfClass = new();
    readonly ConcurrentDictionary<string, SoundClip> unknown;
    readonly ComponentNames components;
    readonly string[] sharedPackages;

    /// <summary>The names that these are more than.</summary>
    readonly SoundNames? core;

    internal SoundNames(ContentCache cache, ContentFiles content, ComponentNames components, string[] sharedPackages)
    {
        (this.cache, this.components, this.sharedPackages, unknown) = (cache, components, sharedPackages, new());
        files = content.All(AssetKind.Sound).ToLookup(file => file.Package);
    }

    /// <summary>A core's names, and on top of them those of new packages.</summary>
    internal SoundNames(SoundNames core, ContentCache cache, ContentFiles content)
    {
        (this.core, this.cache, components, sharedPackages, unknown) = (core, cache, core.components, core.sharedPackages, core.unknown);
        files = content.All(AssetKind.Sound).ToLookup(file => file.Package);
    }

    /// <summary>All sounds, for which it reads every recipe.</summary>
    public IEnumerable<SoundClip> All => files.Select(package => ShelfOf(package.Key)!).Distinct().SelectMany(shelf => shelf.Clips);

    /// <summary>A mistake for each place, in the content read so far, that names a sound which does not exist.</summary>
    public IEnumerable<string> Unknown => unknown.Keys;

    public IEnumerable<SoundClip> Of(string package) => files[package].Select(file => Find(file.Guid)!);

    /// <summary>
    /// Finds a sound by its whole key, or by the plain key of a shared sound. The name of a recipe's file is one of its keys.
    /// </summary>
    public SoundClip? Find(string key) => key.Split('/', 2) is [var package, var own]
        ? ShelfOf(package)?[own] ?? unknown.GetValueOrDefault(key)
        : ShelfOf(sharedPackages[0])?[key];

    /// <summary>The whole key of a sound that content names. An unknown one is silent, and has its mistake for a key.</summary>
    public string WholeKey(Value key)
    {
        if (WholeKey(key.Text, key.Package) is { } whole) return whole;
        string? other = files.Select(package => $"{package.Key}/{key.Text}").FirstOrDefault(candidate => Find(candidate) != null);
        string hint = other == null ? "" : $" here; another package's is written \"{other}\"";
        string mistake = key.Mistake($"there is no sound \"{key.Text}\"{hint}").Message;
        unknown.TryAdd(mistake, new(key.Text, SoundShelf.Silence) { Mistake = mistake });
        return mistake;
    }

    /// <summary>A key that a class names in its code: whole where the class's own package has that sound, else as it is.</summary>
    public string KeyFor(Component asker, string key) =>
        PackageOf(asker.GetType()) is { } package && WholeKey(key, package) is { } whole ? whole : key;

    /// <summary>Gives a new component's sound fields the whole keys of its own package, as <see cref="KeyFor"/> does.</summary>
    internal Component WithOwnKeys(Component component)
    {
        if (PackageOf(component.GetType()) == null) return component;
        foreach (var field in SettingsAttribute.Of(component.GetType()).Where(field => field.IsDefined(typeof(SoundKeyAttribute))))
            if (field.GetValue(component) is string key) field.SetValue(component, KeyFor(component, key));
        return component;
    }

    /// <summary>The shared packages have one shelf together.</summary>
    SoundShelf? ShelfOf(string package) => core?.ShelfOf(package) ?? (sharedPackages.Contains(package)
        ? cache.Once<SoundShelf>("", () => new(sharedPackages.SelectMany(one => files[one]), FindLike))
        : files.Contains(package) ? cache.Once<SoundShelf>(package, () => new(files[package], FindLike)) : null);

    string? PackageOf(Type type) => packageOfClass.GetOrAdd(
        type, static (type, names) => names.files.FirstOrDefault(package => names.components.IsOwn(type, package.Key))?.Key, this);

    string? WholeKey(string key, string package) =>
        (key.Contains('/') ? [key] : sharedPackages.Prepend(package).Select(shelf => $"{shelf}/{key}"))
        .FirstOrDefault(whole => Find(whole) != null);

    /// <summary>The recipe that another one is like, never the same one: a package's "bell" may be like the shared "bell".</summary>
    Asset? FindLike(Asset from, string name) => name.Split('/', 2) is [var package, var own]
        ? files[package].FirstOrDefault(file => file.Name == own)
        : sharedPackages.Prepend(from.Package).SelectMany(shelf => files[shelf]).FirstOrDefault(file => file.Name == name && file != from);
}
