namespace Wuvi.Worlds.Bank;

/// <summary>
/// A robot that rides along a row of pads. It goes to the one that is tapped, or to which a shelf calls it, from pad to pad. What is asked
/// of it on its way it does afterwards, the last wish only. It is found again on the pad where it was left.
/// </summary>
public sealed class IEPathFollowRobot : IEntity
{
    const float SecondsToThink = 0.3f, NearEnough = 0.25f, InFront = 0.1f;

    /// <summary>The figure that moves. Its triggers are "Tap", as it sets off, and "Idle".</summary>
    [Own] public Node robot = null!;

    /// <summary>Its lower edge gives the depth on the way.</summary>
    [Own] public Collider robotCollider = null!;

    /// <summary>World units a second.</summary>
    public float robotSpeed = 10;

    /// <summary>The pads in their order; the first is its home.</summary>
    public Links<IORobotDias> diases = new();

    /// <summary>Heard on the way.</summary>
    [SoundKey] public string? tapSound = "RestaurantScene_Robot";

    [Own] Animator _robotAnimator = null!;
    Vector2 _robotOffset;
    int _currentDias;
    Link<IORobotDias> wish;
    TimedTask? trip;

    /// <summary>The pad on which it stands. Writing it puts it there at once.</summary>
    public int CurrentDias
    {
        get => _currentDias;
        set
        {
            _currentDias = value;
            robot.Position = new(PlaceOn(diases[value]), diases[value].Position.Z - InFront);
        }
    }

    public override void Init()
    {
        id = ID.PATH_FOLLOW_ROBOT;
        onReleaseFilter.Reset();
        _robotAnimator = robot.Get<Animator>()!;
        GroundShadow.Under(robot);
        if (diases.Count == 0) return;
        _robotOffset = (robot.Position - diases[0].Position).AsVector2();
        foreach (var pad in diases)
        {
            pad.SetISystem(iSystem);
            pad.controller = this;
        }
        CurrentDias = 0;
    }

    public void OnDiasTapped(IORobotDias target)
    {
        wish = target;
        if (trip is not { IsRunning: true }) trip = Run(FulfilWishes());
    }

    public void TogglePathGlowAnim(bool glows)
    {
        foreach (var pad in diases)
            if (glows) pad.PlayAnim();
            else pad.StopAnim();
    }

    public bool CheckRobotReachedToInitialPos(IORobotDias pad) => pad == diases[0];

    [Saved("dias")]
    int PadItStandsOn
    {
        get => _currentDias;
        set
        {
            if (value < 1 || value >= diases.Count) return;
            CurrentDias = value;
            TogglePathGlowAnim(true);
            diases[_currentDias].StopAnim();
        }
    }

    Vector2 PlaceOn(IORobotDias pad) => pad.Position.AsVector2() + _robotOffset;

    Steps FulfilWishes()
    {
        while (wish.Value is { } target)
        {
            wish = null;
            yield return Wait.For(RideTo(target));
        }
    }

    Steps RideTo(Link<IORobotDias> target)
    {
        yield return Wait.Seconds(SecondsToThink);
        TogglePathGlowAnim(true);
        int goal = diases.ToList().FindIndex(pad => pad == target.Value);
        if (goal < 0 || goal == _currentDias) yield break;

        iSystem.Audio.PlayOneShot(tapSound);
        _robotAnimator.SetTrigger("Tap");
        while (_currentDias != goal) yield return Wait.For(RideToNext(_currentDias + Math.Sign(goal - _currentDias)));
        _robotAnimator.SetTrigger("Idle");
        iSystem.Audio.Stop();
        diases[goal].StopAnim();
        if (CheckRobotReachedToInitialPos(diases[goal])) TogglePathGlowAnim(false);
    }

    Steps RideToNext(int next)
    {
        Vector2 start = PlaceOn(diases[_currentDias]), end = PlaceOn(diases[next]);
        float seconds = Vector2.Distance(start, end) / robotSpeed;
        for (float elapsed = 0; Vector2.Distance(robot.Position.AsVector2(), end) > NearEnough; )
        {
            elapsed += Stage.TickSeconds;
            robot.Position = new(Vector2.Lerp(start, end, Math.Min(1, elapsed / seconds)), robot.Position.Z);
            robot.Position = robot.Position.SetZ(OwnFloor.GetZOrder(robotCollider.Bounds.Bottom));
            yield return Wait.Frame;
        }
        CurrentDias = next;
    }
}
