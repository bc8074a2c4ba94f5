using Wuvi.Services;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Content;

/// <summary>The tables of texts in all packages, and the places in which the town shows them.</summary>
[Trait("Package", "any")]
public class TextCheck
{
    static ContentLibrary Content => Playtime.SharedContent;

    [Fact]
    public void Every_sign_of_every_text_is_among_the_towns_own_letters()
    {
        foreach (var table in Content.Files.All(AssetKind.Texts))
            foreach (var (index, line) in table.ReadText().ReplaceLineEndings("\n").Split('\n').Index())
                Assert.True(line.All(Content.Alphabet.Has),
                    $"{table.Path}:{index + 1}: shell/town.letters.json lacks \"{string.Concat(line.Where(sign => !Content.Alphabet.Has(sign)))}\"");
    }

    [Theory]
    [InlineData("English")]
    [InlineData("German")]
    [InlineData("Spanish")]
    [InlineData("French")]
    [InlineData("Portuguese")]
    public void The_words_on_every_panel_fit_it(string language)
    {
        using var town = Town.Open(SceneNames.HomeScreen, surroundings: new() { Language = language });
        AssertWordsFit(town.Click("open"));
        foreach (var screen in ScreenManager.instance.screens)
        {
            ScreenManager.SetScreen(ScreenManager.LoadScreen(screen.name));
            AssertWordsFit(town);
        }
        ScreenManager.SetScreen(null);

        var (ui, texts) = (PluginManager.Instance.UI, LocalizationManager.Instance);
        ui.showDialog(texts.GetText("for_grown_ups", ""), $"{DiskWatch.CannotWrite}<br>{texts.GetText("exit_message", "")}",
            [texts.GetText("yes", ""), texts.GetText("cancel", "")], null);
        AssertWordsFit(town);
        ui.ShowParentalDialog(_ => { }, texts.GetText("erase_once_more", ""));
        AssertWordsFit(town);
        AssertWordsFit(town.Click("1").Click("9").Click("8").Click("5").Wait(1));
    }

    /// <summary>Each lies within the smallest panel behind it, and over no other words there.</summary>
    static void AssertWordsFit(Playtime town)
    {
        town.Wait(0.5f);
        var panels = Shown<PanelRenderer>()
            .Select(panel => Bounds.Around(Vector2.Zero, panel.size).Transformed(panel.Node.World)).OrderBy(panel => panel.Size.X).ToList();
        List<(string Text, Bounds Place, Bounds Panel)> written = [];
        foreach (var label in Shown<Label>().Where(label => label is { text: not "", mask: null }))
        {
            Assert.True(label.height == 0 || (label.Size.Y <= label.height && label.Size.X <= label.width), $"too long: \"{label.text}\"");
            var centre = new Vector2(label.flushLeft ? label.Size.X / 2 : 0, 0);
            // Between its lines, and so above and below, a label leaves a quarter of each line empty.
            float leading = label.size / Units.PerWorldUnit * 0.3f;
            var place = Bounds.Around(centre, label.Size - new Vector2(0, leading)).Transformed(label.Node.World);
            if (panels.Find(panel => panel.Contains(place.Centre)) is not { Size.X: > 0 } panel) continue;
            Assert.True(panel.Contains(place.Min) && panel.Contains(place.Max), $"\"{label.text}\" sticks out of its panel");
            if (written.Find(other => other.Panel == panel && other.Place.Overlaps(place)) is { Text: { } other })
                Assert.Fail($"\"{label.text}\" lies over \"{other}\"");
            written.Add((label.text, place, panel));
        }

        IEnumerable<T> Shown<T>() where T : class => town.Stage.Root.GetAllBelow<T>().Concat(town.Stage.Overlay.GetAllBelow<T>());
    }
}
