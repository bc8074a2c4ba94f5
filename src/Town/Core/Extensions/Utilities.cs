using SkiaSharp;

namespace Wuvi.Core.Extensions;

/// <summary>Small helpers for lists, nodes and pictures. Files from elsewhere come through the other Utilities, in Services.</summary>
public static class Utilities
{
    /// <summary>The list must not be empty.</summary>
    public static T GetRandomElement<T>(this IReadOnlyList<T> list) => list[Stage.Current.Random.Next(list.Count)];

    /// <summary>For arrows that lead through a list: after its last place comes the first, and before the first the last.</summary>
    public static int InRound<T>(this IReadOnlyList<T> list, int place) => place.InRound(list.Count);

    /// <summary>For a number that counts from 0 up to before <paramref name="count"/>, and then begins anew.</summary>
    public static int InRound(this int number, int count) => count == 0 ? 0 : (number % count + count) % count;

    /// <summary>In place; the same seed gives the same order.</summary>
    public static T[] ShuffleArray<T>(T[] array, int seed)
    {
        new Random(seed).Shuffle(array);
        return array;
    }

    /// <summary>The components of the direct children that are active and enabled.</summary>
    public static IEnumerable<T> GetImmediateIEntities<T>(this Node node) where T : Component =>
        node.Children.Select(child => child.Get<T>()).OfType<T>().Where(component => component.IsLive);

    public static SKBitmap ScaleTexture(SKBitmap source, int width, int height) =>
        source.Resize(source.Info.WithSize(width, height), new SKSamplingOptions(SKFilterMode.Linear));

    /// <summary>The next picture of a row of dots that grows to three and begins again.</summary>
    public static string GetIncreasingDots(string? dots) => dots switch { "." or ".." => dots + ".", "..." => "", _ => "." };
}
