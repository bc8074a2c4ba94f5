using System.Globalization;
using System.Text.RegularExpressions;
using Wuvi.Kit.Codes;
using Wuvi.Kit.Vaults;

namespace Wuvi.Tests.Play.Kit;

public class VaultTests
{
    static Playtime OpenRoom(string code = "") => Fixtures.OpenRoom($$"""
        "fixed": [
          { "id": "vault", "is": "bank/small-vault", "at": [400, 905], "BankVault_Minigame": { "keyboard": "/pad", "mathsGame": "/sums" } },
          { "id": "pad", "is": "vaults/keypad", "at": [0, 0], "IOKeyboard": { "minigame": "/vault" },
            "nodes": { "close": { "Vaults.closeMathGame": { "gameToClose": "/vault" } } } },
          { "id": "sums", "is": "vaults/sums", "at": [0, 0], "MathsGame": { "minigame": "/vault" },
            "nodes": { "close": { "Vaults.closeMathGame": { "gameToClose": "/vault" } } } },
          {{code}}
          { "id": "big", "is": "bank/big-vault", "at": [3200, 905], "IOBigVault": { "rollingGame": "/dial" } },
          { "id": "dial", "is": "vaults/dial", "at": [0, 0] },
          { "id": "abacus", "is": "bank/abacus-safe", "at": [900, 905] },
          { "id": "porthole", "is": "bank/porthole-safe", "at": [1250, 905] },
          { "is": "vaults/shared-sums", "at": [0, 0] },
          { "id": "pig", "is": "bank/piggy-safe", "at": [1600, 905] },
          { "id": "stairs", "is": "bank/stairs-safe", "at": [1950, 905] },
          { "is": "vaults/numbers", "at": [0, 0] }],
        "things": [{ "id": "treasure", "is": "food/apple", "in": "vault/shelf" }, { "id": "catch", "is": "food/apple", "in": "abacus/floor" },
                   { "id": "savings", "is": "food/apple", "in": "pig/floor" }, { "id": "gold", "is": "food/apple", "in": "big/shelf" }]
        """, ("test/code.json", """
        { "drawing": "bank/number-sign", "IOSecretCode": { "totalStates": 2, "mytext": ["a", "b", "c"] },
          "nodes": { "a": { "at": [30, 60], "Label": { "text": "0" } }, "b": { "at": [60, 60], "Label": { "text": "0" } }, "c": { "at": [90, 60], "Label": { "text": "0" } } },
          "clips": { "anim0": {}, "anim1": {} } }
        """));

    /// <summary>Works the sum out as a child would, and taps the answer, or the first that is wrong.</summary>
    static Playtime Answer(Playtime town, string panel, bool rightly = true)
    {
        var game = town.Find<MathsGame>(panel);
        var sum = Regex.Match(game.questionText.text, @"^  (\d+) ([-+X]) (\d+) = $");
        Assert.True(sum.Success, game.questionText.text);
        var (a, b) = (int.Parse(sum.Groups[1].Value, CultureInfo.InvariantCulture), int.Parse(sum.Groups[3].Value, CultureInfo.InvariantCulture));
        int right = sum.Groups[2].Value switch { "+" => a + b, "-" => a - b, _ => a * b };
        Assert.Single(game.options, option => option.text == $"{right}");
        Assert.Equal(5, game.options.Select(option => int.Parse(option.text, CultureInfo.InvariantCulture)).Where(answer => answer >= 0).Distinct().Count());
        return town.Tap($"{panel}/{game.options.Find(option => option.text == $"{right}" == rightly)!.Name}");
    }

    [Fact]
    public void A_right_answer_opens_the_vault_a_wrong_one_brings_another_sum_and_a_tap_shuts_it()
    {
        using var town = OpenRoom().Wait(2.5f);
        town.Expect("treasure").IsShutAway();
        Answer(town.Tap("vault"), "sums", rightly: false).Expect("sums").Shows("wrong");
        town.Wait(2.2f).Expect("sums").Hides("wrong");
        Answer(town, "sums").Expect("sums").Shows("right");
        town.Wait(2.2f).Heard("vaults/vault-open").Expect("sums").Hides("body");
        town.Wait(1.1f).Expect("treasure").IsWithinReach();
        town.Tap("vault").Wait(1.1f).Expect("treasure").IsShutAway();
        town.Tap("vault").Expect("sums").Shows("body");
    }
}
