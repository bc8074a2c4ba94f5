using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Puzzles.Planets;

/// <summary>
/// A board that a tap brings near. There a few pieces lie beside their places; with the last one back it goes away, solved.
/// </summary>
public class SolarSystem_minigame : IOTapTarget, IPuzzleLock, IStartsAnew
{
    /// <summary>The board as it is seen from near: a <see cref="GamePanel"/> with this beside it.</summary>
    public Link<Planet_Placement> minigame;

    /// <summary>Heard when the last piece is in its place.</summary>
    [SoundKey] public string? SucessSound;

    /// <summary>Set off when the last piece is in its place.</summary>
    public Call? whenSolved;

    /// <summary>A hidden door that opens when the last piece is in its place, and answers taps from that on.</summary>
    public Link<IOSewerDoor> secretDoor;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (minigame.Value is not { } board) return false;
        board.Begin(this);
        return true;
    }

    public void CloseSolarSystemMiniGame() => minigame.Value?.Get<GamePanel>()?.Close();

    /// <summary>Asked whenever a piece has come to its place.</summary>
    public void EndGame()
    {
        if (minigame.Value?.planets.TrueForAll(planet => planet.IsStatic) != true) return;
        iSystem.Audio.PlayOneShot(SucessSound);
        CloseSolarSystemMiniGame();
        Reward();
    }

    /// <summary>The board has left the view, solved or not.</summary>
    public virtual void LerpUp() { }

    void IPuzzleLock.Solve() => Reward();

    void Reward()
    {
        whenSolved?.Invoke();
        if (secretDoor.Value is { cantap: false } door) door.SetTap(true);
    }
}
