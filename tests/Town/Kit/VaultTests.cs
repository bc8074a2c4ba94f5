/*
 * Opens vaults and safes the way a child does: by sums, by a code on a keypad, by numbers in order
 * and by a dial. A tap on a vault brings up its panel, and the panel, once answered, opens the
 * vault that asked. Whether it is open is judged by the food inside, which is either shut away or
 * within reach. Verdicts and doors take time, so the tests wait for a state or let some seconds
 * pass before they tap again.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Wuvi.Kit.Codes;
using Wuvi.Kit.Vaults;

namespace Wuvi.Tests.Play.Kit;

public class VaultTests
{
    /// <summary>
    /// A name with a slash in front points to another thing in the room by its id. The small vault
    /// names its pad and its sums, and both name the vault, as do their close buttons. The shared
    /// sums and the numbers name no vault. Every food serves as the sign that its own vault is
    /// open.
    /// </summary>
    static Playtime OpenRoom() => Fixtures.OpenRoom("""
        "fixed": [
          { "id": "vault", "is": "bank/small-vault", "at": [400, 905], "BankVault_Minigame": { "keyboard": "/pad", "mathsGame": "/sums" } },
          { "id": "pad", "is": "vaults/keypad", "at": [0, 0], "IOKeyboard": { "minigame": "/vault" },
            "nodes": { "close": { "Vaults.closeMathGame": { "gameToClose": "/vault" } } } },
          { "id": "sums", "is": "vaults/sums", "at": [0, 0], "MathsGame": { "minigame": "/vault" },
            "nodes": { "close": { "Vaults.closeMathGame": { "gameToClose": "/vault" } } } },
          { "id": "poster", "is": "codes/code-poster", "at": [3700, 700] },
          { "id": "big", "is": "bank/big-vault", "at": [3200, 905], "IOBigVault": { "rollingGame": "/dial" } },
          { "id": "dial", "is": "vaults/dial", "at": [0, 0] },
          { "id": "abacus", "is": "bank/abacus-safe", "at": [900, 905] },
          { "id": "porthole", "is": "bank/porthole-safe", "at": [1250, 905] },
          { "is": "vaults/shared-sums", "at": [0, 0] },
          { "id": "pig", "is": "bank/piggy-safe", "at": [1600, 905] },
          { "id": "stairs", "is": "bank/stairs-safe", "at": [1950, 905] },
          { "is": "vaults/numbers", "at": [0, 0] }],
        "things": [{ "is": "food/apple", "in": "vault/shelf" }, { "is": "food/pear", "in": "abacus/floor" },
                   { "is": "food/orange", "in": "pig/floor" }, { "is": "food/tomato", "in": "big/shelf" }]
        """).Wait(2.5f);

    /// <summary>Works the sum out as a child would, and taps the answer, or the first that is wrong.</summary>
    internal static Playtime Answer(Playtime town, string panel, bool rightly = true)
    {
        // The panel must already show its sum, so callers tap the vault first. The text is read
        // anew at every call, so a new sum after a wrong answer is worked out too.
        var game = town.Find<MathsGame>(panel);
        var sum = Regex.Match(game.questionText.text, @"^  (\d+) ([-+X]) (\d+) = $");
        Assert.True(sum.Success, game.questionText.text);
        var (a, b) = (Number(sum.Groups[1].Value), Number(sum.Groups[3].Value));
        int right = sum.Groups[2].Value switch { "+" => a + b, "-" => a - b, _ => a * b };
        // Exactly one option may be right. Two would let a test pass by either.
        Assert.Single(game.options, option => option.text == $"{right}");
        // Counts different answers that are not negative. Of five options such as 4, 6, 6, 9 and 1
        // only four would count, and the check would fail.
        Assert.Equal(5, game.options.Select(option => Number(option.text)).Where(answer => answer >= 0).Distinct().Count());
        // Takes the first option whose being right equals what was asked for. With 7 - 3 and
        // rightly false, "4" is passed over and the first other number is tapped.
        return town.Tap($"{panel}/{game.options.Find(option => option.text == $"{right}" == rightly)!.Name}");

        static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void A_right_answer_opens_the_vault_a_wrong_one_brings_another_sum_and_a_tap_shuts_it()
    {
        using var town = OpenRoom();
        town.Expect("apple").IsShutAway();
        Answer(town.Tap("vault"), "sums", rightly: false).Expect("sums").Shows("wrong");
        // The next sum can be answered only after the verdict on the last has gone.
        town.WaitUntil(() => town.Expect("sums").Hides("wrong"));
        Answer(town, "sums").Expect("sums").Shows("right");
        town.WaitUntil(() => town.Heard("vault-open")).Expect("sums").Hides("body");
        town.WaitUntil(() => town.Expect("apple").IsWithinReach());
        // On an open vault the same tap shuts it, and the tap after that has to ask for a sum
        // again.
        town.Tap("vault").WaitUntil(() => town.Expect("apple").IsShutAway());
        town.Tap("vault").Expect("sums").Shows("body");
    }

    [Theory]
    [InlineData("bank/vault", 4860, "year-door", "year-pad")]
    [InlineData("bank/vault", 5900, "year-door", "year-pad")]
    [InlineData("office/office", 3560, "code-locker", "locker-pad")]
    [InlineData("office/office", 4620, "code-locker", "locker-pad")]
    public void The_sign_with_the_year_is_seen_beside_the_panel_that_asks_for_it(string room, int look, string locker, string pad)
    {
        using var town = Town.Open(room);
        // Each room is looked at from two places, since the sign has to be in view from both.
        town.Look(look).Tap(locker).Wait(1);
        var (sign, panel) = (town.Find<IOCode>("year-sign").MainCollider.Bounds, town.Node(pad).Get<Collider>()!.Bounds);
        float halfView = town.Scene.cameraSize.X / 2, middle = town.Scene.CameraPosition.X;
        Assert.False(panel.Overlaps(sign), "the panel covers it");
        // The upper end is less by the sign's width, so that all of it is in view. With a view
        // from -5 to 5 and a sign 2 wide, its left edge may lie between -5 and 3.
        Assert.InRange(sign.Left, middle - halfView, middle + halfView - sign.Size.X);
    }

    [Fact]
    public void With_the_code_on_show_it_asks_for_that_and_takes_no_other()
    {
        // The poster is tapped before the vault, and that makes the vault ask by keypad instead of
        // by sums.
        using var town = OpenRoom().Tap("poster").Tap("vault");
        string code = $"{town.Find<IOSecretCode>("poster").code}";
        Type("1").Tap("pad/check").Expect("pad/displaytext").Reads(IOKeyboard.Denied);
        // While the refusal is shown, neither key may change the text.
        town.Tap("pad/back").Tap("pad/key3").Expect("pad/displaytext").Reads(IOKeyboard.Denied);
        town.Wait(2.2f).Expect("pad/displaytext").Reads("");
        // One digit too many and one step back: 123 would become 1237 and then 123 again.
        Type(code + "7").Tap("pad/back").Expect("pad/displaytext").Reads(code);
        town.Tap("pad/check").WaitUntil(() => town.Expect("apple").IsWithinReach());

        Playtime Type(string digits)
        {
            foreach (char digit in digits) town.Tap($"pad/key{digit}");
            return town;
        }
    }

    [Fact]
    public void The_sums_that_vaults_share_open_the_one_that_asked_last()
    {
        using var town = OpenRoom();
        // The porthole asks first and its panel is closed, then the abacus asks with the same
        // panel. The answer must go to the abacus alone.
        Answer(town.Tap("porthole").Tap("shared-sums/close").Tap("abacus"), "shared-sums")
            .WaitUntil(() => town.Expect("pear").IsWithinReach());
        Assert.True(town.Find<IOMathsGameVault>("abacus").isOpen);
        Assert.False(town.Find<IOMathsGameVault>("porthole").isOpen);
    }

    [Fact]
    public void The_numbers_are_tapped_in_order_and_a_wrong_one_shuffles_them()
    {
        using var town = OpenRoom().Tap("pig");
        Tap(1).Tap(town.Find<IObject>(ButtonOf(3))).Expect(MarkOf(3)).HasColour("#FF0000");
        // This tap falls into the verdict on the wrong number. After the wait the numbers begin
        // again at 1.
        Tap(2).Wait(2.2f);
        // Small fingers tap the right one three times at once. Later it is a wrong one.
        Tap(1).Tap(ButtonOf(1)).Tap(ButtonOf(1)).Expect(MarkOf(1)).HasColour("#00FF00");
        // The repeated taps counted once, so 2 is next. A second after that, 1 is an ordinary
        // wrong number.
        Tap(2).Wait(1).Tap(ButtonOf(1)).Expect(MarkOf(1)).HasColour("#FF0000");
        town.Wait(2.2f);
        for (int number = 1; number <= 5; number++) Tap(number);
        town.WaitUntil(() => town.Expect("orange").IsWithinReach());

        Playtime Tap(int number) => town.Tap(ButtonOf(number));
        string MarkOf(int number) => ButtonOf(number).Replace("/number", "/mark");
        // Looks for the label that shows the number now, since a shuffle moves the numbers to
        // other buttons. A name must therefore not be kept across a wrong tap. For a label named
        // number3 this gives numbers/number3, and MarkOf turns it into numbers/mark3, because only
        // "/number" with its slash is replaced.
        string ButtonOf(int number) => $"numbers/{town.Find<NumberGame>("numbers").numbers.Find(label => label.text == $"{number}")!.Name}";
    }

    [Fact]
    public void The_big_vault_opens_to_its_code_by_numbers_or_by_turning_the_dial()
    {
        // The big vault stands at 3200, so the view has to move there before it can be tapped.
        using var town = OpenRoom().Look(3200).Tap("big");
        town.Tap("dial/number2").Tap("dial/open").Expect("dial/displayText").Reads(IORollingGame.WrongCode);
        // Waits out the refusal first, else these taps would come too early. They give 8, 5 and 1,
        // and the dial adds the last digit.
        town.Wait(2.5f).Tap("dial/number8").Tap("dial/number5").Tap("dial/number1").Wait(1);
        var (middle, turn) = (town.Find<IObject>("dial/roller").Position.AsVector2(), MathF.PI / 32);
        var finger = town.Hand.Press(At(0));
        // Another finger that comes down on it changes nothing.
        var other = town.Finger(1).Press(At(MathF.PI));
        // Sixteen steps of a 32nd of pi make a quarter turn with the clock, which brings the dial
        // to 3.
        for (int step = 1; step <= 16; step++) finger.MoveTo(At(step * turn), 2);
        finger.Lift();
        other.Lift();
        town.Expect("dial/selectNumber").Reads("3");
        // What is only dialled does not count yet, and a hand says so.
        town.Wait(0.1f).Expect("dial").Shows("pointer");
        // Enter puts the dialled 3 behind 851, and only then is the code complete.
        town.Tap("dial/enter").Expect("dial/displayText").Reads("8513");
        town.Expect("dial").Hides("pointer");
        town.Tap("dial/open").WaitUntil(() => town.Expect("tomato").IsWithinReach());

        // A place on the dial's rim, so far round with the clock from its top.
        Vector2 At(float angle) => town.Scene.Camera.ToView(middle + 1.6f * new Vector2(MathF.Sin(angle), MathF.Cos(angle)));
    }

    [Theory]
    [InlineData("vault", "sums", 0)]
    [InlineData("vault", "sums", 1)]
    [InlineData("abacus", "shared-sums", 0.6f)]
    public void A_panel_that_is_closed_during_the_verdict_opens_nothing_and_plays_on_next_time(string vault, string panel, float after)
    {
        using var town = OpenRoom().Tap(vault);
        // Closes the panel after a right answer but before the vault has opened, at different
        // moments of the verdict.
        Answer(town, panel).Wait(after);
        // Three seconds give a late opening time to show itself if closing had not stopped it.
        town.Tap($"{panel}/close").Wait(3).Expect(vault == "vault" ? "apple" : "pear").IsShutAway();
        Answer(town.Tap(vault), panel).WaitUntil(() => town.Expect(vault == "vault" ? "apple" : "pear").IsWithinReach());
    }

    [Fact]
    public void Left_open_it_is_found_shut_with_all_that_was_in_it()
    {
        using var town = OpenRoom();
        // The vault is open when the town restarts, yet the apple must be back behind a shut door
        // and on its shelf.
        Answer(town.Tap("vault"), "sums").Wait(3.2f).Restart().Expect("apple").On("vault/shelf").IsShutAway();
        Answer(town.Wait(2.5f).Tap("vault"), "sums").WaitUntil(() => town.Expect("apple").IsWithinReach()).Drag("apple").ToAFreeSpot()
            .Expect("apple").OnTheFloor();
    }
}
