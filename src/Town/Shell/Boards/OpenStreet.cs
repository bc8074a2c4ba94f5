using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

/// <summary>
/// The street around a world's house. Whoever taps it wants to go on along it: the arrow that leads there springs up. Whoever pulls it
/// is led there, and on to the next house.
/// </summary>
public sealed class OpenStreet : IOTapTarget
{
    const float Spring = 1.5f, LeastPull = 1.5f;

    float pressedAt;

    /// <summary>A board that is longer than the view is scrolled instead.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (iSystem.scrollingListner is { } view && view.RightLimit > view.LeftLimit) return null;
        pressedAt = point.X;
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        float pull = point.X - pressedAt;
        if (Math.Abs(pull) <= LeastPull) return this;
        GameManager_2.Instance.OnBack();
        GameManager_2.Instance.Run(GoOn(-Math.Sign(pull)));
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId) => this;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        GameManager_2.Instance.backButton.Node.Flourish.Stretch = new(Spring);
        return true;
    }

    /// <summary>The street moves on while the curtain opens.</summary>
    static Steps GoOn(int houses)
    {
        yield return Wait.Until(() => !SceneBuilder.Instance.IsSceneLoading && !Stage.Current.IsCovered);
        (SceneBuilder.Instance.GetInteractiveSystem() as WorldSelectionScreen)?.GoOn(houses);
    }
}
