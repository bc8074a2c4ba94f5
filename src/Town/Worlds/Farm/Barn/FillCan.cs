using Wuvi.Characters.Animals;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>
/// A milk can. Held to a cow or goat, or let go there, it fills; held to another can it fills that. A full one can be hung on the tank's
/// hose. It is found as full as it was left.
/// </summary>
public sealed class FillCan : IObject
{
    const float ShownPerTick = 0.05f;

    static readonly int[] Places =
        [ID.WALL, ID.GROUND, ID.GROUNDSURFACE, ID.GAP, ID.BOUNDARIES, ID.CHARACTER_HAND, ID.LUGGAGECARRIER, ID.CHAIR, ID.SWIMMINGPOOL];

    /// <summary>The milk, which moves between the two marks.</summary>
    [Own] public Node waterTransform = null!;

    /// <summary>The marks of an empty and of a full can.</summary>
    [Own] public Node end = null!, starts = null!;

    /// <summary>Where a hose hangs on it.</summary>
    [Place] public Vector2 restPoint;

    /// <summary>How far it reaches while it is carried; left out, as far as it can be touched.</summary>
    public Shape? newCollider;

    /// <summary>Heard while milk runs.</summary>
    [SoundKey] public string? pouringSound;

    /// <summary>The milk's way in a tick.</summary>
    [Span] public float flow = 0.05f;

    /// <summary>Drops that fall into it while it is filled.</summary>
    [Own] public Particles? stream;

    [Own] AudioSource voice = null!;
    Link<IObject> pipeNozzle;

    /// <summary>It was let go at her, and fills for as long as both stay there.</summary>
    Link<FourLeggedBehaviour> milked;
    float level;
    int runsUntil;
    OncePerTick ticks;

    [Saved("level")]
    float Level
    {
        get => level;
        set
        {
            level = Math.Clamp(value, 0, 1);
            ShowMilk(Goal);
        }
    }

    /// <summary>The milk has reached the upper mark, and not run out since: a few drops lost on the way do not matter.</summary>
    [Saved("full", OnlyIfSet = true)]
    public bool isCanFilled { get; private set; }

    float Depth => starts.LocalPosition.Y - end.LocalPosition.Y;

    public override Aim Aim => Aim.At;

    protected override Shape? CarriedReach => newCollider;

    public override void Init()
    {
        id = ID.MILK_CAN;
        onReleaseFilter.AddInteractors(ID.FOUR_LEGGED, ID.MILK_CAN);
        onReleaseFilter.AddInteractors(Places);
        voice = Node.GetOrAddComponent<AudioSource>();
        ShowMilk(Goal);
    }

    /// <summary>The picture follows, so that an emptied can is seen to run dry.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (milked.Value is { } animal)
        {
            if (level < 1 && !IsSelected && !animal.IsSelected && MainCollider.Bounds.Overlaps(animal.MainCollider.Bounds)) Fill();
            else milked = null;
        }
        float shown = waterTransform.LocalPosition.Y;
        if (shown != Goal) ShowMilk(shown + Math.Clamp(Goal - shown, -ShownPerTick, ShownPerTick));
        if (runsUntil == 0 || Stage.Frame < runsUntil) return;
        runsUntil = 0;
        stream?.playing = false;
        voice.Stop();
    }

    public override bool Suits(IObject thing) => thing is PipeNozzle;

    public override bool Accepts(IObject thing) => isCanFilled;

    public override bool OnHoverEnter(IEntity interactor) => interactor is FourLeggedBehaviour or FillCan;

    public override bool OnHover(IEntity interactor)
    {
        switch (interactor)
        {
            case FourLeggedBehaviour animal when GivesMilk(animal):
                if (ticks.IsNew(Stage)) Fill();
                return true;
            case FillCan other:
                if (!ticks.IsNew(Stage) || level <= 0) return true;
                // One of the two is heard.
                if (other.level < 1) other.Fill();
                else Run();
                Empty();
                return true;
            default:
                return false;
        }
    }

    /// <summary>It runs dry.</summary>
    protected override void Receive(IObject thing)
    {
        var nozzle = (PipeNozzle)thing;
        nozzle.SetParent(this);
        pipeNozzle = nozzle;
        nozzle.MoveTo(new(restPoint, -Units.LayerDepth), isLocal: true);
        (level, isCanFilled) = (0, false);
        nozzle.NozzleAttached();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (pipeNozzle.Value == child) pipeNozzle = null;
    }

    public override void OnSelected()
    {
        pipeNozzle.Value?.LetGoHome();
        base.OnSelected();
    }

    /// <summary>Who has no milk shakes itself.</summary>
    public override void OnReleased()
    {
        if (IsCarried && !isCanFilled && GetCastedInteractors().OfType<FourLeggedBehaviour>().FirstOrDefault() is { } animal)
        {
            if (GivesMilk(animal)) milked = animal;
            else animal.ShowRefusal();
        }
        base.OnReleased();
    }

    static bool GivesMilk(FourLeggedBehaviour animal) => animal.animalType is AnimalCategory.COW or AnimalCategory.GOAT;

    float Goal => end.LocalPosition.Y + level * Depth;

    void Fill()
    {
        if (level >= 1) return;
        level = Math.Min(1, level + flow / Depth);
        isCanFilled |= level >= 1;
        Run();
        stream?.playing = true;
    }

    void Empty()
    {
        level = Math.Max(0, level - flow / Depth);
        isCanFilled &= level > 0;
    }

    void Run()
    {
        runsUntil = Stage.Frame + 2;
        if (!voice.IsPlaying) iSystem.Audio.PlayOn(voice, pouringSound, endlessly: false);
    }

    void ShowMilk(float height) => waterTransform.LocalPosition = waterTransform.LocalPosition.SetY(height);
}
