using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Gym;

/// <summary>A picture of tiles that comes alive when it is finished.</summary>
public sealed class PuzzleMinigame_Gyf : TilePuzzle
{
    /// <summary>What takes the place of the finished picture.</summary>
    [Own] public Node animatedObject = null!;

    /// <summary>Heard when the picture is finished.</summary>
    [SoundKey] public string? winningSound;

    public override void Init()
    {
        base.Init();
        animatedObject.Show(false);
    }

    protected override void Reward()
    {
        if (winningSound is { Length: > 0 }) iSystem.Audio.PlayOneShot(winningSound);
        animatedObject.Show(true);
        Node.SetActive(false);
    }
}
