using Wuvi.Characters;

namespace Wuvi.Kit.Holders;

/// <summary>A place to step onto, which fills with smoke or steam while something is there.</summary>
public class SmokeChamber : IEGroundSurface
{
    /// <summary>Where the last arrival stands, from the node.</summary>
    [Span] public float xPos = 0.3026193f;

    /// <summary>The smoke, which is shown while something is there.</summary>
    [Own] public Node? smoke;

    /// <summary>Nothing more comes in while a person is there.</summary>
    public bool handleSingleCharacter;

    public override void Init()
    {
        base.Init();
        id = ID.COUNTER_SURFACE;
        smoke?.Show(false);
    }

    public bool IsCharacterPresent() => Node.Children.Any(child => child.Get<CharacterBehaviour>() != null);

    public override bool Suits(IObject thing) => true;

    public override bool Accepts(IObject thing) => !handleSingleCharacter || !IsCharacterPresent();

    /// <summary>From above it lands with a bounce, from below it slides in.</summary>
    protected override void Receive(IObject interactee)
    {
        var landing = interactee.Bottom < Top ? LerpFunction.GetSlideFunction() : new LerpFunction(Easing.EaseOutBounce, Stage.TickSeconds);
        interactee.SetParent(this);
        var seat = SeatOf(interactee);
        xPos = seat.X;
        interactee.MoveTo(seat, landing, isLocal: true);
        Spread();
    }

    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        smoke?.Show(true);
    }

    public override void OnChildRemoved(IEntity child) => smoke?.Show(Node.HeldObjects().Count > 0);
}
