namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>
/// The body of whatever flies off and comes back. It is saved as if it stood on its pad, and its shadow stays on the ground below it.
/// </summary>
public sealed class Airborne : Component, ILateUpdates, IComesHome
{
    const float SecondsToGetGoing = 1.5f, Fastest = 7, HeightWithoutShadow = 5;

    Vector3 home, shadowHome;
    Vector2 way;

    [Own] Node? shadow;

    Vector3 IComesHome.WayHome => home - Node.LocalPosition;

    /// <summary>From now on this is its pad, and it stands there. Its depth stays.</summary>
    public void ParkAt(Vector2 place)
    {
        Node.Position = new(place, Node.Position.Z);
        home = Node.LocalPosition;
    }

    /// <summary>Back to its pad at once.</summary>
    public void GoHome() => Node.LocalPosition = home;

    /// <summary>
    /// It needs a moment to get going, and slows down the nearer it comes: in each second it covers this share of the way that is left.
    /// </summary>
    public Steps FlyTo(Vector2 goal, float perSecond)
    {
        for (int tick = 1; Vector2.Distance(Node.Position.AsVector2(), goal) is var left && left > Approaching.NearEnough; tick++)
        {
            float thrust = Math.Min(1, tick * Stage.TickSeconds / SecondsToGetGoing);
            Node.StepTowards(goal, Math.Min(perSecond, Fastest / left) * thrust);
            yield return Wait.Frame;
        }
    }

    public void LateUpdate()
    {
        var flown = (Node.LocalPosition - home).AsVector2();
        if (flown == way) return;
        way = flown;
        if (shadow == null)
        {
            if ((shadow = Node.Parent?.Find("shadow")) == null) return;
            shadowHome = shadow.LocalPosition;
        }
        shadow.LocalPosition = shadowHome + way.X * Vector3.UnitX;
        shadow.Flourish.Alpha = Math.Clamp(1 - way.Y / HeightWithoutShadow, 0, 1);
    }

    protected override void Awake() => home = Node.LocalPosition;
}
