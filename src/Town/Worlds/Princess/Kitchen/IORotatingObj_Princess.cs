namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>
/// A thing that hangs or stands in its rack at one angle, and is carried and put down at another. It may hold a liquid: its layer "filler".
/// </summary>
public class IORotatingObj_Princess : IOSObject_Princess
{
    /// <summary>Its degrees against the clock while it is carried, and wherever it is put but in its rack.</summary>
    public float rot;

    /// <summary>Its degrees against the clock in its rack.</summary>
    public float startRot;

    /// <summary>Only its picture turns, and not the whole thing.</summary>
    public bool child;

    /// <summary>The liquid. Transparent is empty.</summary>
    [Own] public SpriteRenderer? filler;

    TimedTask? changing;
    Tint colourToCome;

    /// <summary>The size of its box, as it was drawn.</summary>
    public float sizeX { get; private set; }

    public float sizeY { get; private set; }

    /// <summary>The picture that turns by itself.</summary>
    [field: Own]
    public Node childTransform { get; private set; } = null!;

    public override bool IsAtRest => base.IsAtRest && changing is not { IsRunning: true };

    /// <summary>What hangs casts no shadow on the ground.</summary>
    protected override bool Stands => base.Stands && Parent is not IEStand_Princess;

    /// <summary>The degrees of whatever turns.</summary>
    public float Turn
    {
        get => child ? childTransform.LocalTurn : LocalRotation;
        set
        {
            if (child) childTransform.LocalTurn = value;
            else LocalRotation = value;
        }
    }

    public override void Init()
    {
        base.Init();
        childTransform = spriteRenderer?.Node ?? Node;
        (sizeX, sizeY) = (MainCollider.shape.Size.X, MainCollider.shape.Size.Y);
        filler?.tint = default;
        if (child) Turn = rot;
    }

    public override void OnSelected()
    {
        base.OnSelected();
        LeaveRack();
    }

    /// <summary>However it has left its rack: its boxes and its picture are those of a carried thing again.</summary>
    public void LeaveRack()
    {
        SetInteracteeCollider(sizeX, sizeY);
        SetObjectRotation();
    }

    /// <summary>Boxes turn with the whole thing. If only the picture turns, they get the size that it then has.</summary>
    public virtual void SetInteracteeCollider(float x, float y)
    {
        if (!child) return;
        foreach (var box in (Collider[])[MainCollider, TouchCollider, InteracteeCollider])
            box.shape = Shape.Box(box.shape.Offset, new(x, y));
    }

    /// <summary>Turns it as it is carried.</summary>
    public virtual void SetObjectRotation() => Turn = rot;

    /// <summary>After so many seconds its liquid has that colour.</summary>
    public virtual Steps FadeIn(Tint colour, float duration)
    {
        colourToCome = colour;
        for (float seconds = 0; seconds <= duration; seconds += Stage.TickSeconds) yield return Wait.Frame;
        if (filler?.tint == colour) yield break;
        filler?.tint = colour;
        if (colour.A > 0) Squash(1.5f);
    }

    /// <summary>Begins to fill it with a liquid. Whoever pours or drinks asks anew at every tick, and it is done once.</summary>
    public void FillLiquid(Tint colour, float duration)
    {
        if (changing is { IsRunning: true } && colourToCome == colour) return;
        RunAnew(ref changing, FadeIn(colour, duration));
    }

    /// <summary>Nothing more goes in.</summary>
    public bool isFilled() => filler?.tint.A == 1;

    /// <summary>What is just being poured is in already, and what is drunk is gone.</summary>
    [Saved("liquid", OnlyIfSet = true)]
    Tint? Liquid
    {
        get => (changing is { IsRunning: true } ? colourToCome : filler?.tint) is { A: > 0 } liquid ? liquid : null;
        set => filler?.tint = value!.Value;
    }
}
