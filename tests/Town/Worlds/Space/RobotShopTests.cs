/*
 * Paints robots at the shop's board and checks the colours, the saved files and the places where
 * the finished robots stand. Open leads to the open board, arrow clicks choose a colour for each
 * part, and "go" makes a robot whose id appears as a file under Made. A test follows robots by
 * these ids, since they still hold after a restart.
 */
using Wuvi.Characters;
using Wuvi.Worlds.Space;

namespace Wuvi.Tests.Play.Worlds.Space;

/// <summary>Robots that are painted part by part.</summary>
public class RobotShopTests
{
    const string Made = "CharacterBehaviour/InSceneCreator/Space";
    /// <summary>
    /// Four choices colour fourteen bones: one each for head and body, and six each for hands and
    /// legs. AssertColours uses the part's number as an index into its colours, so these are given
    /// in the order head, body, hand, leg.
    /// </summary>
    static readonly (string Bone, RobotPart Part)[] bones =
    [
        ("head", RobotPart.Head), ("Torso", RobotPart.Body),
        ("RGlove", RobotPart.Hand), ("RLHand", RobotPart.Hand), ("RUHand", RobotPart.Hand),
        ("LGlove", RobotPart.Hand), ("LLHand", RobotPart.Hand), ("LUHand", RobotPart.Hand),
        ("RFoot", RobotPart.Leg), ("RLLeg", RobotPart.Leg), ("RULeg", RobotPart.Leg),
        ("LFoot", RobotPart.Leg), ("LLLeg", RobotPart.Leg), ("LULeg", RobotPart.Leg),
    ];

    [Fact]
    public void Two_robots_keep_the_colours_that_were_chosen_for_them_and_live_in_town()
    {
        using var town = Open();
        // Four steps to the right end at the fourth colour, and left of the first there is none.
        town.Click("rightBody").Click("rightBody").Click("rightBody")
            .Click("rightBody").Click("rightHand").Click("leftLeg").Click("go").Wait(2);
        string first = Assert.Single(StorageManager.FilesIn(Made));
        town.Tap("robot-painter").Wait(1.5f).Click("rightHead").Click("rightHead").Click("rightLeg").Click("go").Wait(2);
        // The first robot's file is still there, so it is left out to find the new one.
        string second = Assert.Single(StorageManager.FilesIn(Made), id => id != first);
        AssertColours(first, 0, 3, 1, 0);
        // Head 2 and leg 1 are the clicks just made. Body and hand are back at 0 although the
        // first robot had 3 and 1, so the board starts afresh for each robot.
        AssertColours(second, 2, 0, 0, 1);
        town.KillAndRestart();
        AssertColours(first, 0, 3, 1, 0);
        AssertColours(second, 2, 0, 0, 1);

        void AssertColours(string id, params int[] colours)
        {
            // Fetched inside the function, because the restart between the calls brings a new
            // scene.
            var palette = town.Scene.gameplay.palette!;
            Assert.True(palette.IsObjectInCurrentScene(id));
            Assert.Contains(id, palette.database.MadeIn(Wuvi.Shell.Travel.IslandNames.Space));
            var robot = (CharacterBehaviour)palette.database.GetCharacterByGuid(id)!;
            // A painted sprite carries its colour at the end of its name, as "@" and the hex
            // value, so the name tells which paint was used.
            foreach (var (bone, part) in bones)
                Assert.EndsWith($"@{RobotBoard.PaintOf(RobotBoard.colorOptions[colours[(int)part]]).ToHex()}",
                    robot.Rig[bone].Skin.sprite!.Name);
        }
    }

    [Fact]
    public void Whoever_was_painted_before_steps_aside_and_stays_in_sight()
    {
        using var town = Open();
        town.Click("go").Wait(2);
        // Eight more after the first make nine, all coming out at the same painter.
        for (int more = 0; more < 8; more++) town.Tap("robot-painter").Wait(1.5f).Click("go").Wait(2);
        var robots =
            town.Scene.gameplay.paletteObjects.Where(person => StorageManager.FilesIn(Made).Contains(person.PreferredGuid)).ToList();
        Assert.Equal(9, robots.Count);
        // Two robots may overlap, but their middles must be at least half a robot's width apart.
        foreach (var robot in robots)
            Assert.DoesNotContain(robots, other => other != robot && Math.Abs(other.Position.X - robot.Position.X) < robot.Width / 2);
    }

    [Fact]
    public void A_closed_board_makes_nobody_and_forgets_its_colours()
    {
        using var town = Open();
        var head = town.Node("robot-board/head").Get<SpriteRenderer>()!;
        var first = head.tint;
        town.Click("rightHead");
        Assert.NotEqual(first, head.tint);
        // Leaves without pressing "go", so the colour chosen above must be dropped and no file
        // written.
        town.GoBack().Wait(1.5f).Tap("robot-painter").Wait(1.5f);
        Assert.Equal(first, head.tint);
        Assert.Empty(StorageManager.FilesIn(Made));
    }

    static Playtime Open() => Town.Open("space/robot-shop").Wait(1).Tap("robot-painter").Wait(1.5f);
}
