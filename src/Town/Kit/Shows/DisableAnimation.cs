namespace Wuvi.Kit.Shows;

/// <summary>Plays the closing clip "anim4" on something, and hides it.</summary>
public sealed class DisableAnimation : Component
{
    const string Closing = "anim4";
    const float ClosingSeconds = 1.2f;

    /// <summary>The node that plays the closing clip and is then hidden.</summary>
    [Own] public Node closes = null!;

    /// <summary>For buttons and clips to call.</summary>
    public void OnTap() => Run(Close());

    /// <summary>Whoever has been called back meanwhile stays.</summary>
    Steps Close()
    {
        var animator = closes.Get<Animator>();
        animator?.Restart(Closing);
        yield return Wait.Seconds(ClosingSeconds);
        if (animator is null or { CurrentClip: Closing }) closes.Show(false);
    }
}
