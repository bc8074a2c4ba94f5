namespace Wuvi.Core.Touch;

/// <summary>Lets a layer swing about its pivot: a little all the time, and more when the room is flung.</summary>
public sealed class Sway : Component, ILateUpdates
{
    /// <summary>A child's fling is a third of the fastest that the room measures; it should get the whole swing.</summary>
    const float Eagerness = 3;

    /// <summary>How far a hard fling swings it.</summary>
    public float degrees = 6;

    /// <summary>How many degrees it swings by itself.</summary>
    public float breeze;

    float phase, thrown;

    public void LateUpdate()
    {
        float push = Math.Clamp(Eagerness * (Node.GetAbove<InteractiveSystem>()?.scrollingListner.Displace ?? 0), -1, 1);
        thrown = float.Lerp(thrown, push * degrees, 0.3f);
        Node.Flourish.Turn = thrown + breeze * (float)Math.Sin(Stage.Time * 1.7 + phase);
    }

    protected override void Awake() => phase = Stage.RandomBetween(0, MathF.Tau);
}
