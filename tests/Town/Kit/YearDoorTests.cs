/*
 * Types years into the pad of a code door, first a wrong one and then the one read from the sign,
 * and follows the door until it shuts again.
 */
using Wuvi.Kit.Vaults;

namespace Wuvi.Tests.Play.Kit;

public class YearDoorTests
{
    [Fact]
    public void The_year_on_the_sign_opens_the_door_for_a_while_and_another_only_shakes()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [
              { "id": "sign", "is": "bank/year-sign", "at": [300, 300] },
              { "id": "door", "is": "bank/year-door", "at": [400, 905], "IOCodeDoor": { "okbutton": "/pad/check" } },
              { "id": "pad", "is": "vaults/year-pad", "at": [0, 0],
                "nodes": { "check": { "Code_verify": { "code": "/sign", "anim": "/door" } } } }],
            "things": [{ "is": "food/apple", "in": "door/middle" }]
            """).Wait(2.5f);
        Type("1850").Heard("wrong").Expect("pad").Shows("body");
        town.WaitUntil(() => town.Expect("pad/displaytext").Reads(""));
        // The year is read from the sign and not written here, so the test holds whatever the sign
        // shows.
        Type(town.Find<IOCode>("sign").text.text).WaitUntil(() => town.Expect("apple").IsWithinReach()).Expect("pad").Hides("body");
        town.Wait(80).Expect("apple").IsWithinReach();
        // Adds up to 102 seconds, so the door has to shut between 80 and that.
        town.Wait(22).Expect("apple").IsShutAway();

        Playtime Type(string year)
        {
            // A pad still up from a wrong try is used as it is.
            if (!town.Find<IOKeyboard>("pad").IsLive) town.Tap("door");
            foreach (char digit in year) town.Tap($"pad/key{digit}");
            return town.Tap("pad/check");
        }
    }
}
