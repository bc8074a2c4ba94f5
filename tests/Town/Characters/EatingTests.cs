/*
 * Feeds characters and puts things into their hands, then watches animation clips, sounds and
 * where the food turns up again. Eaten food is not destroyed: it is marked as away and later
 * returns to the floor, its plate or its container, so tests first check IsAway and then wait for
 * the return. Sitting matters throughout, because a sitter keeps her seated pose while other parts
 * of the figure act.
 */
using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.States;
using Wuvi.Kit.Cooking;
using static Wuvi.Tests.Play.Characters.PeopleTests;

namespace Wuvi.Tests.Play.Characters;

public class EatingTests
{
    [Theory]
    [InlineData("mia", "apple", "eat")]
    [InlineData("ana", "soup", "drink")]
    [InlineData("mia", "cake", "eat")]
    public void Food_held_to_the_face_of_a_sitter_is_eaten_and_comes_back(string name, string food, string sound)
    {
        using var town = Town.Open(Fixtures.Room, Flat(name, Lying("food/" + food)));
        var person = town.Find<CharacterBehaviour>(name);
        town.Drag(name).Onto("chair").Drag(food).Onto(name + "/Mouth_Script");
        Assert.True(town.Find<IOSimple>(food).IsAway);
        Assert.Contains(sound, town.Ear.Heard);
        // The main clip stays "sit" and eating runs on the face layer, whose weight is raised to
        // 1. It has to drop to 0 afterwards, or the eating face would stay on.
        Assert.Equal(("sit", 1), (person.animator.CurrentClip, person.animator.GetLayerWeight(Figure.FaceLayer)));
        town.WaitUntil(() => town.Expect(food).OnTheFloor().IsWithinReach());
        Assert.Equal(0, person.animator.GetLayerWeight(Figure.FaceLayer));
    }

    [Fact]
    public void Food_for_the_hand_is_held_a_sleeper_eats_nothing_and_nobody_eats_a_teddy()
    {
        using var town = Town.Open(Fixtures.Room, Flat("mia", Lying("food/corn")));
        town.Drag("corn").Onto("mia/RHand_Script").Expect("corn").In("mia/RHand_Script");
        // Mia is given the teddy while awake and the corn only once she is in bed, so one check at
        // the end covers both refusals.
        town.Drag("teddy").Onto("mia/Mouth_Script").Drag("mia").Onto("bed").Drag("corn").Onto("mia/Mouth_Script");
        Assert.DoesNotContain(town.Things, thing => thing is IOSimple { IsAway: true });
    }

    [Fact]
    public void A_child_at_the_kitchen_table_is_fed_soup_which_comes_back_onto_its_plate()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        // Picks the soup by its parent as well as its name, since Single fails unless just one
        // soup lies on a plate.
        var soup = town.Things.OfType<IOSimple>().Single(thing => thing is { Name: "soup", Parent: IOPlateSimple });
        var plate = soup.Parent;
        town.Drag("mia").Onto("chair").Drag(soup).Onto("mia/Mouth_Script");
        Assert.Equal((true, Emoji.Yummy), (soup.IsAway, town.Find<Emoticons>("mia").Shown));
        // She leaves the table before the soup is back, so it must remember its plate and not
        // depend on where the eater is.
        town.Drag("mia").To(1760, 1140).WaitUntil(() => Assert.Same(plate, soup.Parent));
    }

    [Theory]
    [InlineData("magic/surprise-sweet", "sweet-jar")]
    [InlineData("food/yoghurt", "fridge/shelf-top")]
    public void What_is_eaten_tomorrow_comes_back_to_where_it_was_found(string guid, string holder)
    {
        // Restarting before the meal means the place to return to has to come from what was saved,
        // not from the session in which the thing was put there.
        using var town = Town.Open(Fixtures.Kitchen).Restart();
        string name = guid.Split('/')[1];
        town.Tap("fridge/door").Drag(name).Onto("mia/Mouth_Script").WaitUntil(() => town.Expect(name).In(holder).IsWithinReach());
    }

    [Theory]
    [InlineData(false, "shock_pose", CharacterState.Rest)]
    [InlineData(true, "Sitting_Lady_shock", "sit")]
    public void Teeth_give_a_fright_that_passes(bool isSeated, string fright, string afterwards)
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana", Lying("magic/teeth")));
        // The same fright has a seated form, and it must fade back into the pose it interrupted.
        if (isSeated) town.Drag("ana").Onto("chair");
        town.Drag("teeth").Onto("ana/Mouth_Script");
        Assert.Equal(fright, town.Find<Animator>("ana").CurrentClip);
        town.WaitUntil(() => Assert.Equal(afterwards, town.Find<Animator>("ana").CurrentClip));
    }

    [Theory]
    [InlineData("RHand_Script", false)]
    [InlineData("LHand_Script", false)]
    [InlineData("LHand_Script", true)]
    public void A_cup_goes_to_the_mouth_from_either_hand_and_comes_down_again(string hand, bool isSeated)
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana"));
        // Distance from the middle of the cup to the mouth, measured in the plane only. Up to 0.5
        // counts as drinking and 0.8 or more as lowered; the gap between keeps the two from
        // blurring.
        float Gap() =>
            Vector2.Distance(town.Find<IObject>("cup").MainCollider.Bounds.Centre, town.Node("ana/Mouth_Script").Position.AsVector2());
        if (isSeated) town.Drag("ana").Onto("chair");
        town.Drag("cup").Onto("ana/" + hand).Wait(0.5f);
        Assert.InRange(Gap(), 0, 0.5f);
        town.Wait(5);
        Assert.InRange(Gap(), 0.8f, 2);
    }

    [Fact]
    public void A_book_is_open_while_it_is_held_and_a_teapot_is_held_by_its_handle_but_stands_on_a_chair()
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana", Lying("toys/book", "kit/teapot")));
        town.Drag("book").Onto("ana/RHand_Script").Drag("teapot").Onto("ana/LHand_Script").Restart().Tap("book").Expect("book").IsOpen();
        town.Expect("book").In("ana/RHand_Script");
        var (teapot, fist) = (town.Find<IObject>("teapot"), town.Node("ana/LHand_Script").Position);
        // Turns the teapot's rest point from its own coordinates into world ones; in the left hand
        // that point must coincide with the fist, with the pot's body to the right of it.
        var handle = teapot.Node.ToWorld(new(teapot.Get<RestPoint>()!.restPoint, 0));
        Assert.InRange(Vector2.Distance(handle.AsVector2(), fist.AsVector2()), 0, 0.01f);
        Assert.True(teapot.MainCollider.Bounds.Centre.X > fist.X);
        town.Drag("book").ToAFreeSpot().Expect("book").IsShut();
        town.Drag("teapot").Onto("chair");
        // On a chair the handle no longer counts: the pot is unmirrored and sits at the chair's
        // own rest point.
        Assert.Equal((1, town.Find<IOChair>("chair").restPoint.X), (teapot.LocalScale.X, teapot.LocalPosition.X));
    }
}
