using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>
/// A carrier that brings luggage, and waits until all of that has been taken off. Then it drives out of sight for more.
/// </summary>
public sealed class IOTransportProvider : IOTapTarget, IComesHome, IRunsUntilStopped
{
    const float TicksOfFullSpeed = 1000, SecondsToLeave = 1;
    const int MostLying = 8;

    /// <summary>What it may bring.</summary>
    public List<Template> items = [];

    /// <summary>Its trolleys; in each there is room for one piece.</summary>
    [Own] public List<IOBasket> trolleys = [];

    /// <summary>Where it gets its load, and where it is unloaded.</summary>
    [Own] public Node startPoint = null!, endPoint = null!;

    /// <summary>It covers so many thousandths of its way in a tick.</summary>
    public float moveSpeed = 5;

    /// <summary>Seconds that it needs for loading.</summary>
    public float outsideWaitTime = 2;

    /// <summary>The mask within which it is seen; left out, it is seen everywhere.</summary>
    [Own] public SpriteMask? window;

    [Own] Animator? anim;
    [Own] RollingWheels wheels = null!;
    [Own] MaskedParts? masked;
    TimedTask? trip;

    bool IsAway => trip is { IsRunning: true };

    /// <summary>Whatever is in its trolleys counts, also a toy that wants a ride.</summary>
    int childCount
    {
        get
        {
            int count = 0;
            foreach (var trolley in trolleys) count += trolley.Child.Count;
            return count;
        }
    }

    Vector3 IComesHome.WayHome => IsAway ? (endPoint.Position - Position).SetZ(0).SetY(0) : default;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
        wheels = Node.GetOrAddComponent<RollingWheels>();
        if (window != null) masked = new(window, part => IsAway && part.IsWithin(Node));
    }

    public override void IUpdate()
    {
        base.IUpdate();
        masked?.Update();
        if (!IsAway && childCount == 0 && !iSystem.IsRestoring) trip = Run(FetchLuggage());
    }

    /// <summary>One way, as fast as its load allows.</summary>
    public Steps MoveTrolley(Node newPos)
    {
        anim?.PlayIfItHas("anim1");
        float from = Position.X;
        return Tween(moveSpeed / TicksOfFullSpeed, progress =>
        {
            wheels.Sound();
            Position = Position.SetX(Easing.EaseInOutCubic(from, newPos.Position.X, progress));
        });
    }

    /// <summary>A piece into each empty trolley. Of those that lie about in the room already, the oldest comes along again.</summary>
    public void FillLuggage()
    {
        var load = Utilities.ShuffleArray(items.ToArray(), Stage.Random.Next(1, 10000));
        foreach (var (place, trolley) in trolleys.Index())
        {
            if (trolley.Child.Count > 0 || place >= load.Length) continue;
            var lying = iSystem.Things.FindAll(thing => thing is { Parent: null, IsSelected: false, IsMoving: false }
                && items.Exists(item => item.Guid == thing.PrefabGuid));
            var seat = trolley.slot?.Position ?? trolley.Position;
            var piece = lying.Count < MostLying ? this.Produce(load[place], seat) : lying[0];
            piece.Node.Position = seat;
            trolley.OnHandleInteractee(piece);
        }
        masked?.Cover(Node);
    }

    void IRunsUntilStopped.Stop()
    {
        if (!IsAway) return;
        trip!.Stop();
        if (childCount == 0) FillLuggage();
        Position = Position.SetX(endPoint.Position.X);
        anim?.PlayIfItHas("anim0");
    }

    /// <summary>With whatever has been put into it at the last moment.</summary>
    Steps FetchLuggage()
    {
        yield return Wait.Seconds(SecondsToLeave);
        GroundShadow.TakeAlong(Node);
        masked?.Cover(Node);
        yield return Wait.For(MoveTrolley(startPoint));
        FillLuggage();
        yield return Wait.Seconds(outsideWaitTime);
        yield return Wait.For(MoveTrolley(endPoint));
        anim?.PlayIfItHas("anim0");
    }
}
