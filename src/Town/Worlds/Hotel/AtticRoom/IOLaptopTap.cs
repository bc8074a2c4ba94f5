using System.Globalization;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel.AtticRoom;

/// <summary>A laptop that is shut (state 0), open with a game of pipes before it (1), or shows that the game has been won (2).</summary>
public sealed class IOLaptopTap : IOSimpleTap
{
    const int Shut = 0, Playing = 1, Won = 2;

    /// <summary>The game, which lies on a panel.</summary>
    public Link<IOPipePuzzleManager> PuzzleManager;

    /// <summary>Heard when the won game has left.</summary>
    [SoundKey] public string? victorySound;

    /// <summary>For how long the won game is seen.</summary>
    public float secondsToMarvel = 1;

    /// <summary>A hidden door that the won game opens.</summary>
    public Link<IOSewerDoor> rewardDoor;

    IOPipePuzzleManager? manager => PuzzleManager.Value;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.TABLET, true);
        if (manager?.Panel is not { } panel) return;
        panel.Opening += manager.ResetPuzzle;
        panel.Closing += ShutUnlessWon;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        if (currentState == Playing && manager?.Panel is { } panel) TransitionOut(panel);
        return true;
    }

    /// <summary>The game grows out of the laptop, with all its pipes turned anew.</summary>
    public void TransitionOut(GamePanel panel)
    {
        panel.growsFrom = Node;
        panel.Open();
    }

    /// <summary>The game shrinks back. A won one is marvelled at first, and leaves its trace.</summary>
    public Steps TransitionIn(GamePanel panel, bool win)
    {
        if (win)
        {
            // Whoever leaves the room at this moment has won all the same.
            rewardDoor.Value?.handle?.MarkDone();
            yield return Wait.Seconds(secondsToMarvel);
        }
        panel.Close();
        if (!win) yield break;
        yield return Wait.Until(() => panel is { IsOpen: false, IsMoving: false });
        iSystem.Audio.PlayOneShot(victorySound);
        ChangeTo(Won);
        if (rewardDoor.Value is { currentState: 0 } door) door.SetTap(true);
    }

    public void CloseLaptop() => ChangeTo(Shut);

    /// <summary>No game is found in the middle.</summary>
    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (currentState == Playing) node["state"] = (manager is { isSolved: true } ? Won : Shut).ToString(CultureInfo.InvariantCulture);
        return node;
    }

    void ShutUnlessWon()
    {
        if (manager is not { isSolved: true }) CloseLaptop();
    }
}
