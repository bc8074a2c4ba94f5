/*
 * Checks that random play notices a machine that breaks the rules and accepts one that keeps them.
 * Each case writes a template whose "does" tells the TrialMachine what to do, places it in a small
 * room and runs EveryScene.PlayAtRandom. The machine acts only when tapped, so a case depends on
 * the play reaching it.
 */
using Xunit.Sdk;

namespace Wuvi.Tests.Content;

/// <summary>A tap does what content says, the right way or a careless one.</summary>
public sealed class TrialMachine : IOTapTarget
{
    /// <summary>What a tap does.</summary>
    public string does = "";

    public override bool OnTap(Vector2 point, int pointerId)
    {
        var (apple, shown) = (Stage.Content.FindTemplate("food/apple")!.Get<IObject>()!, Node.GetBelow<SpriteRenderer>()!);
        // Found by name at each tap. Once the train is gone this is null, and further taps with
        // "use up" or "lose" do nothing.
        var spare = iSystem.Things.Find(thing => thing.Name == "train");
        switch (does)
        {
            // "make" and "double" differ only in Make or Spawn, "use up" and "lose" only in how
            // the train is destroyed. The cases below expect the first of each pair to pass and
            // the second to be told.
            case "make": iSystem.Make(apple, Position).OnReleased(); break;
            case "double": iSystem.Spawn(apple, Position).OnReleased(); break;
            case "use up": spare?.DestroySceneObject(); break;
            case "lose": spare?.Node.Destroy(); break;
            case "tint": shown.tint = new(1, 0, 0); break;
            case "fill": shown.fill = 0.5f; break;
            case "swap": shown.sprite = apple.Node.GetBelow<SpriteRenderer>()!.sprite; break;
        }
        return true;
    }
}

/// <summary>The blanket tests themselves: they let a sound machine be, and catch a careless one.</summary>
public class CarelessMachineTests
{
    [Theory]
    [InlineData("make", null)]
    [InlineData("use up", null)]
    [InlineData("double", "doubled: food/apple")]
    [InlineData("lose", "lost: toys/train")]
    [InlineData("tint", "colour was FF0000FF")]
    [InlineData("fill", "fill was 0.5")]
    [InlineData("swap", "sprite was food/apple")]
    public void Random_play_passes_a_sound_machine_and_tells_what_a_careless_one_does(string does, string? told)
    {
        using var town = Fixtures.OpenRoom(
            """
            "fixed": [{ "is": "test/machine", "at": [1000, 400] }],
            "things": [{ "is": "toys/teddy", "at": [400, 1050] }, { "is": "toys/train", "at": [700, 1050] },
                       { "is": "food/egg", "at": [1300, 1050] }]
            """,
            ("test/machine.json", $$"""{ "drawing": "apartment/clock", "TrialMachine": { "does": "{{does}}" } }"""));
        // Without an expected text, the play must end without an exception; with one, the
        // failure's message must contain it.
        if (told == null) EveryScene.PlayAtRandom(town);
        else Assert.Contains(told, Assert.ThrowsAny<XunitException>(() => EveryScene.PlayAtRandom(town)).Message);
    }
}
