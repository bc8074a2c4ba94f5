using Wuvi.Characters;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>Takes in one person who can stand, a grown-up or a toddler, and does something to their looks.</summary>
public abstract class PersonalBooth(int kind) : IOTapTarget
{
    /// <summary>Where the feet are; a third number is the depth.</summary>
    [Place] public Vector3 restPoint;

    Link<CharacterBehaviour> inside;

    /// <summary>Whoever is in it.</summary>
    public CharacterBehaviour? character => inside;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = kind;
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour { id: ID.CHARACTER or ID.BABY_CHARACTER };

    public override bool Accepts(IObject thing) => character == null;

    /// <summary>It says no to an infant too.</summary>
    public override bool SeemsToTake(IObject thing) => thing is CharacterBehaviour;

    protected override void Receive(IObject thing)
    {
        inside = (CharacterBehaviour)thing;
        thing.SetParent(this);
        var mark = Node.ToWorld(restPoint);
        thing.MoveTo(Node.ToLocal(thing.PositionAfterSettingBottom(mark.Y).SetX(mark.X)).SetZ(restPoint.Z), isLocal: true);
        OnEntered();
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == character) inside = null;
        base.OnChildRemoved(child);
    }

    protected virtual void OnEntered() { }
}
