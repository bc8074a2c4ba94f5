namespace Wuvi.Kit.Shooting;

/// <summary>
/// Something that shoots at one of several targets. As long as it is loaded, a row of dots shows where it would hit, and goes on to the
/// next target every two seconds.
/// </summary>
public abstract class ILauncher : IObject, IStartsAnew
{
    const int Dots = 6;
    const float SecondsAtATarget = 2, HopHeight = 0.35f;

    /// <summary>A dot of the row that shows where it would hit.</summary>
    public Template targetptobj = null!;

    [Own] readonly List<Node> targetptobjlist = [];
    TimedTask? aiming;

    /// <summary>The target that it aims at, counted from 0.</summary>
    protected int pathno { get; private set; }

    /// <summary>Where the shot begins, and how near it flies.</summary>
    protected abstract Node Muzzle { get; }

    /// <summary>The targets, in the order in which it aims at them.</summary>
    protected abstract IReadOnlyList<IObject> Targets { get; }

    /// <summary>The child has chosen the target, so that it aims at no other.</summary>
    protected virtual bool StaysOnTarget => false;

    /// <summary>The spot on a target that is hit.</summary>
    protected virtual Vector2 SpotOf(IObject target) => target.MainCollider.Bounds.Centre;

    /// <summary>How far the way to a target rises above the straight line, in the middle.</summary>
    protected virtual float RiseOf(Vector2 way) => 0;

    /// <summary>It is loaded: aims at that target, then at the next.</summary>
    public void CreatePath(int target = 0)
    {
        aiming?.Stop();
        pathno = target;
        aiming = Run(Generatepath());
    }

    /// <summary>It is empty again.</summary>
    protected void StopAiming()
    {
        aiming?.Stop();
        StatePathObjects(false);
    }

    /// <summary>Shows or hides the dots.</summary>
    public void StatePathObjects(bool shown) => targetptobjlist.ForEach(dot => dot.Show(shown));

    /// <summary>Sends the ball from dot to dot, in as many equal hops as there are ways between them.</summary>
    /// <param name="onHop">Told of each hop, and of how far it leads.</param>
    protected Steps Shoot(Node ball, float seconds, Action<Vector2>? onHop = null)
    {
        aiming?.Stop();
        float depth = Muzzle.Position.Z;
        // Loaded again meanwhile, it moves the dots.
        var way = targetptobjlist.ConvertAll(dot => dot.Position.AsVector2());
        for (int hop = 1; hop < way.Count; hop++)
        {
            Vector2 from = way[hop - 1], to = way[hop];
            onHop?.Invoke(to - from);
            yield return Wait.For(Tween(Stage.TickSeconds / seconds * (Dots - 1), progress =>
                ball.Position =
                    new(Vector2.Lerp(from, to, progress) + Vector2.UnitY * (MathF.Sin(progress * MathF.PI) * HopHeight), depth)));
        }
    }

    /// <summary>There is one such round at a time, however fast the child shoots.</summary>
    Steps Generatepath()
    {
        // Whatever it aims at has its place only when the scene is made.
        yield return Wait.Frame;
        InstantiatePathObject();
        StatePathObjects(Targets.Count > 0);
        while (Targets.Count > 0)
        {
            ShowPath();
            yield return Wait.Seconds(SecondsAtATarget);
            if (!StaysOnTarget) pathno = (pathno + 1) % Targets.Count;
        }
    }

    /// <summary>The dots, once.</summary>
    void InstantiatePathObject()
    {
        while (targetptobjlist.Count < Dots) targetptobjlist.Add(targetptobj.Instantiate(Node));
    }

    void ShowPath()
    {
        Vector2 from = Muzzle.Position.AsVector2(), to = SpotOf(Targets[pathno]);
        float rise = RiseOf(to - from);
        for (int place = 0; place < Dots; place++)
        {
            float along = place / (Dots - 1f);
            targetptobjlist[place].Position =
                new(Vector2.Lerp(from, to, along) + Vector2.UnitY * (4 * rise * along * (1 - along)), Muzzle.Position.Z);
        }
    }
}
