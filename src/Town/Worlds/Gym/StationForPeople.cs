using Wuvi.Characters;

namespace Wuvi.Worlds.Gym;

/// <summary>A piece of the gym on which people stand, wherever on it they are let go: the first at its middle, others beside them.</summary>
public abstract class StationForPeople : IObject
{
    const float Elbowroom = 1.1f;

    /// <summary>How far right of the box's middle the first of them stands.</summary>
    [Span] public float localX;

    /// <summary>How far above the box's upper edge the feet are.</summary>
    [Span] public float localY = -2.6f;

    /// <summary>The depth at which they are.</summary>
    public float localZ = -1;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init() => (id, isStatic) = (ID.STANDING, true);

    /// <summary>A press goes on to the room, which scrolls.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool SeemsToTake(IObject thing) => thing.IsCharacter;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not CharacterBehaviour someone || (!iSystem.IsRestoring && someone.ReachesBelow(Bottom))) return false;
        float x = PlaceFor(someone);
        var landing = someone.Bottom < Top ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction();
        someone.SetParent(this);
        var place = Node.ToLocal(someone.PositionAfterSettingBottom(Top + localY).SetX(x));
        someone.MoveTo(place.SetZ(localZ), landing, isLocal: true);
        Take(someone);
        return true;
    }

    /// <summary>Whoever is left alone stands in the middle again, also one who was still on the way down.</summary>
    protected void StepToMiddle(CharacterBehaviour someone)
    {
        var middle = Node.ToLocal(someone.PositionAfterSettingBottom(Top + localY).SetX(MainCollider.Bounds.Centre.X + localX));
        if (!someone.IsSelected) someone.MoveTo(middle.SetZ(localZ), isLocal: true);
    }

    /// <summary>Somebody has come.</summary>
    protected abstract void Take(CharacterBehaviour someone);

    /// <summary>A free place, first in the middle. Whoever comes back goes to where they were.</summary>
    float PlaceFor(CharacterBehaviour someone)
    {
        float middle = MainCollider.Bounds.Centre.X + localX, way = someone.Position.X - middle;
        float beside = middle + MathF.CopySign(Elbowroom, way), across = middle - MathF.CopySign(Elbowroom, way);
        if (iSystem.IsRestoring) return Math.Abs(way) > Elbowroom * 0.75f ? beside : middle;
        var others = Node.HeldObjects().Where(other => other != someone).Select(other => other.Position.X).ToList();
        return ((float[])[middle, beside, across]).FirstOrDefault(x => !others.Exists(other => Math.Abs(other - x) < Elbowroom / 2), beside);
    }
}
