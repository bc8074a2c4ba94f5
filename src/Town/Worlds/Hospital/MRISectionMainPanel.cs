namespace Wuvi.Worlds.Hospital;

/// <summary>The button on the scanner: for whoever lies there already, the game begins once more.</summary>
public sealed class MRISectionMainPanel : IOSimple
{
    /// <summary>The game that begins once more.</summary>
    public Link<MiniGame_MRI> mini;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (mini.Value is not { } game || game.bed.Value is not { } scanner) return false;
        Squash(1);
        PlaySound("tap");
        if (scanner.IsCharacterPresent()) game.StartMiniGame();
        else scanner.ShowRefusal();
        return scanner.IsCharacterPresent();
    }
}
