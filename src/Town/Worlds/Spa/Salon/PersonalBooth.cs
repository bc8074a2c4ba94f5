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

    public override bool SeemsToTake(IObject thing) => thing is CharacterBehaviour;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (character != null || !Suits(interactee)) return false;
        inside = (CharacterBehaviour)interactee;
        interactee.SetParent(this);
        var mark = Node.ToWorld(restPoint);
        interactee.MoveTo(Node.ToLocal(interactee.PositionAfterSettingBottom(mark.Y).SetX(mark.X)).SetZ(restPoint.Z), isLocal: true);
        OnEntered();
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == character) inside = null;
        base.OnChildRemoved(child);
    }

    protected virtual void OnEntered() { }
}
