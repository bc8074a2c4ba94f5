namespace Wuvi.Worlds.Airport.Cabin;

/// <summary>The flap of a bin over a plane's seats. It goes up for what is let go on it, if that belongs there.</summary>
public sealed class BinFlap : IOAnimatedDoor
{
    /// <summary>The bin behind it.</summary>
    [Own] public IEAirplaneShelf bin = null!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.AirplaneShelf;
    }

    public override bool Accepts(IObject thing) => CurrentState == 0 && thing.HeldAt is { } finger
        && (IsOverlapPoint(finger) || IsOverlapPoint(thing.InteracteeCollider.Bounds.Centre));

    protected override void Receive(IObject thing)
    {
        ChangeTo(1);
        Run(Stow(thing));
    }

    /// <summary>Puts a thing into the bin, once that is open.</summary>
    Steps Stow(Link<IObject> thing)
    {
        yield return Wait.Seconds(0.1f);
        if (thing.Value is { IsSelected: false, Parent: null } waiting && !waiting.OnHandleInteractor(bin)) this.LetFallBefore(waiting);
    }
}
