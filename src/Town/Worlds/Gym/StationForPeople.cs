using Wuvi.Characters;

namespace Wuvi.Worlds.Gym;

/// <summary>
/// A piece of the gym on which people stand, wherever on it they are let go: the first at its middle, others beside them.
/// </summary>
public abstract class StationForPeople : IOTapTarget
{
    const float Elbowroom = 1.1f, LocalZ = -1;
    const int Places = 3;

    /// <summary>How far right of the box's middle the first of them stands.</summary>
    [Span] public float localX;

    /// <summary>How far above the box's upper edge the feet are.</summary>
    [Span] public float localY = -2.6f;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    float Middle => MainCollider.Bounds.Centre.X + localX;

    public override void Init() => (id, isStatic) = (ID.STANDING, true);

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => Node.HeldObjects().Count(other => other != thing) < Places;

    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>It says no to a baby too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter;

    /// <summary>To a free place, first in the middle.</summary>
    protected override void Receive(IObject thing)
    {
        float way = WayBeside(thing);
        float[] places = [Middle, Middle + way, Middle - way];
        var others = Node.HeldObjects().Where(other => other != thing).Select(other => other.PlaceAtRest.X).ToList();
        StandAt(places.FirstOrDefault(x => !others.Exists(other => Math.Abs(other - x) < Elbowroom / 2), places[1]), thing);
    }

    /// <summary>To where they were.</summary>
    public override void PutBack(IObject thing)
    {
        bool wasBeside = Math.Abs(thing.Position.X - Middle) > Elbowroom * 0.75f;
        StandAt(wasBeside ? Middle + WayBeside(thing) : Middle, thing);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        this.OnceGone(child, StepToMiddle);
    }

    /// <summary>Whoever is left alone stands in the middle again, also one who was still on the way down.</summary>
    void StepToMiddle()
    {
        if (Node.HeldObjects() is not [var someone]) return;
        var middle = Node.ToLocal(someone.PositionAfterSettingBottom(Top + localY).SetX(Middle));
        if (!someone.IsSelected) someone.MoveTo(middle.SetZ(LocalZ), isLocal: true);
    }

    /// <summary>Somebody has come, or is there again.</summary>
    protected abstract void Take(CharacterBehaviour someone);

    /// <summary>From the middle to the next place, on the side from which somebody comes.</summary>
    float WayBeside(IObject someone) => MathF.CopySign(Elbowroom, someone.Position.X - Middle);

    void StandAt(float x, IObject someone)
    {
        var landing = someone.Bottom < Top ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction();
        someone.SetParent(this);
        var place = Node.ToLocal(someone.PositionAfterSettingBottom(Top + localY).SetX(x));
        someone.MoveTo(place.SetZ(LocalZ), landing, isLocal: true);
        Take((CharacterBehaviour)someone);
    }
}
