/*
 * Pours and drinks from bottles and tumblers, and compares their fill levels before and after the
 * town is closed. Open builds the same small room for all the tests, with a dustbin and whatever
 * things and people a test names. Holding one thing over another for some seconds is what makes
 * liquid flow, so the length of the hold decides the level. Objects found before a restart belong
 * to the closed town and have to be looked up again.
 */
using Wuvi.Kit.Liquids;

namespace Wuvi.Tests.Play.Kit;

public class DrinkingBottleTests
{
    /// <summary>
    /// Both arguments are the inside of a JSON list, and an empty string gives an empty list.
    /// </summary>
    static Playtime Open(string things, string people) => Fixtures.OpenRoom($$"""
        "fixed": [{ "is": "kit/dustbin", "at": [1500, 912] }], "things": [{{things}}], "people": [{{people}}]
        """).Wait(2.5f);

    [Fact]
    public void It_fills_a_tumbler_which_is_drunk_and_comes_out_of_the_bin_full_again()
    {
        using var town = Open("""{ "is": "kit/drinking-bottle", "at": [600, 1100] }, { "is": "kit/tumbler", "at": [300, 1100] }""",
            """{ "is": "people/ana", "at": [1000, 1100] }""");
        var (bottle, tumbler) = (town.Find<IOBottle>("drinking-bottle"), town.Find<IOGlassAdvanced>("tumbler"));
        town.Drag("drinking-bottle").HoldOver("tumbler", 4).LetGo();
        Assert.True(tumbler.IsCarrierFull);
        float left = bottle.GetFilledValue;
        // The bottle must hold more than one tumbler takes: it is neither drained nor untouched
        // after four seconds.
        Assert.InRange(left, 0.1f, 0.9f);

        town.Restart();
        (bottle, tumbler) = (town.Find<IOBottle>("drinking-bottle"), town.Find<IOGlassAdvanced>("tumbler"));
        Assert.Equal((left, 1), (bottle.GetFilledValue, tumbler.GetFilledValue));
        // The tumbler is drunk up and stays empty, while the bottle is thrown away part full and
        // must come back full.
        town.Drag("tumbler").HoldOver("ana/Mouth_Script", 3).LetGo().Drag("drinking-bottle").Onto("dustbin").Wait(9);
        Assert.True(tumbler.IsCarrierEmpty && bottle.IsCarrierFull);
    }

    [Fact]
    public void Whoever_is_called_away_while_the_bottle_pours_finds_as_much_in_both_as_there_was()
    {
        // It looks both fillers up at each call, so the same function serves before and after the
        // restart.
        using var town = Open("""{ "is": "kit/drinking-bottle", "at": [600, 1100] }, { "is": "kit/tumbler", "at": [300, 1100] }""", "");
        (float, float) Levels() => (town.Find<IOFiller>("drinking-bottle").GetFilledValue, town.Find<IOFiller>("tumbler").GetFilledValue);

        // There is no LetGo: the town closes while the finger still holds the tilted bottle.
        town.Drag("drinking-bottle").HoldOver("tumbler", 1.5f);
        var (bottle, tumbler) = Levels();
        // This makes sure that the pouring was caught midway, as a full or empty tumbler would
        // prove nothing.
        Assert.InRange(tumbler, 0.05f, 0.95f);
        town.Restart();
        Assert.Equal((bottle, tumbler, 1), (Levels().Item1, Levels().Item2, town.HowMany("drinking-bottle")));
        // A bottle saved while pouring must not be found still tilted.
        Assert.Equal(0, town.Wait(1).Find<IOFiller>("drinking-bottle").fillerRenderer.Node.Flourish.Turn);
    }

    [Theory]
    [InlineData("people/ana", false)]
    [InlineData("people/bo", true)]
    [InlineData("people/momo", true)]
    public void Only_a_baby_drinks_from_the_babys_bottle(string person, bool drinks)
    {
        using var town = Open("""{ "is": "kit/baby-bottle", "at": [600, 1100] }""", $$"""{ "is": "{{person}}", "at": [1000, 1100] }""");
        town.Drag("baby-bottle").HoldOver(person.Split('/')[1] + "/Mouth_Script", 4).LetGo();
        // Comparing with the flag tests both ways: momo and bo must drink over half of it, and ana
        // must leave at least half.
        Assert.Equal(drinks, town.Find<IOBottle>("baby-bottle").GetFilledValue < 0.5f);
    }
}
