namespace Wuvi.Worlds.Hospital;

/// <summary>The slider of a heartbeat's line. Somewhere on its way is the place at which that is clean.</summary>
public sealed class WaveformSlider : IOSimple, IStartsAnew
{
    const float FromTheEnds = 0.5f, FromTheGoal = 0.5f;

    /// <summary>It never leaves this box, which is wider than 2 units.</summary>
    [Own] public Collider area = null!;

    /// <summary>The heartbeat's line that it cleans.</summary>
    [Own] public WaveForms wave = null!;

    /// <summary>The x in the room at which the line is clean.</summary>
    public float solution { get; private set; }

    public override void Init() => id = ID.WAVEFORMSLIDER;

    /// <summary>It stays where it is let go, and never comes before what else is there.</summary>
    public override void OnSelected() => PlayPickSound();

    public override void OnReleased() { }

    /// <summary>Hides a new place and goes somewhere else, so far away that there is something to do.</summary>
    public void SetPosition()
    {
        var box = area.Bounds;
        solution = Stage.RandomBetween(box.Left + FromTheEnds, box.Right - FromTheEnds);
        float x;
        do x = Stage.RandomBetween(box.Left, box.Right);
        while (Math.Abs(x - solution) < FromTheGoal);
        if (iSystem.IsReady) MoveTo(Position.SetX(x));
        else Position = Position.SetX(x);
        wave.SetDistortion(Math.Abs(x - solution));
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        wave.SetDistortion(Math.Abs(Position.X - solution));
        return base.OnPositionUpdate(area.Bounds.Nearest(position).SetZ(Position.Z));
    }
}
