namespace Wuvi.Worlds.Restaurant;

/// <summary>A bird that does something else at every tap, and calms down after a while.</summary>
public sealed class Bird_Gk : IOSimple
{
    /// <summary>Its clips are called so, with a number: 1, 2, 4 and so on up to <see cref="totalState"/>. 2 snaps, 4 swallows.</summary>
    public const string stateName = "Bird_Tap ";

    const int Snapping = 2, Skipped = 3, Swallowing = 4;
    const float SecondsToWake = 4, SecondsToCalm = 15;

    /// <summary>The number of its last clip.</summary>
    public int totalState;

    /// <summary>Heard at every tap.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>Plays the bird's clips; left out, the one on its own node.</summary>
    [Own] public Animator? birdAnim;

    [Own] FoodArea_Gk? dish;
    int currentState;

    public override void Init()
    {
        birdAnim ??= Get<Animator>();
        dish = Node.GetBelow<FoodArea_Gk>();
        Run(StartAnim());
        base.Init();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        currentState++;
        if (currentState < 0) currentState = totalState;
        if (currentState > totalState) currentState = 1;
        iSystem.Audio.PlayOneShot(tapSound);
        Run(EndAnim());
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        if ((birdAnim ?? Get<Animator>()) is not { } player) check.Mistake(nameof(birdAnim), "it needs \"clips\"");
        else
            for (int state = 1; state <= Math.Max(totalState, Swallowing); state++)
                if (state != Skipped) check.NeedsClip(nameof(totalState), player, stateName + state);
    }

    Steps StartAnim()
    {
        currentState = 1;
        Show(1);
        yield return Wait.Seconds(SecondsToWake);
        currentState = Snapping;
        Show(Snapping);
    }

    /// <summary>Each tap calms it down anew.</summary>
    Steps EndAnim()
    {
        if (currentState == Skipped) currentState = Swallowing;
        Show(currentState);
        yield return Wait.Seconds(SecondsToCalm);
        currentState = 1;
        Show(1);
    }

    /// <summary>With its mouth full it swallows first.</summary>
    void Show(int state)
    {
        if (dish is not { IsBeakFull: true }) birdAnim?.Restart(stateName + state);
    }
}
