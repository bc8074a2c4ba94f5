using Wuvi.Kit.Light;

namespace Wuvi.Worlds.Workshop;

/// <summary>A picture that changes unseen: a tap closes the view, and shows it again with the next look.</summary>
public sealed class ChangingPicture : IOSimpleTap
{
    TimedTask? change;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (change is not { IsRunning: true }) change = Run(Change(Get<TransitionManager>()!));
        return true;
    }

    Steps Change(TransitionManager view)
    {
        yield return Wait.For(view.FadeOut());
        ChangeTo(currentState + 1);
        yield return Wait.For(view.FadeIn());
    }
}
