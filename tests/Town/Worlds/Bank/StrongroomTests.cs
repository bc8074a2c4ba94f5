/*
 * Plays the bank's vault room: the depth of things at the coin tub, the scales, the coin press and
 * the safes with their codes. The longest test opens five doors on each of two visits and reads
 * two of the codes from the room's own signs. Its local Type taps in the digits and then the
 * confirming key.
 */
using Wuvi.Kit.Codes;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Machines.Vending;
using Wuvi.Kit.Vaults;
using Wuvi.Tests.Play.Kit;

namespace Wuvi.Tests.Play.Worlds.Bank;

public class StrongroomTests
{
    [Fact]
    public void What_is_put_down_before_the_coin_bath_stays_before_it()
    {
        using var town = Town.Open("bank/vault").Wait(2.5f);
        town.Drag("fritz").To(700, 1100).Drag("cocoa").To(1130, 1060).Restart();
        var cocoa = town.Find<IObject>("cocoa");
        // A smaller Z is nearer to the viewer, so cocoa must lie below the front depth that the
        // tub's wrapper gives for the same bounds.
        Assert.True(cocoa.Position.Z < town.Find<IOChair>("coin-tub").Node.GetAbove<IOWrapper>()!.FrontOver(cocoa.MainCollider.Bounds));
    }

    [Fact]
    public void The_scales_weigh_what_is_let_go_beside_their_plate()
    {
        using var town = Town.Open("bank/vault").Wait(2.5f).Drag("lucky-mouse").To(2960, 900);
        town.Expect("lucky-mouse").On("gold-scales/plate");
        town.Heard("coins");
    }

    [Fact]
    public void Pulling_the_press_s_lever_stamps_one_coin()
    {
        using var town = Town.Open("bank/vault").Wait(2.5f).Look(2110);
        var lever = town.Scene.Camera.ToView(town.Find<PullLever>("coin-press/crank").TouchCollider.Bounds.Centre);
        town.Hand.Press(lever).MoveTo(lever + new Vector2(60, 140), 12).Lift();
        var press = town.Wait(4).Find<BottleGenerator>("coin-press");
        Assert.False(press.bottleRemoved);
    }

    [Fact]
    public void All_that_is_needed_to_open_every_vault_can_be_found_in_the_room_at_every_visit()
    {
        using var town = Town.Open("bank/vault");
        for (int visit = 0; visit < 2; visit++)
        {
            // Eight ladybirds, five stars, one sun and three mice hang on the wall.
            Type(town.Wait(2.5f).Tap("big-vault"), "dial/number", "8513", "dial/open")
                .WaitUntil(() => town.Expect("diamond").IsWithinReach());
            // There is room for somebody, who is found in there again.
            if (visit == 0) town.Drag("fritz").To(1440, 800);
            // On the second visit nobody is dragged, so this finds fritz only if he was kept in
            // the vault.
            town.Wait(1).Expect("fritz").On("big-vault/floor").IsWithinReach();
            VaultTests.Answer(town.Tap("abacus-safe"), "shared-sums").WaitUntil(() => town.Expect("lucky-mouse").IsWithinReach());
            town.Tap("stairs-safe");
            // The labels are tapped in rising order of their text. ToList fixes that order before
            // the first tap.
            foreach (var label in town.Find<NumberGame>("numbers").numbers.OrderBy(label => label.text).ToList())
                town.Tap($"numbers/{label.Name}");
            town.WaitUntil(() => town.Expect("sapphire").IsWithinReach());
            // The blind is found as it was left, and behind it another code.
            var poster = town.Find<IOSecretCode>("code-poster");
            // Tapped only in state 0, since the second visit finds the poster as the first one
            // left it.
            if (poster.states == 0) town.Tap("code-poster");
            town.Look(3900).Tap("small-vault").Wait(0.5f);
            Assert.False(town.Find<IOKeyboard>("keypad").MainCollider.Bounds.Overlaps(poster.MainCollider.Bounds),
                "the keypad covers its code");
            // The code is read from the poster itself, so the test holds whatever number that
            // shows.
            Type(town, "keypad/key", $"{poster.code}", "keypad/check").WaitUntil(() => town.Expect("golden-egg").IsWithinReach());
            string year = town.Find<IOCode>("year-sign").text.text;
            Type(town.Tap("year-door"), "year-pad/key", year, "year-pad/check").WaitUntil(() => town.Expect("emerald").IsWithinReach());
            town.Restart();
        }

        static Playtime Type(Playtime town, string key, string digits, string ready)
        {
            // The digit becomes part of the key's name: "keypad/key" and 7 give "keypad/key7".
            foreach (char digit in digits) town.Tap($"{key}{digit}");
            return town.Tap(ready);
        }
    }
}
