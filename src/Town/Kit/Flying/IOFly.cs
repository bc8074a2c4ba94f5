using Wuvi.Palette;

namespace Wuvi.Kit.Flying;

/// <summary>A scene's joystick. It shows itself while a drone flies, steers that drone and lets the view follow.</summary>
public sealed class IOFly : IOTapTarget, IRunsUntilStopped
{
    const float Step = 7 * Stage.TickSeconds, SideMargin = 5, BottomMargin = 2, TopMargin = 2.84f;

    /// <summary>The view is quicker than the drone, or it would never catch up.</summary>
    const float ViewStep = 1.5f * Step;

    /// <summary>Holds the buttons, whose places count from the middle of the view. It is on the overlay during a flight.</summary>
    [Own] public Node canvas = null!;

    /// <summary>The arrows that steer the drone.</summary>
    [Own] public JoystickButtonEvent buttonUp = null!, buttonDown = null!, buttonLeft = null!, buttonRight = null!;

    /// <summary>The button that ends the flight.</summary>
    [Own] public Button buttonStop = null!;

    Link<IODrone> droneFly;
    Bounds limits;
    float ceiling;

    public override void Init()
    {
        var scene = iSystem.Get<Collider>()!.Bounds;
        ceiling = scene.Max.Y;
        limits = new(scene.Min + new Vector2(SideMargin, BottomMargin), scene.Max - new Vector2(SideMargin, TopMargin));
        buttonStop.Clicked += StopFlying;
        ShowCanvas(false);
    }

    /// <summary>The drone that it flew before lands.</summary>
    public void StartFlying(IODrone drone)
    {
        StopFlying();
        droneFly = drone;
        ShowCanvas(true);
        // The arrows would lie over one that starts at the side of the view.
        iSystem.scrollingListner.GlideTo(drone.Position.X);
    }

    public void StopFlying()
    {
        if (droneFly.Value is { } drone) drone.MoveAlong(drone.OnStop());
        droneFly = null;
        ShowCanvas(false);
    }

    void IRunsUntilStopped.Stop() => StopFlying();

    public override void IUpdate()
    {
        if (droneFly.Value is not { } drone) return;
        // It would lie over the faces in the drawer.
        canvas.Show(iSystem.gameplay.palette is not { IsShowing: State.Visible });
        var way = new Vector2(Axis(buttonLeft, buttonRight), Axis(buttonDown, buttonUp));
        if (way == default) return;

        // A drone that starts outside the limits may fly in, but is not pulled in.
        var from = drone.Position.AsVector2();
        var highest = limits.Max with { Y = Math.Min(limits.Max.Y, ceiling - drone.HeightWithRider) };
        drone.Steer(way, Vector2.Clamp(from + way * Step, Vector2.Min(limits.Min, from), Vector2.Max(highest, from)));
        float ahead = drone.Position.X - iSystem.CameraPosition.X;
        if (way.X != 0) iSystem.scrollingListner.HorizontalScrollIncrement(Math.Clamp(ahead, -ViewStep, ViewStep));
    }

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        StopFlying();
    }

    static int Axis(JoystickButtonEvent back, JoystickButtonEvent forth) => (forth.Ispressed ? 1 : 0) - (back.Ispressed ? 1 : 0);

    void ShowCanvas(bool shown)
    {
        canvas.Show(shown);
        canvas.SetParent(shown ? Stage.Overlay : Node, keepPlace: false);
    }
}
