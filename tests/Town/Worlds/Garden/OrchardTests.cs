namespace Wuvi.Tests.Play.Worlds.Garden;

public class OrchardTests
{
    [Fact]
    public void A_fruit_becomes_a_bottle_and_that_a_glass_of_juice()
    {
        using var town = Town.Open("garden/orchard").Wait(2.5f);
        town.Drag("papaya").Onto("juice-press").Tap("juice-press").Wait(5).Expect("newest papaya-juice").In("juice-press/basket");
        town.Drag("newest papaya-juice").HoldOver("glass", 3).LetGo().Expect("glass/filler").HasColour("#FFA05A");
    }

    [Fact]
    public void A_plucked_flower_opens_in_the_hand_and_can_be_put_back()
    {
        using var town = Town.Open("garden/orchard").Wait(2.5f);
        float width = town.Find<IObject>("poppy").Width;
        var hand = town.Drag("poppy").Over(3300, 900);
        town.Heard("pluck");
        Assert.True(town.Find<IObject>("poppy").Width > 1.4f * width);
        hand.LetGo().Drag("poppy").Onto("flower-trough").Expect("poppy").In("flower-trough");
        Assert.Equal(width, town.Find<IObject>("poppy").Width, 0.01f);
    }
}
