/*
 * Checks how texts and pictures are picked from a table for a language, what a faulty table costs,
 * and how the language is read from the environment. Speak builds a LocalizationManager from a
 * small table given as a string.
 */
using Wuvi.Engine.Host;
using Wuvi.Services;

namespace Wuvi.Tests.Play.Services;

public class LocalizationTests
{
    /// <summary>
    /// Each language has two columns, text and sprite, and its name stands over the first. "german"
    /// is found whatever its case, and quotes and blanks around a text are dropped. An empty cell
    /// falls back to English, so French shows the ball, whereas "####" leads to the caller's own
    /// text.
    /// </summary>
    const string Signs = "key~English~~german~~French\r\n2~Text~Sprite\r\n"
        + "hello~ \"Hello\" ~toys/ball~Hallo~toys/duck~Bonjour\r\nbye~Bye~~~~Salut\r\nhush~Hush~~####~~\r\n~nobody~~niemand\r\nshort~Short";

    static LocalizationManager Speak(string language, string table = Signs) =>
        new(Fixtures.Content(("test/signs.texts.csv", table)), language);

    [Theory]
    [InlineData("English", "Hello", "Bye", "Hush", "toys/ball")]
    [InlineData("German", "Hallo", "Bye", "mine", "toys/duck")]
    [InlineData("French", "Bonjour", "Salut", "Hush", "toys/ball")]
    [InlineData("Polish", "Hello", "Bye", "Hush", "toys/ball")]
    public void A_text_comes_in_the_machines_language_else_in_English(
        string language, string hello, string bye, string hush, string picture)
    {
        var stage = Fixtures.BareStage();
        var texts = Speak(language);
        Assert.Equal([hello, bye, hush, "Short", "mine"],
            ((string[])["hello", "bye", "hush", "short", "unknown"]).Select(key => texts.GetText(key, "mine")));
        Assert.Same(stage.Content.FindSprite(picture), texts.GetSprite("hello", null));
    }

    [Fact]
    public void A_mistake_in_a_table_is_told_and_costs_one_text()
    {
        List<string> told = [];
        new Stage(Playtime.SharedContent, seed: 1).Journal.Written += (_, line) => told.Add(line);
        var texts = Speak("German", "Key~English~German\n1~Text\nhello~Hello~Hallo\nhello~Hi~Hi\nbye~Bye~Tschüs");
        // The first "hello" wins over the second. "yes" is not in the table and still gives "Ja".
        Assert.Equal(("Hallo", "Tschüs", "Ja"), (texts.GetText("hello", ""), texts.GetText("bye", ""), texts.GetText("yes", "")));
        // Here the row that describes the columns is missing, which must not cost the texts from
        // elsewhere.
        Assert.Equal("Ja", Speak("German", "Key~English~German\nhello~Hello~Hallo").GetText("yes", ""));
        Assert.Equal(["test/signs.texts.csv:4: the key \"hello\" is taken already",
            "test/signs.texts.csv:2: write how many columns each language has, and what they hold: 1~Text"], told);
    }

    /// <summary>
    /// LC_ALL goes before LC_MESSAGES, and that before LANG. LANGUAGE is a list whose first
    /// language the town speaks is taken: "pl" is passed over and "es_MX" gives Spanish. With the C
    /// locale the list is ignored.
    /// </summary>
    [Theory]
    [InlineData("German", "LANG=de_DE.UTF-8")]
    [InlineData("French", "LANG=de_DE.UTF-8 LC_MESSAGES=fr_CA.UTF-8")]
    [InlineData("Portuguese", "LANG=de_DE.UTF-8 LC_MESSAGES=fr LC_ALL=pt_BR@euro")]
    [InlineData("Spanish", "LANG=pl_PL.UTF-8 LANGUAGE=pl:es_MX:de")]
    [InlineData("English", "LANG=pl_PL.UTF-8")]
    [InlineData("English", "LC_ALL=C.UTF-8 LANG=de_DE.UTF-8 LANGUAGE=de")]
    [InlineData("English", "")]
    public void The_town_speaks_what_the_machine_does(string language, string environment)
    {
        // An empty string gives an empty dictionary, so each variable is looked up as null and
        // English remains.
        var variables = environment.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(pair => pair.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
        Assert.Equal(language, Surroundings.LanguageOf(SystemLanguage.OnLinux(name => variables.GetValueOrDefault(name))));
    }
}
