/*
 * Follows the town's words from table to screen. The first test checks that the tables are
 * complete and can be drawn, the second that keys used in code and content exist in them, and the
 * third opens the screens and dialogs in each language and measures the labels. Heading fixes the
 * columns, and Languages is taken from it, so a new language there reaches the first and the last
 * test.
 */
using System.Text.RegularExpressions;
using Wuvi.Services;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Content;

/// <summary>The tables of texts in all packages, and the places in which the town shows them.</summary>
[Trait("Package", "any")]
public class TextCheck
{
    const string Heading = "Key~English~German~Spanish~French~Portuguese";

    /// <summary>
    /// The first column holds the key and is dropped, which leaves the five languages.
    /// </summary>
    public static TheoryData<string> Languages => [.. Heading.Split('~')[1..]];

    static ContentLibrary Content => Playtime.SharedContent;

    [Fact]
    public void Every_text_is_there_in_all_five_languages_and_in_letters_that_the_town_has()
    {
        foreach (var table in Content.Files.All(AssetKind.Texts))
        {
            string[] lines = table.ReadText().ReplaceLineEndings("\n").Split('\n');
            Assert.True(lines[0] == Heading, $"{table.Path}:1: begin with \"{Heading}\"");
            foreach (var (index, line) in lines.Index().Skip(2).Where(line => line.Item != ""))
            {
                string place = $"{table.Path}:{index + 1}";
                string[] cells = line.Split('~');
                // A row needs six cells, none of them empty.
                bool isWhole = cells.Length == Heading.Split('~').Length && !cells.Contains("");
                Assert.True(isWhole, $"{place}: write \"{cells[0]}\" in all languages");
                string unknown = string.Concat(line.Where(sign => !Content.Alphabet.Has(sign)));
                Assert.True(unknown == "", $"{place}: shell/town.letters.json lacks \"{unknown}\"");
            }
        }
    }

    [Fact]
    public void Every_word_of_code_and_content_comes_out_of_a_table()
    {
        var stage = Fixtures.BareStage();
        var known = new LocalizationData(Content, Surroundings.English).data["Text"].Keys.ToHashSet();
        // Only keys written as literals in the call are found; a key that is put together at run
        // time escapes this search.
        foreach (string file in Directory.GetFiles(Path.Combine(Content.Files.Folder, "../src/Town"), "*.cs", SearchOption.AllDirectories))
            foreach (Match call in Regex.Matches(File.ReadAllText(file), @"\bGetText\(\s*""([^""]+)"""))
                Expect(call.Groups[1].Value, Path.GetFileName(file));
        var files = Content.Files.All(AssetKind.Template).Concat(Content.Files.All(AssetKind.Scene));
        foreach (var node in files.SelectMany(file => Objects(file.ReadJson())))
        {
            // One field may hold several keys, parted by " ~ ", and each must be known.
            foreach (string key in node["textLocalizationKey"]?.Text.Split(" ~ ") ?? []) Expect(key, $"{node.File}:{node.Line}");
            // A label with a LocalizedText beside it is judged by its key alone. Without one, two
            // letters in a row count as words: "OK" is refused, while "7" or "A" may stand.
            if (node["LocalizedText"]?["textId"] is { } id) Expect(id.Text, $"{id.File}:{id.Line}");
            else if (node["Label"]?["text"] is { } text && Regex.IsMatch(text.Text, @"\p{L}{2}"))
                throw text.Mistake("words need a \"LocalizedText\" beside their label");
        }

        void Expect(string key, string place) => Assert.True(known.Contains(key), $"{place}: no table has the text \"{key}\"");
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void The_words_on_every_panel_fit_it(string language)
    {
        using var town = Town.Open(SceneNames.HomeScreen, surroundings: new() { Language = language });
        AssertWordsFit(town.Click("open"));
        foreach (var screen in ScreenManager.instance.screens)
        {
            ScreenManager.SetScreen(ScreenManager.LoadScreen(screen.name));
            AssertWordsFit(town);
        }
        var (ui, texts) = (PluginManager.Instance.UI, LocalizationManager.Instance);
        ui.ShowRateUsWithFeedback(_ => { });
        AssertWordsFit(town);
        // The screen is taken away before the next dialogs are measured.
        ScreenManager.SetScreen(null);

        ui.ShowRateUsDialog(_ => { });
        AssertWordsFit(town);
        ui.showDialog(texts.GetText("for_grown_ups", ""), $"{DiskWatch.CannotWrite}<br>{texts.GetText("exit_message", "")}",
            [texts.GetText("yes", ""), texts.GetText("cancel", "")], null);
        AssertWordsFit(town);
        foreach (string onceMore in (string[])["erase_once_more", "consent_once_more"])
        {
            ui.ShowParentalDialog(_ => { }, texts.GetText(onceMore, ""));
            AssertWordsFit(town);
            // The dialog is measured before the four clicks and again after them, once what they
            // bring up has had time to appear.
            AssertWordsFit(town.Click("1").Click("9").Click("8").Click("5").Wait(1));
        }
    }

    /// <summary>
    /// Yields an object before those nested in it and looks through lists; plain values give
    /// nothing.
    /// </summary>
    static IEnumerable<Value> Objects(Value value) => value.IsList ? value.Items.SelectMany(Objects)
        : value.IsObject ? value.Entries.Values.SelectMany(Objects).Prepend(value)
        : [];

    /// <summary>Each lies within the smallest panel behind it, and over no other words or closing cross there.</summary>
    static void AssertWordsFit(Playtime town)
    {
        town.Wait(0.5f);
        // Sorted by width, so that Find below gives the narrowest panel around a label when panels
        // lie within one another.
        var panels = Shown<PanelRenderer>()
            .Select(panel => Bounds.Around(Vector2.Zero, panel.size).Transformed(panel.Node.World)).OrderBy(panel => panel.Size.X).ToList();
        List<(string Text, Bounds Place, Bounds Panel)> written = [];
        foreach (var label in Shown<Label>().Where(label => label is { text: not "", mask: null }))
        {
            // A height of 0 sets no limit, so such a label is held only against its panel.
            Assert.True(label.height == 0 || (label.Size.Y <= label.height && label.Size.X <= label.width), $"too long: \"{label.text}\"");
            // A label that is flush left extends to the right of its node, so its middle is half
            // its width away; others are centred on the node.
            var centre = new Vector2(label.flushLeft ? label.Size.X / 2 : 0, 0);
            // Between its lines, and so above and below, a label leaves a quarter of each line empty.
            float leading = label.size / Units.PerWorldUnit * 0.3f;
            var place = Bounds.Around(centre, label.Size - new Vector2(0, leading)).Transformed(label.Node.World);
            // A label whose centre is on no panel is passed over.
            if (panels.Find(panel => panel.Contains(place.Centre)) is not { Size.X: > 0 } panel) continue;
            Assert.True(panel.Contains(place.Min) && panel.Contains(place.Max), $"\"{label.text}\" sticks out of its panel");
            // Comparing with the labels already accepted is enough to cover each pair once. When
            // none overlaps, Find gives a tuple with a null Text, which the pattern rejects.
            if (written.Find(other => other.Panel == panel && other.Place.Overlaps(place)) is { Text: { } other })
                Assert.Fail($"\"{label.text}\" lies over \"{other}\"");
            var crosses = Shown<Button>().Where(button => button.Node.Name == "close");
            // The cross counts as a circle. Clamping its centre to the label gives the nearest
            // point of the words, which must be farther away than the radius: a cross 40 wide
            // needs more than 20.
            foreach (var cross in crosses.Select(button => button.Get<Collider>()!.Bounds))
                Assert.True(Vector2.Distance(cross.Centre, Vector2.Clamp(cross.Centre, place.Min, place.Max)) > cross.Size.X / 2,
                    $"\"{label.text}\" touches the cross");
            written.Add((label.text, place, panel));
        }

        // Dialogs may lie in the overlay and not below the root, so both are searched.
        IEnumerable<T> Shown<T>() where T : class => town.Stage.Root.GetAllBelow<T>().Concat(town.Stage.Overlay.GetAllBelow<T>());
    }
}
