namespace Wuvi.Kit.Seats;

/// <summary>The seat of a car that takes whoever sits down for a drive, comes back, and lets them out beside its door.</summary>
public sealed class IODriverSeat : IOChair
{
    const float SecondsToShut = 1, SecondsAway = 5, SecondsToComeBack = 3, BesideDoor = 1.2f, BeforeCar = 0.5f, StillBeside = 2.5f;

    /// <summary>The car: "anim1" drives off, "anim0" brings it back.</summary>
    [Own] public Animator? carAnimator;

    /// <summary>Its door: "anim1" opens it, "anim0" shuts it.</summary>
    [Own] public Animator? doorAnimator;

    /// <summary>How large a driver is drawn on the seat; 1 is their own size.</summary>
    public Vector2 charScaleSize = Vector2.One;

    Link<IObject> character, departed;
    TimedTask? drive;

    bool IsDriving => drive is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        doorAnimator?.PlayToEnd("anim1");
    }

    /// <summary>Nobody gets into a moving car, but a driver who is only tapped drives on.</summary>
    public override bool Accepts(IObject thing) => (!IsDriving || (thing == departed.Value && !thing.IsCarried)) && base.Accepts(thing);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        character = departed = thing;
        thing.LocalScale = charScaleSize * Facing;
        if (carAnimator != null && !IsDriving) drive = Run(Drive(carAnimator));
        Log.Info("value : True");
    }

    /// <summary>A tap on the car calls whoever has got out for another drive, as long as they stand beside it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isBeside = !IsDriving && !IsOccupied() && departed.Value is { Parent: null, IsSelected: false, IsMoving: false } last
            && Math.Abs(last.Position.X - Node.Position.X) < StillBeside;
        return isBeside && departed.Value!.OnHandleInteractor(this);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (character.Value is { } driver && driver.LocalScale != charScaleSize * Facing) driver.LocalScale = charScaleSize * Facing;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver == character.Value) character = null;
    }

    /// <summary>Whoever is taken out on the way is out, and the car comes home without them. It does not start alone.</summary>
    Steps Drive(Animator car)
    {
        doorAnimator?.Play("anim0");
        yield return Wait.Seconds(SecondsToShut);
        if (character.Value != null)
        {
            car.Play("anim1");
            yield return Wait.Seconds(SecondsAway);
            car.Play("anim0");
            yield return Wait.Seconds(SecondsToComeBack);
        }
        doorAnimator?.Play("anim1");
        LetOut();
    }

    void LetOut()
    {
        if (character.Value is not { } driver) return;
        driver.SetParent(null);
        float foot = Node.ToWorld(new(0, chairBaseLine, 0)).Y - BeforeCar;
        OwnFloor.LetFall(driver, foot, Node.Position.X + BesideDoor * Facing.X);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(carAnimator), carAnimator, "anim0", "anim1");
        check.NeedsClip(nameof(doorAnimator), doorAnimator, "anim0", "anim1");
    }
}
