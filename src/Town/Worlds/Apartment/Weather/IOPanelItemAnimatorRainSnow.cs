/*
 * Runs the clouds' clip, then starts a fade-in for each streak at random intervals, holds, and
 * starts the fade-outs likewise. The fades run on the streaks themselves, so PlayAnim paces their
 * starts without waiting for their ends. Hide sets the state from which a run begins: the streaks'
 * node inactive and each alpha 0.
 */
namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>Rain or snow: its streaks appear one after the other, stay, and go in the same way.</summary>
public sealed class IOPanelItemAnimatorRainSnow : IOPanelItemAnimator
{
    const float SecondsOfClouds = 1.5f, SecondsOfRain = 5, MostBetweenStarts = 0.5f, MostBetweenEnds = 0.2f, Eagerness = 3, Enough = 0.25f;

    /// <summary>The node with the streaks.</summary>
    [Own] public Node rainSnowParent = null!;

    [Own] List<SpriteRenderer> _rainSnowRenderers = [];

    public override void Init()
    {
        base.Init();
        _rainSnowRenderers = rainSnowParent.GetAllBelow<SpriteRenderer>(includeInactive: true);
        Hide();
    }

    public override void Stop()
    {
        // The sequence is stopped first, so that it cannot start another streak after Hide.
        base.Stop();
        Hide();
    }

    protected override Steps PlayAnim()
    {
        parentObject!.Show(true);
        _targetAnimator.Play(TapAnim);
        yield return Wait.Seconds(SecondsOfClouds);
        rainSnowParent.SetActive(true);
        foreach (var streak in _rainSnowRenderers)
        {
            streak.Run(ChangeRainSnowSpriteAlpha(streak, 1));
            yield return Wait.Seconds(Stage.RandomBetween(0, MostBetweenStarts));
        }
        yield return Wait.Seconds(SecondsOfRain);
        yield return Wait.Frame;
        foreach (var streak in _rainSnowRenderers)
        {
            streak.Run(ChangeRainSnowSpriteAlpha(streak, 0));
            yield return Wait.Seconds(Stage.RandomBetween(0, MostBetweenEnds));
        }
        parentObject.SetActive(false);
        yield return Wait.Frame;
        // Fade-outs stop short of 0, so the rest of the alpha is cleared here, once the weather is
        // out of sight.
        Hide();
    }

    static Steps ChangeRainSnowSpriteAlpha(SpriteRenderer streak, float goal)
    {
        // Each tick covers a share of what remains, so the change slows down and would hardly
        // reach its goal. It ends within 0.25 of it: fading in stops at 0.75 or a little above.
        while (Math.Abs(goal - streak.tint.A) > Enough)
        {
            streak.tint = streak.tint with { A = float.Lerp(streak.tint.A, goal, Stage.TickSeconds * Eagerness) };
            yield return Wait.Frame;
        }
    }

    void Hide()
    {
        foreach (var streak in _rainSnowRenderers) streak.tint = streak.tint with { A = 0 };
        rainSnowParent.SetActive(false);
    }
}
