/*
 * Pours from many kinds of vessel into many kinds of cup and checks where the vessel ends up and
 * whether the cups fill. Each case builds its own small room from a piece of JSON, waits for it to
 * settle, and finds the things by their place from left to right, because names differ from pair
 * to pair. The vessel is then held over a cup for some seconds, which is what makes it pour.
 */
using Wuvi.Kit.Liquids;

namespace Wuvi.Tests.Play.Kit;

public class PouringTests
{
    public static TheoryData<string, string> Vessels => new()
    {
        { "kit/apple-jug", "kit/glass" },
        { "kit/teapot", "kit/cup" },
        { "airport/berry-bottle", "kit/glass" },
        { "kit/drinking-bottle", "kit/tumbler" },
        { "kit/tumbler", "kit/tumbler" },
        { "school/fizz", "kit/glass" },
        { "school/test-tube", "school/flask-cone" },
        { "princess/tea-pot", "princess/cup-heart" },
        { "monsters/ladle", "kit/glass" },
    };

    [Theory]
    [MemberData(nameof(Vessels))]
    public void Let_go_where_it_has_poured_a_vessel_stays_there_and_hides_nothing(string vessel, string cup)
    {
        // Two places times three shifts of the finger make six rooms for a pair: the cup stands on
        // the table or on the floor, and the vessel is let go a little left of, at, or right of
        // where it poured.
        foreach (string place in new[] { "\"in\": \"table\", \"along\": 0.5", "\"at\": [1000, 1050]" })
            foreach (int aside in new[] { -30, 0, 30 })
            {
                using var town = Fixtures.OpenRoom($$"""
                    "fixed": [{ "is": "apartment/table", "at": [1000, 1000] }],
                    "things": [{ "id": "cup", "is": "{{cup}}", {{place}} }, { "is": "{{vessel}}", "at": [400, 1100] }]
                    """).Wait(2.5f);
                // The vessel starts at 400 and the cup near 1000, so sorting by X puts the vessel
                // first, even when both are tumblers.
                var things = town.Scene.Things.OrderBy(thing => thing.Position.X).ToList();
                var (jug, filled) = (things[0], things[1]);
                var carried = town.Drag(jug).HoldOver(filled, 1);
                carried.Finger.Slide(aside, 0).Rest(1);
                float let = jug.Position.X;
                carried.LetGo().Settle();
                Assert.All([jug, filled], thing => Assert.NotNull(town.TryReach(thing, toCarry: true)));
                // A common parent means that the vessel came to stand on the same table or floor
                // as the cup.
                Assert.True(jug.Parent == filled.Parent, $"{place}, {aside}: it is with {jug.Parent?.Name}");
                Assert.InRange(jug.Position.X - let, -1.2f, 1.2f);
            }
    }

    [Theory]
    [InlineData("kit/apple-jug", "kit/glass")]
    [InlineData("kit/drinking-bottle", "kit/tumbler")]
    [InlineData("princess/tea-pot", "princess/cup-heart")]
    public void A_full_cup_beside_the_one_that_is_meant_does_not_stop_the_pouring(string vessel, string cup)
    {
        foreach (int first in new[] { 0, 1 })
        {
            using var town = Fixtures.OpenRoom($$"""
                "things": [{ "id": "cup0", "is": "{{cup}}", "at": [1000, 1050] }, { "id": "cup1", "is": "{{cup}}", "at": [1070, 1050] },
                           { "is": "{{vessel}}", "at": [400, 1100] }]
                """).Wait(2.5f);
            var things = town.Scene.Things.OrderBy(thing => thing.Position.X).ToList();
            var (jug, cups) = (things[0], things[1..]);
            var held = town.Drag(jug);
            // The vessel stays in the hand between the cups; 1 - first picks the other one, so
            // both orders are tried.
            held.HoldOver(cups[first], 4).HoldOver(cups[1 - first], 4);
            // The drinking bottle does not hold enough for two.
            Assert.All(cups, cup => Assert.True(cup is IVessel { IsFull: true } or IOFiller { GetFilledValue: > 0.3f }, $"{first}"));
        }
    }
}
