/*
 * Dictionary access that does not throw for a duplicate or missing key.
 */
namespace Wuvi.Core.Extensions;

public static class DictionaryExtension
{
    /// <summary>
    /// An existing key's value is replaced.
    /// </summary>
    public static void AddSafe<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue value) => dictionary[key] = value;

    public static TValue GetSafe<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue otherwise) =>
        dictionary.TryGetValue(key, out var value) ? value : otherwise;
}
