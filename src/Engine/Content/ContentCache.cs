using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Wuvi.Engine.Content;

/// <summary>
/// What has been read from files. It lets go of what is no longer asked for, but whatever anybody still holds is found again:
/// there are never two of one template, sprite or clip.
/// </summary>
sealed class ContentCache
{
    readonly ConcurrentDictionary<(Type, string), Lazy<object>> held = new();
    readonly ConcurrentDictionary<(Type, string), WeakReference> letGo = new();
    readonly ConcurrentDictionary<(Type, string), bool> askedFor = new();

    /// <summary>Whoever holds a node or component of a template thereby holds the template.</summary>
    readonly ConditionalWeakTable<Node, Template> templatesOfRoots = [];

    public T Once<T>(string guid, Func<T> read) where T : class
    {
        var key = (typeof(T), guid);
        askedFor[key] = true;
        return (T)held.GetOrAdd(key, _ => new(() => letGo.GetValueOrDefault(key)?.Target ?? read())).Value;
    }

    /// <summary>Lets go of all that nobody has asked for since the last time.</summary>
    public void Forget()
    {
        foreach (var gone in letGo.Where(entry => !entry.Value.IsAlive)) letGo.TryRemove(gone);
        foreach (var (key, entry) in held)
        {
            if (askedFor.TryRemove(key, out _) || !entry.IsValueCreated) continue;
            if (entry.Value is Template template) templatesOfRoots.TryAdd(template.Root, template);
            letGo[key] = new(entry.Value);
            held.TryRemove(key, out _);
        }
    }
}
