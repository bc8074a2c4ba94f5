namespace Wuvi.Kit.Care;

/// <summary>A vial. It fills the syringe that is put into it with its own colour, twice, and is full again at the next visit.</summary>
public sealed class IOSyringeBottle : IOSimple, IStartsAnew
{
    const float NearEnough = 0.05f, LostToSyringe = 0.48f, NeedleDown = -90;

    /// <summary>The liquid in it.</summary>
    [Own] public SpriteRenderer liquid = null!;

    /// <summary>How much of its sprite shows when it is full, and when it is empty.</summary>
    public float starts = 1, ends;

    /// <summary>Where a syringe's pivot goes; a third number is its depth.</summary>
    [Place] public Vector3 syringeRestPoint;

    /// <summary>Heard while it fills a syringe.</summary>
    [SoundKey] public string? sound;

    Link<IOInjection> syringe;
    TimedTask? syringeFilling;

    public bool isEmpty => liquid.fill < ends + NearEnough;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.SYRINGEBOTTLE;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors([.. IFilter.Everyday, ID.LUGGAGECARRIER, ID.INJECTION]);
        liquid.fill = starts;
    }

    public override bool Suits(IObject thing) => thing is IOInjection;

    public override bool Accepts(IObject thing) => syringe.Value == null && !isEmpty;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        syringeFilling = Run(FillingSyringe((IOInjection)thing));
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        syringe = (IOInjection)thing;
        (thing.LocalRotation, thing.LocalPosition) = (NeedleDown, syringeRestPoint);
    }

    /// <summary>Both levels stay where they are.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child != syringe.Value) return;
        syringe = null;
        syringeFilling?.Stop();
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(syringe);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    Steps FillingSyringe(Link<IOInjection> taker)
    {
        taker.Value!.liquid.tint = liquid.tint;
        PlaySound(sound ?? "");
        while (taker.Value is { } filling && filling.Level < 1 && !isEmpty)
        {
            liquid.fill = Math.Max(ends, liquid.fill - filling.Refilling() * LostToSyringe * (starts - ends));
            yield return Wait.Frame;
        }
    }
}
