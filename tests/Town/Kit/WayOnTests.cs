/*
 * Solves a vault's sum to make a button to the next scene appear, and then follows it. It borrows
 * VaultTests.Answer, which needs the sum on show, so the vault is tapped first.
 */
namespace Wuvi.Tests.Play.Kit;

public class WayOnTests
{
    [Fact]
    public void The_way_on_appears_with_the_first_success_and_leads_on()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [
              { "id": "vault", "is": "bank/small-vault", "at": [400, 905],
                "BankVault_Minigame": { "mathsGame": "/sums", "nextSceneBtn": "/onward" } },
              { "id": "sums", "is": "vaults/sums", "at": [0, 0], "MathsGame": { "minigame": "/vault" } },
              { "id": "onward", "is": "bank/onward", "at": [900, 600], "LoadSceneOnTap": { "sceneName": "apartment/balcony" } }]
            """).Wait(2.5f);
        // Must hold before the sum is answered, or the later check would prove nothing.
        town.Expect("onward").Hides("body");
        VaultTests.Answer(town.Tap("vault"), "sums").WaitUntil(() => town.Expect("onward").Shows("body"));
        Assert.Equal("apartment/balcony", town.Tap("onward").Wait(3).Settle().SceneName);
    }
}
