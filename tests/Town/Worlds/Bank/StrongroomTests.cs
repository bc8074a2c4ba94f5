using Wuvi.Kit.Codes;
using Wuvi.Kit.Vaults;
using Wuvi.Tests.Play.Kit;

namespace Wuvi.Tests.Play.Worlds.Bank;

public class StrongroomTests
{
    [Fact]
    public void All_that_is_needed_to_open_every_vault_can_be_found_in_the_room_at_every_visit()
    {
        using var town = Town.Open("bank/vault");
        for (int visit = 0; visit < 2; visit++)
        {
            // Eight ladybirds, five stars, one sun and three mice hang on the wall.
            Type(town.Wait(2.5f).Tap("big-vault"), "dial/number", "8513", "dial/open").Wait(2.6f).Expect("diamond").IsWithinReach();
            VaultTests.Answer(town.Tap("abacus-safe"), "shared-sums").Wait(2.6f).Expect("oil-lamp").IsWithinReach();
            town.Tap("stairs-safe");
            foreach (var label in town.Find<NumberGame>("numbers").numbers.OrderBy(label => label.text).ToList()) town.Tap($"numbers/{label.Name}");
            town.Wait(2).Expect("sapphire").IsWithinReach();
            // The blind is found as it was left, and behind it another code.
            var poster = town.Find<IOSecretCode>("code-poster");
            if (poster.states == 0) town.Tap("code-poster");
            Type(town.Tap("small-vault"), "keypad/key", $"{poster.code}", "keypad/check").Wait(2.6f).Expect("golden-egg").IsWithinReach();
            string year = town.Find<IOCode>("year-sign").text.text;
            Type(town.Tap("year-door"), "year-pad/key", year, "year-pad/check").Wait(1).Expect("emerald").IsWithinReach();
            town.Restart();
        }

        static Playtime Type(Playtime town, string key, string digits, string ready)
        {
            foreach (char digit in digits) town.Tap($"{key}{digit}");
            return town.Tap(ready);
        }
    }
}
