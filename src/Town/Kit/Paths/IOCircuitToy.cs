using Wuvi.Characters;

namespace Wuvi.Kit.Paths;

/// <summary>A figure on a perch that goes round a ring, at a tap or when somebody comes. It plays "anim1", then "anim0".</summary>
public sealed class IOCircuitToy : IOTapTarget
{
    const float Eagerness = 6, Notices = 2;
    const int Laps = 2;

    /// <summary>The ring. The figure goes one point a tick, so the spacing is its speed.</summary>
    [Own] public PathPlacer ring = null!;

    /// <summary>What goes round; drawn looking to the right.</summary>
    [Own] public Node figure = null!;

    Vector3 perch;
    TimedTask? trip;
    bool hadCompany = true;

    public bool IsGoingRound => trip is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        perch = figure.LocalPosition;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        SetOff();
        return true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        bool hasCompany = iSystem.IsRestoring;
        foreach (var person in iSystem.Node.All<CharacterBehaviour>())
            hasCompany |= !person.inPalette && Math.Abs(person.Position.X - Position.X) < Notices;
        if (hasCompany && !hadCompany && !iSystem.IsRestoring) SetOff();
        hadCompany = hasCompany;
    }

    public void SetOff()
    {
        if (!IsGoingRound) trip = Run(GoRound());
    }

    Steps GoRound()
    {
        ring.UpdatePoints();
        var points = Array.ConvertAll(ring.GetPathPoints, figure.Parent!.ToLocal);
        Get<Animator>()?.Play("anim1");
        try
        {
            yield return Wait.For(figure.Approach(ring.points[0].AsVector2(), Eagerness));
            for (int step = 0; step < Laps * points.Length; step++)
            {
                var next = points[step % points.Length].SetZ(perch.Z);
                figure.LocalScale = new(next.X < figure.LocalPosition.X ? -1 : 1, 1);
                figure.LocalPosition = next;
                yield return Wait.Frame;
            }
            yield return Wait.For(figure.Approach(figure.Parent.ToWorld(perch).AsVector2(), Eagerness));
        }
        finally
        {
            (figure.LocalPosition, figure.LocalScale) = (perch, Vector2.One);
            Get<Animator>()?.Play("anim0");
        }
    }
}
