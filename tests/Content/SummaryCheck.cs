/*
 * Checks the reference text that is generated from the shared content and the assembly of
 * ExampleServer. One Reference serves all the tests, which ask it for gaps, for a class, for a
 * folder and for a free word.
 */
using Wuvi.Desktop;

namespace Wuvi.Tests.Content;

/// <summary>Authors read the summaries with ./play --reference.</summary>
[Trait("Package", "any")]
public class SummaryCheck
{
    static readonly Reference Reference = new(Playtime.SharedContent, typeof(ExampleServer).Assembly);

    [Fact]
    public void Every_component_and_every_field_that_content_can_set_has_a_summary()
    {
        List<string> gaps = [.. Reference.Gaps];
        Assert.True(gaps.Count == 0, "these need a /// <summary>:\n" + string.Join('\n', gaps));
    }

    [Fact]
    public void The_reference_of_one_class_has_what_it_inherits_and_that_of_a_folder_only_its_classes()
    {
        string tap = Reference.Of("IOSimpleTap")!;
        Assert.StartsWith("IOSimpleTap : IOSimple ", tap);
        Assert.Matches(@"simulateTapOnStart: flag = true +Whether the first state is shown at once\.", tap);
        Assert.Matches(@"tapSounds: \[AudioObject\][\s\S]*Key: text \[SoundKey\]", tap);
        // This field is inherited, so it belongs in the reference of the class but not in that of
        // a folder, as checked below.
        Assert.Contains("isStatic: flag", tap);
        Assert.DoesNotContain("IOToilet", tap);

        Assert.Contains("IOToilet", Reference.Of("Kit.Bath"));
        Assert.DoesNotContain("isStatic: flag", Reference.Of("Kit.Bath"));
        // A word that matches nothing gives null, not an empty text.
        Assert.Null(Reference.Of("IOTeapotWarmer"));
    }

    [Fact]
    public void Any_other_word_finds_the_components_that_have_to_do_with_it_and_things_that_have_them()
    {
        string bounces = Reference.Of("trampoline")!;
        // The dot stops at a line end, so the three parts must stand on three successive lines.
        Assert.Matches(@"IETrampoline .*\n  People and toys bounce.*\n  As in .*toys/trampoline", bounces);
        Assert.DoesNotContain("IOToilet", bounces);
    }
}
