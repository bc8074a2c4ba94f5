namespace Wuvi.Tests.Content;

/// <summary>The tables of texts in all packages.</summary>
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
}
