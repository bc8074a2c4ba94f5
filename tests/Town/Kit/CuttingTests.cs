/*
 * Cuts food with a knife and checks what it becomes, where the result lies and that the whole food
 * returns without doubling. Most tests drag the knife over food for a given time, since holding
 * cuts while passing does not; the last one starts the cut directly. Restarts in the middle of a
 * cut show whether it is completed or undone.
 */
using Wuvi.Kit.Food;

namespace Wuvi.Tests.Play.Kit;

public class CuttingTests
{
    const string Table = """
        "fixed": [ { "is": "food/cutting-table", "at": [800, 910] } ],
        "things": [ { "is": "food/knife", "in": "cutting-table/top", "along": 0.85 }, { "is": "food/tomato", "in": "cutting-table/board" },
                    { "is": "food/egg", "at": [1500, 1000] }, { "is": "kit/plate", "at": [300, 1050] },
                    { "is": "food/bread", "at": [1650, 1100] },
                    { "is": "food/cheese", "at": [1850, 1000] } ],
        "people": [ { "is": "people/mia", "at": [1250, 1120] } ]
        """;

    const string Board = "cutting-table/board";

    [Fact]
    public void A_sweep_cuts_once_and_the_next_one_cuts_finer_after_a_rest()
    {
        using var town = Fixtures.OpenRoom(Table).Wait(3);
        var knife = town.Drag("knife").HoldOver("tomato", 0.6f);
        town.Expect("tomato-cut").In(Board);
        // The knife has not been lifted since the cut, so neither resting nor sliding may cut the
        // pieces again. It takes a new drag to get from cut to chopped.
        knife.Finger.Rest(0.8f).Slide(500, 0);
        knife.LetGo().Heard("chopping", times: 1).Expect("tomato-cut").In(Board);
        knife = town.Drag("knife").HoldOver("tomato-cut", 0.6f);
        knife.Finger.Slide(500, 0);
        knife.LetGo().Expect("tomato-chopped").In(Board);

        town.Drag("tomato-chopped").Onto("plate").Expect("tomato-chopped").In("plate");
        // A whole tomato comes back while the chopped one still lies on the plate. Eating that one
        // later must not bring a second, so the count stays at 1.
        town.Wait(5).Expect("tomato").IsWithinReach();
        town.Drag("tomato-chopped").Onto("mia/Mouth_Script").Wait(6).Expect("tomato-chopped").IsGone();
        Assert.Equal(1, town.HowMany("tomato"));
    }

    [Theory]
    [InlineData(0.1f, false, "tomato-cut")]
    [InlineData(0.1f, true, "tomato")]
    [InlineData(1, false, "tomato-cut")]
    public void Whoever_leaves_in_the_middle_of_a_cut_finds_each_food_once(float seconds, bool isKilled, string onBoard)
    {
        using var town = Fixtures.OpenRoom(Table);
        town.Drag("knife").HoldOver("tomato", seconds);
        // Killed after 0.1 seconds, the cut is undone and the whole tomato is back; an ordinary
        // restart at the same moment completes it. In both cases six seconds later there is
        // exactly one whole tomato.
        _ = isKilled ? town.KillAndRestart() : town.Restart();
        town.Expect(onBoard).In(Board).IsWithinReach();
        Assert.Equal(1, town.Wait(6).HowMany("tomato"));
    }

    [Fact]
    public void What_is_pulled_from_under_the_knife_stays_whole_and_can_be_cut_later()
    {
        using var town = Fixtures.OpenRoom(Table);
        // A hold of zero leaves the knife over the tomato with its finger still down, so the
        // second finger can pull the food away before the cut takes place.
        town.Drag("knife", finger: 1).HoldOver("tomato", 0);
        town.Drag("tomato", finger: 2).ToAFreeSpot().Wait(1).Expect("tomato-cut").IsGone();
        Assert.True(town.Find<IOEatableAdvanced>("tomato").Cutable);
    }

    [Fact]
    public void What_the_knife_only_passes_stays_whole_and_what_it_is_held_over_is_cut_anywhere()
    {
        using var town = Fixtures.OpenRoom(Table);
        var knife = town.Drag("knife").SweepAcross("bread", 1).Over(1000, 800);
        town.Wait(1).Expect("bread-cut").IsGone();
        // The bread lies on the floor, so this also shows that cutting needs no board.
        knife.HoldOver("bread", 2);
        town.Expect("bread-cut").IsWithinReach();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_two_foods_side_by_side_the_knife_cuts_the_one_that_its_middle_is_on_and_then_the_other(bool mouse)
    {
        // The foods are 100 apart, close enough for the knife to touch both. Running both orders
        // rules out that the choice depends on their order in the room.
        foreach (var (first, next) in new[] { ("bread", "cheese"), ("cheese", "bread") })
        {
            using var town = Fixtures.OpenRoom("""
                "things": [ { "is": "food/knife", "at": [400, 1000] }, { "is": "food/bread", "at": [1000, 1000] },
                            { "is": "food/cheese", "at": [1100, 1000] } ]
                """).UseMouse(mouse);
            var knife = town.Drag("knife").HoldOver(first, 1.5f);
            town.Expect(first).IsGone();
            // The knife stays in the same drag: moving on to another food is enough for a new cut.
            knife.HoldOver(next, 1.5f);
            town.Expect(next).IsGone();
        }
    }

    [Fact]
    public void The_board_holds_one_food_which_another_may_join()
    {
        using var town = Fixtures.OpenRoom(Table);
        // The board refuses an egg, which ends up on the table top around it.
        town.Drag("egg").Onto(Board).Expect("egg").On("cutting-table/top");
        // The tomato has to leave first, as the board holds a single food. Cheese may still be
        // dropped on the bread because the two merge into one sandwich.
        town.Drag("tomato").ToAFreeSpot().Drag("bread").Onto(Board).Drag("cheese").Onto("bread").Expect("sandwich").In(Board);
        town.Expect("cheese").IsWithinReach();
        town.WaitUntil(() => town.Expect("bread").IsWithinReach());
    }

    [Theory]
    [InlineData("bowl")]
    [InlineData("plate")]
    [InlineData("trolley")]
    [InlineData("mia/LHand_Script")]
    [InlineData("table")]
    public void What_is_cut_stays_with_whoever_holds_it(string holder)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "apartment/table", "at": [600, 1104] } ],
            "things": [ { "is": "food/tomato", "at": [1000, 1120] }, { "is": "kit/bowl", "in": "table", "along": 0.3 },
                        { "is": "kit/plate", "in": "table", "along": 0.8 }, { "is": "kit/trolley", "at": [1800, 1100] } ],
            "people": [ { "is": "people/mia", "at": [1400, 1120] } ]
            """);
        town.Drag("tomato").Onto(holder);
        // The name is noted before the cut, because the tomato is replaced by another object and
        // the restart replaces its holder too.
        var held = town.Find<IOEatableAdvanced>("tomato").Parent!.Name;
        // Calling the cut directly keeps the knife out of it, so one sequence works for a hand, a
        // bowl and a table alike.
        town.Find<IOEatableAdvanced>("tomato").ProcessCutting();
        town.Settle();
        Assert.Equal(held, town.Find<IOEatableAdvanced>("tomato-cut").Parent!.Name);
        town.Restart();
        Assert.Equal(held, town.Find<IOEatableAdvanced>("tomato-cut").Parent!.Name);
    }
}
