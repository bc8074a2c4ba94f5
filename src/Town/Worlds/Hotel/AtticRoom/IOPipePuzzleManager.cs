using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel.AtticRoom;

/// <summary>A board of pipes. When each is turned the right way, water runs through all of them, and the game is won.</summary>
public sealed class IOPipePuzzleManager : IOTapTarget, IStartsAnew
{
    /// <summary>All that have to be right, in the order in which the water runs through them.</summary>
    [Own] public List<IOPipeObject> pipes = [];

    /// <summary>The laptop to which the game belongs.</summary>
    public Link<IOLaptopTap> laptop;

    /// <summary>Heard when the last pipe is right.</summary>
    [SoundKey] public string? victorySound;

    /// <summary>What shows how the game stands: "anim0" while it is played, "anim1" when it is won.</summary>
    [Own] public List<Animator> anotherAnimToPlay = [];

    public int totalPipes => pipes.Count;

    public int correclyPlacedPipes { get; private set; }

    /// <summary>From then on no pipe can be turned until the game begins anew.</summary>
    public bool isSolved { get; private set; }

    public GamePanel? Panel => Node.GetAbove<GamePanel>();

    public void CorrectMove()
    {
        if (++correclyPlacedPipes != totalPipes) return;
        Log.Info("All pipes correctly placed");
        isSolved = true;
        iSystem.Audio.PlayOneShot(victorySound);
        PlayAnimationState(1);
        if (laptop.Value is { } owner && Panel is { } panel) owner.Run(owner.TransitionIn(panel, win: true));
    }

    public void inCorrectMove() => correclyPlacedPipes--;

    public void ResetPuzzle()
    {
        (correclyPlacedPipes, isSolved) = (0, false);
        PlayAnimationState(0);
        foreach (var pipe in pipes) pipe.ResetPipe();
    }

    /// <summary>It runs as far as all pipes before are right.</summary>
    internal void LetWaterRun()
    {
        bool runs = true;
        foreach (var pipe in pipes) pipe.water?.Visible = runs &= pipe.isCorrectlyPlaced;
    }

    public void PlayAnimationState(int state)
    {
        foreach (var animator in anotherAnimToPlay) animator.Play($"anim{state}");
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var animator in anotherAnimToPlay)
            for (int state = 0; state < 2; state++) check.NeedsClip(nameof(anotherAnimToPlay), animator, $"anim{state}");
    }
}
