using Wuvi.Kit.Machines;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.FireStation;

/// <summary>
/// The screen with the mazes, in which hoses are to be led to their fires. For a solved one, other things in the room cheer and the printer
/// prints something.
/// </summary>
public sealed class FGFMiniGameManager : IMazeBoard
{
    const float SecondsOfCheer = 2;

    /// <summary>What plays "anim1" for a solved maze, and "anim0" after that.</summary>
    public Links<Animator> OtherAnimations = new();

    /// <summary>It prints the reward, and nothing else: no finger reaches its button.</summary>
    public Link<IOPrint> printer;

    /// <summary>Heard as it prints.</summary>
    [SoundKey] public string? buzzerSound;

    public override void IUpdate()
    {
        printer.Value?.TouchCollider.Enabled = false;
        base.IUpdate();
    }

    public void PlayOtherAnimations(int state)
    {
        foreach (var cheerer in OtherAnimations) cheerer.Play($"anim{state}");
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var cheerer in OtherAnimations)
            for (int state = 0; state < 2; state++) check.NeedsClip(nameof(OtherAnimations), cheerer, $"anim{state}");
    }

    protected override Steps Reward()
    {
        PlayOtherAnimations(1);
        iSystem.Audio.PlayOneShot(buzzerSound);
        Print();
        yield return Wait.Seconds(SecondsOfCheer);
        PlayOtherAnimations(0);
    }

    /// <summary>Prints a prize, also for other games. While the last one has not been taken away, that hops instead.</summary>
    public void Print()
    {
        if (printer.Value is not { } machine) return;
        if (machine.bottleParent.Thing is { } last) last.Squash();
        else
        {
            machine.i = Stage.Random.Next(machine.bottles.Count);
            machine.Dispense();
        }
    }
}

/// <summary>A hose of a <see cref="FGFMiniGameManager"/>. At its fire it sprays for a while before it counts.</summary>
public sealed class FGFMiniGameMazeCrayon : IMazeCrayon
{
    const float SecondsToSpray = 7;

    /// <summary>Plays "anim0" at rest and "anim1" when it has arrived.</summary>
    [Own] public Animator animator = null!;

    /// <summary>Heard while it is led on.</summary>
    [SoundKey] public string? crayonSound;

    [Own] AudioSource voice = null!;
    TimedTask? cor;

    public override void Init()
    {
        base.Init();
        voice = Node.GetOrAddComponent<AudioSource>();
        animator.Play("anim0");
    }

    /// <summary>It sounds as long as its line grows.</summary>
    public override void IUpdate()
    {
        int drawn = _lineRenderer.points.Count;
        base.IUpdate();
        bool isDrawing = IsSelected && isInteractive && _lineRenderer.points.Count > drawn;
        if (!isDrawing) voice.Stop();
        else if (!voice.IsPlaying) iSystem.Audio.PlayOn(voice, crayonSound, endlessly: true);
    }

    /// <summary>It runs on the screen, so that a maze that is put away meanwhile is solved all the same.</summary>
    protected override void OnArrived() => cor ??= _mazeManager?.Run(PlayWinAnimation());

    Steps PlayWinAnimation()
    {
        animator.Play("anim1");
        yield return Wait.Seconds(SecondsToSpray);
        if (!IsDestroyed) _mazeManager?.CrayonReachedDestination();
    }
}

/// <summary>A thing that brings the mazes as their screen does.</summary>
public sealed class IOScreenTap : IOSimple
{
    /// <summary>The screen whose mazes it brings.</summary>
    public Link<FGFMiniGameManager> GameManager;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlayPickSound();
        GameManager.Value?.OpenCanvas();
        return true;
    }
}
