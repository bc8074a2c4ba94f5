namespace Wuvi.Kit.Food;

/// <summary>
/// Food that answers taps as well, such as a cake with candles: every tap plays the next state's clip, "anim" and its number.
/// </summary>
public sealed class IOTapEatable : IOEatableItem
{
    /// <summary>How many states there are.</summary>
    public int totalStates = 1;

    /// <summary>The state that it begins in.</summary>
    public int currentState;

    /// <summary>One sound for each state, heard when a tap leads into it.</summary>
    public List<AudioObject> tapSounds = [];

    [Own] Animator animator = null!;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>()!;
        ArriveInState();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        currentState = (currentState + 1) % totalStates;
        animator.Play($"anim{currentState}");
        iSystem.Audio.PlayOneShot(tapSounds.ElementAtOrDefault(currentState)?.Key);
        return true;
    }

    [Saved("state", AsText = true)]
    int SavedState
    {
        get => currentState;
        set
        {
            currentState = Math.Clamp(value, 0, totalStates - 1);
            ArriveInState();
        }
    }

    protected override void Check(SettingsCheck check)
    {
        if (Get<Animator>() is not { } player) check.Mistake(nameof(totalStates), "nothing shows its states: give it \"clips\"");
        else
            for (int state = 0; state < totalStates; state++) check.NeedsClip(nameof(totalStates), player, $"anim{state}");
    }

    void ArriveInState()
    {
        animator.PlayToEnd($"anim{currentState}");
    }
}
