namespace Wuvi.Core.Barriers;

/// <summary>How barriers send a thing elsewhere.</summary>
static class Sending
{
    public static LerpFunction Slide() => new(Easing.Linear, 0.1f);

    /// <summary>Sends a thing sliding to a place, where it settles on whatever lies there.</summary>
    public static void SlideAndRelease(this IObject thing, Vector3 target)
    {
        var slide = Slide();
        slide.OnFinish = arrived => arrived.OnReleased();
        thing.MoveTo(target, slide);
    }
}
