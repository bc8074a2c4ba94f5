namespace Wuvi.Core.Holders;

/// <summary>It may lay a blanket over all of a person but the head. What is below that is out of reach.</summary>
public interface ITucksIn
{
    bool TucksIn { get; }
}

/// <summary>
/// Takes one sleeper, with the node "BedSheet" in front of it. It saves nothing: a sleeper remembers its bed and lies down again.
/// </summary>
public class IEBed : IEntity, ITucksIn
{
    const float SheetInFront = 0.02f;

    /// <summary>The sleeper's head lies to the right.</summary>
    public bool rightOriented;

    /// <summary>The sleeper stays upright, as in a bed seen from above.</summary>
    public bool isVertical;

    /// <summary>The size of a sleeper in an upright bed.</summary>
    public float vertcalScale = 1;

    /// <summary>Where the sleeper lies: the middle of the mattress's top. A third number is its depth.</summary>
    [Place] public Vector3 sleepPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>It takes babies only.</summary>
    public bool isBabyOnly;

    /// <summary>The sleeper's legs are not drawn: a wide skirt or a giant's feet would stick out of the blanket.</summary>
    public bool disableLegs;

    /// <summary>It plays "anim1", which tucks in, when a sleeper comes and "anim0" when anything leaves.</summary>
    public bool playAnimOnHandle;

    /// <summary>Heard when a sleeper comes.</summary>
    [SoundKey] public string? CharSleepSound;

    protected Link<IObject> currentCharacter;
    [Own] protected Node? bedSheet;
    [Own] protected Animator? anim;

    public override Aim Aim => Aim.At;

    public override float CatchesUpTo(IObject thing) => float.NegativeInfinity;

    public bool TucksIn => playAnimOnHandle || bedSheet != null;

    public override void Init()
    {
        id = ID.BED;
        bedSheet = Node.Find("BedSheet");
        anim = Get<Animator>();
    }

    public IObject? GetCharacter() => currentCharacter;

    public bool IsCharacterPresent() => currentCharacter.Value != null;

    public override bool Suits(IObject thing) => thing.IsCharacter && !(isBabyOnly && thing.IsGrownCharacter);

    public override bool Accepts(IObject thing) => !IsCharacterPresent();

    /// <summary>A cot says no to a grown-up too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject interactee)
    {
        interactee.SetParent(this);
        currentCharacter = interactee;
        var offset = interactee.Get<SleepPoint>()?.sleepPoint ?? default;
        var slide = LerpFunction.GetSlideFunction();
        if (disableLegs) slide.OnFinish = sleeper => (sleeper as IInhabitant)?.ToggleLegs(false, false);
        interactee.MoveTo(sleepPoint - new Vector3(rightOriented ? offset.X : -offset.X, offset.Y, 0), slide, isLocal: true);
        bedSheet?.LocalPosition = bedSheet.LocalPosition.SetZ(sleepPoint.Z - SheetInFront);
        iSystem.Audio.PlayOneShot(CharSleepSound);
        if (playAnimOnHandle) anim?.Play("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (currentCharacter.Value is { } sleeper && sleeper == child)
        {
            if (isVertical) sleeper.LocalScale = sleeper.OwnSize;
            if (disableLegs) (sleeper as IInhabitant)?.ToggleLegs(true, true);
            currentCharacter = null;
            this.LetOutOfVehicle(sleeper);
        }
        if (playAnimOnHandle) anim?.Play("anim0");
    }

    /// <summary>A bed that has a GUID of its own answers none, so that its sleeper wakes up beside it.</summary>
    public override string GetPrefabGuidForStaticObject() => prefabGuid == "" ? base.GetPrefabGuidForStaticObject() : "";
}
