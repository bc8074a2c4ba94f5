using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Wuvi.Engine.Content;

/// <summary>A component that shows or makes something which none of its settings holds, such as a template that it loads by GUID.</summary>
public interface IHasNeeds
{
    /// <summary>Names what it needs. A lifeless template is asked as well, on any thread, and more than once.</summary>
    void AddTo(Needs needs);
}

/// <summary>What this setting holds is not made ready with the scene: it is a wide choice, of which little is ever used.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OnDemandAttribute : Attribute;

/// <summary>
/// All that some trees may come to show and play: the sprites, drawings and sounds in their components' settings and clips,
/// and the needs of every template that these name. A GUID that is only a text is not followed.
/// Of the clips that packages bring for people, those count that a setting names, or whose package has something in the trees.
/// </summary>
public sealed class Needs
{
    static readonly ConcurrentDictionary<Type, (FieldInfo Field, bool IsSoundKey)[]> followed = new();

    readonly HashSet<Node> trees = [];
    readonly List<Component> components = [];
    readonly HashSet<ClipSet> clipSets = [];
    readonly HashSet<string> texts = [];

    /// <param name="guids">Templates and sprites besides.</param>
    public Needs(ContentLibrary content, IEnumerable<Node> roots, params IEnumerable<string> guids)
    {
        Content = content;
        foreach (var root in roots) AddTree(root);
        foreach (string guid in guids) AddByGuid(guid);
        // What one adds may be what another has been looking for.
        for (int known = 0; known < components.Count;)
        {
            known = components.Count;
            foreach (var needy in All<IHasNeeds>()) Try(() => needy.AddTo(this));
        }
        AddClips();
    }

    public ContentLibrary Content { get; }

    public HashSet<Sprite> Sprites { get; } = [];

    public HashSet<SoundClip> Sounds { get; } = [];

    /// <summary>All components of a class in the trees, and in all that they make.</summary>
    public List<T> All<T>() => [.. components.OfType<T>()];

    /// <summary>A template, or "drawing#layer".</summary>
    public void AddByGuid(string guid) => Try(() => Add(guid.Contains('#') ? Content.FindSprite(guid) : Content.FindTemplate(guid)));

    /// <summary>Anything that a setting can hold.</summary>
    public void Add(object? value)
    {
        switch (value)
        {
            case Sprite sprite: Sprites.Add(sprite); break;
            case SoundClip sound: Sounds.Add(sound); break;
            case SvgDrawing drawing: Add(drawing.Layers.Select(layer => layer.Sprite)); break;
            case ClipSet clips: clipSets.Add(clips); break;
            case string text: texts.Add(text); break;
            case Skeleton skeleton: Add(skeleton.Clips); break;
            case Template template: AddTree(template.Root); break;
            case Component component: Add(component.Node); break;
            case Node { Stage: null, IsDestroyed: false } lifeless: AddTree(lifeless.SelfAndAncestors().Last()); break;
            case IRewirable links: links.Rewired(Added); break;
            case IEnumerable items:
                foreach (object? item in items) Add(item);
                break;
            case not null when value.GetType().IsDefined(typeof(SettingsAttribute)): AddSettings(value); break;
        }
    }

    /// <summary>A mistake is met again, and told, when the file is used.</summary>
    static void Try(Action add)
    {
        try
        {
            add();
        }
        catch (ContentException) { }
    }

    static (FieldInfo, bool)[] FollowedIn(Type type) =>
    [
        .. SettingsAttribute.Of(type).Select(field => (Field: field, IsSoundKey: field.IsDefined(typeof(SoundKeyAttribute))))
            .Where(setting => !IsPlain(setting.Field.FieldType))
            .Where(setting => !setting.Field.IsDefined(typeof(OnDemandAttribute))),
    ];

    static bool IsPlain(Type type) => type is { IsValueType: true, IsGenericType: false };

    object? Added(object? value)
    {
        Add(value);
        return value;
    }

    void AddClips()
    {
        var packages = components.Select(component => component.Origin?.Entry.Package).ToHashSet();
        foreach (var clip in clipSets.SelectMany(set => set.Clips.Values))
        {
            if (clip.Name.Split('/') is [var package, _] && !packages.Contains(package) && !texts.Contains(clip.Name)) continue;
            Add(clip.Sprites);
            Add(clip.Events.Where(one => one.Operation == ClipReader.PlaySound).Select(one => Content.FindSound(one.Argument)));
        }
    }

    void AddTree(Node root)
    {
        if (!trees.Add(root)) return;
        foreach (var component in root.GetAllBelow<Component>(includeInactive: true))
        {
            components.Add(component);
            if (component is IShowsSprites shower) Add(shower.Sprites);
            AddSettings(component);
        }
    }

    void AddSettings(object owner)
    {
        foreach (var (field, isSoundKey) in followed.GetOrAdd(owner.GetType(), FollowedIn))
        {
            object? value = field.GetValue(owner);
            Add(isSoundKey ? (value as IEnumerable<string?> ?? [value as string]).Select(key => Content.FindSound(key ?? "")) : value);
        }
    }
}
