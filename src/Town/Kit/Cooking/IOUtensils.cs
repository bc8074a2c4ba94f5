using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>A pan or pot: what is in it browns by degrees while it stands over a fire.</summary>
public class IOUtensils : IODish
{
    /// <summary>Where the food lies; a third number is its depth.</summary>
    [Place] public Vector3 restPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>The colour that its food takes on in the end.</summary>
    public Tint cookedColor = new(0.74f, 0.5f, 0.28f);

    /// <summary>Heard while it cooks.</summary>
    [SoundKey] public string? cookingSound;

    [Own] AudioSource? audioS;
    TimedTask? browning;

    /// <summary>The objects in it.</summary>
    public List<IObject> obj => Held;

    public bool HasFood => obj.Exists(thing => thing is IOEatable);

    public bool IsCooking => browning is { IsRunning: true };

    protected override Vector3 Line => restPoint;

    public override void Init()
    {
        base.Init();
        id = ID.UTENSILS;
        onReleaseFilter.AddInteractors(ID.STOVE);
        if (iSystem.Audio.GetAudioClip(cookingSound) != null) audioS = Node.GetOrAddComponent<AudioSource>();
    }

    public override bool Accepts(IObject thing) => !(Parent is IOStove { Burns: true } && thing.ComesBackRaw());

    protected override void Receive(IObject thing)
    {
        Hold(thing);
        if (Parent is IOStove { NeedsFire: true } stove && !thing.IsComingBack) stove.knob?.Light();
        FollowFire();
    }

    public override void OnChildAttached(IEntity child) => FollowFire();

    public override void OnChildRemoved(IEntity child)
    {
        FollowFire();
        (Parent as IOStove)?.knob?.GoOutIfUnused();
        base.OnChildRemoved(child);
    }

    /// <summary>Cooks or rests, as its food and the fire below it say.</summary>
    public void FollowFire()
    {
        if (!HasFood || Parent is not IOStove { Burns: true }) Stop();
        else if (!IsCooking) browning = Run(ChangeColor());
    }

    /// <summary>What is half brown stays so.</summary>
    public void Stop() => browning?.Stop();

    /// <summary>It sizzles on when all is done.</summary>
    Steps ChangeColor()
    {
        try
        {
            Get<Animator>()?.PlayIfItHas("cooks");
            if (iSystem.Audio.GetAudioClip(cookingSound) is { } clip) audioS?.Play(clip, SoundManager.BelowTheTune, endlessly: true);
            while (true)
            {
                foreach (var food in obj.OfType<IOEatable>()) food.BrownTowards(cookedColor);
                yield return Wait.Seconds(Browning.StepSeconds);
            }
        }
        finally
        {
            Get<Animator>()?.PlayIfItHas("rests");
            audioS?.Stop();
        }
    }
}
