/*
 * Plays in the orchard, where fruit is pressed, apples are knocked down, a flower is plucked and a
 * pit is dug. Each test opens its own town and closes it through its using declaration, so nothing
 * carries over.
 */
using Wuvi.Kit.Food.Ingredients;
using Wuvi.Kit.Plants;

namespace Wuvi.Tests.Play.Worlds.Garden;

public class OrchardTests
{
    /// <summary>
    /// Lies between the held point of the picker and its head, in drawing units. Heights grow
    /// downwards, so an apple at y = 400 is touched with the finger at 710.
    /// </summary>
    const float HeadToFoot = 310;

    [Fact]
    public void A_fruit_becomes_a_bottle_and_that_a_glass_of_juice()
    {
        using var town = Town.Open("garden/orchard").Wait(2.5f);
        town.Drag("papaya").Onto("juice-press").Tap("juice-press/crank").Wait(5).Expect("newest papaya-juice").In("juice-press/basket");
        town.Drag("newest papaya-juice").HoldOver("glass", 3).LetGo().Expect("glass/filler").HasColour("#FFA05A");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_picker_brings_down_what_its_head_or_the_finger_touches_and_lets_the_picnic_be(bool mouse)
    {
        using var town = Town.Open("garden/orchard").Wait(9);
        if (mouse) town.UseMouse();
        var apples = town.Find<IOTreeTop>("apple-tree/top").Node.GetAllBelow<IOApple>().ToList();
        Assert.Equal(5, apples.Count);
        var picker = town.Drag("fruit-picker");
        foreach (var apple in apples.Take(2))
        {
            var place = SceneLayout.ToDrawing(apple.Position.AsVector2());
            picker.Over(place.X, place.Y + HeadToFoot);
        }
        picker.LetGo().Wait(2);
        Assert.All(apples.Take(2), apple => Assert.True(town.Scene.mainGround.Bears(apple)));
        // The pear belongs to the picnic and must stay where it lay.
        town.Drag("fruit-picker").HoldOver("pear", 0.5f).LetGo().Expect("pear").At(1200, 1090);
    }

    [Fact]
    public void A_plucked_flower_opens_in_the_hand_and_can_be_put_back()
    {
        using var town = Town.Open("garden/orchard").Wait(2.5f);
        float width = town.Find<IObject>("poppy").Width;
        var hand = town.Drag("poppy").Over(3300, 900);
        town.Heard("pluck");
        // It is still in the hand here; back in the trough it must have its first width again.
        Assert.True(town.Find<IObject>("poppy").Width > 1.4f * width);
        hand.LetGo().Drag("poppy").Onto("flower-trough").Expect("poppy").In("flower-trough");
        Assert.Equal(width, town.Find<IObject>("poppy").Width, 0.01f);
    }

    [Fact]
    public void A_bone_that_was_left_in_its_pit_lies_in_an_open_pit_at_the_next_visit()
    {
        using var town = Town.Open("garden/orchard").Wait(2.5f);
        // Restarts with the bone still in the pit, which therefore may not close.
        town.Drag("shovel").HoldOver("pit", 3).ToAFreeSpot().Restart().Wait(0.2f);
        town.Expect("pit").Plays("open");
    }
}
