namespace Wuvi.Worlds.StoneAge;

/// <summary>Bats that fly up at a tap, and soon hang in their old place again.</summary>
public sealed class IOBatsFlying : IOSimpleTap, IStartsAnew
{
    const float SecondsInTheAir = 4;

    /// <summary>The state to which they return.</summary>
    public int initialState { get; private set; }

    public override void Init()
    {
        base.Init();
        (isStatic, initialState) = (true, currentState);
        onReleaseFilter.RemoveInteractors(ID.WALL, ID.GROUNDSURFACE, ID.GAP);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isUsedUp = base.OnTap(point, pointerId);
        Run(RevertToInitialState());
        return isUsedUp;
    }

    public Steps RevertToInitialState()
    {
        yield return Wait.Seconds(SecondsInTheAir);
        ChangeTo(initialState);
    }

    /// <summary>Nobody finds them in the air.</summary>
    public override void FromJSON(JsonNode? node) { }
}

/// <summary>A toy dinosaur. It stands on the floor or on its own chair, and on no shelf.</summary>
public sealed class IODino : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.DINO;
        onReleaseFilter.RemoveInteractors(ID.GROUNDSURFACE, ID.GAP);
    }
}

/// <summary>A chair for one toy dinosaur.</summary>
public sealed class IOChairDino : IOChair
{
    public override void Init()
    {
        id = ID.DINOCHAIR;
        onReleaseFilter.AddInteractors(ID.DINO);
        animator = Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing is IODino;
}
