/*
 * Keeps the engine's state while a house's PutOut leads it through its work. StartTruck must come
 * first, for it notes the flames that ScaleFire then shrinks; IsTruckAtStartPos comes last, and
 * lets a tap send the engine out again.
 */
namespace Wuvi.Worlds.FireStation.Quarters.Truck;

/// <summary>The toy engine. It plays "anim0" on the road.</summary>
public sealed class FireTruck_MiniGame : IOSimple
{
    const float ShrinkPerSecond = 0.5f, Out = 0.01f;

    /// <summary>Plays the engine's clips.</summary>
    [Own] public Animator animator = null!;

    [Own] Node? fireInstance;

    public bool isAtStart { get; private set; } = true;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>It knows where it burns.</summary>
    public override bool OnTap(Vector2 point, int pointerId) =>
        Node.GetAbove<FireControlMiniGame_Frame>()?.Burning?.OnTap(point, pointerId) == true;

    /// <summary>It is at work at those flames.</summary>
    public void StartTruck(string state, Node flames)
    {
        animator.Play(state);
        (isAtStart, fireInstance) = (false, flames);
    }

    public void IsTruckAtStartPos() => isAtStart = true;

    public void ExtinguishFire() => Run(ScaleFire());

    public Steps ScaleFire()
    {
        // Burn sets the scale to 1, so at 0.5 a second it falls below 0.01 after about two
        // seconds. With no flames noted, this ends at once.
        while (fireInstance is { LocalScale.X: >= Out } flames)
        {
            flames.LocalScale = Vector2.Max(flames.LocalScale - new Vector2(ShrinkPerSecond * Stage.TickSeconds), Vector2.Zero);
            yield return Wait.Frame;
        }
    }
}
