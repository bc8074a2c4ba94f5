/*
 * Checks small helpers for nodes, arrays, pictures, colours and texts on input that each test
 * builds for itself, without opening a town.
 */
using SkiaSharp;

namespace Wuvi.Tests.Play.Core;

public class UtilitiesTests
{
    [Fact]
    public void A_search_by_name_finds_the_least_deep_node_wherever_it_stands()
    {
        var top = new Node("top");
        // This x lies three levels below top and is added first, near only two. A search that
        // followed the first branch down would return the wrong one.
        _ = new Node("x", new Node("b", new Node("a", top)));
        var near = new Node("x", new Node("c", top));
        Assert.Equal((near, top, null), (top.FindRecursively("x"), top.FindRecursively("top"), top.FindRecursively("y")));
    }

    [Fact]
    public void A_shuffle_loses_nothing_and_is_the_same_for_the_same_seed()
    {
        static int[] Shuffled(int seed) => Utilities.ShuffleArray([.. Enumerable.Range(0, 20)], seed);
        Assert.Equal(Shuffled(1), Shuffled(1));
        Assert.NotEqual(Shuffled(1), Shuffled(2));
        Assert.Equal(Enumerable.Range(0, 20), Shuffled(1).Order());
    }

    [Fact]
    public void A_picture_that_is_made_larger_blends_between_its_pixels()
    {
        using var small = new SKBitmap(2, 1);
        small.Pixels = [SKColors.Black, SKColors.White];
        using var large = Utilities.ScaleTexture(small, 8, 2);
        // Column 4 is the first right of the middle. Linear blending gives about 0.625 * 255 = 159
        // there, while copying the nearest pixel would give 255.
        Assert.InRange(large.GetPixel(4, 1).Red, 100, 200);
    }

    /// <summary>
    /// Three or four digits are doubled one by one, so f80c becomes FF8800CC, and a missing alpha
    /// becomes FF. A wrong length or a character that is no hex digit gives null.
    /// </summary>
    [Theory]
    [InlineData("#F80", "FF8800FF")]
    [InlineData("f80c", "FF8800CC")]
    [InlineData("#12AB34", "12AB34FF")]
    [InlineData("12AB3456", "12AB3456")]
    [InlineData("12345", null)]
    [InlineData(" 12", null)]
    [InlineData("red", null)]
    public void A_colour_is_read_from_three_four_six_or_eight_digits(string text, string? colour) =>
        Assert.Equal(colour, Tint.Parse(text)?.ToHex());

    [Theory]
    [InlineData("", ".")]
    [InlineData("..", "...")]
    [InlineData("...", "")]
    [InlineData(null, ".")]
    public void Dots_grow_to_three_and_begin_again(string? now, string next) => Assert.Equal(next, Utilities.GetIncreasingDots(now));
}
