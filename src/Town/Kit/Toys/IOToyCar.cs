using Wuvi.Characters;

namespace Wuvi.Kit.Toys;

/// <summary>A toy car: while it is pulled along it faces the way it goes, shows its lights and puffs smoke.</summary>
public sealed class IOToyCar : IObject
{
    const float PuffSeconds = 0.2f, WheelDegreesPerUnit = 200;

    /// <summary>A step shorter than this is a resting or trembling finger, which must not turn the car.</summary>
    const float LeastStep = 0.01f;

    /// <summary>The car faces to the right; else to the left.</summary>
    public bool isPointingRight = true;

    /// <summary>All of its picture. This is what turns round, for holders set the size of the car itself.</summary>
    [Own] public Node chassis = null!;

    /// <summary>Shown while it drives.</summary>
    [Own] public Node headLight = null!;

    /// <summary>The smoke that it puffs at its exhaust.</summary>
    [Own] public Particles? smoke;

    /// <summary>The wheels, which roll as it drives.</summary>
    [Own] public List<Node> wheels = [];

    /// <summary>Heard when it is picked up.</summary>
    [SoundKey] public string? pickSound = SoundManager.PickUp;

    double nextPuff;

    public override void Init()
    {
        id = ID.TOYCAR;
        headLight.Show(false);
        onReleaseFilter.AddInteractors(
            ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES, ID.BASKET, ID.CHAIR, ID.DUSTBIN,
            ID.CONVEYOR_BELT, ID.GIFTPAPER, ID.GAP);
    }

    public override void PlayPickSound() => iSystem.Audio.PlayOneShot(pickSound);

    public override bool Passes(IEntity obstructor) => obstructor is CharacterBehaviour;

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (IsSelected) Drive(position.X - Position.X);
        return base.OnPositionUpdate(position);
    }

    public override void OnReleased()
    {
        headLight.Show(false);
        base.OnReleased();
    }

    [Saved("right")]
    bool PointsRight
    {
        get => isPointingRight;
        set
        {
            if (value != isPointingRight) TurnRound();
        }
    }

    void Drive(float step)
    {
        headLight.Show(true);
        if (Math.Abs(step) < LeastStep) return;
        if (step > 0 != isPointingRight)
        {
            TurnRound();
            Squash();
        }
        foreach (var wheel in wheels) wheel.Flourish.Turn -= Math.Abs(step) * WheelDegreesPerUnit;
        if (Stage.Time < nextPuff) return;
        nextPuff = Stage.Time + PuffSeconds;
        smoke?.Emit(smoke.Node.Position.AsVector2());
    }

    void TurnRound()
    {
        isPointingRight = !isPointingRight;
        chassis.LocalScale *= new Vector2(-1, 1);
    }
}
