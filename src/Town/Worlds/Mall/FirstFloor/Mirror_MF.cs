using Wuvi.Characters;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// A looking glass. Whoever is put before it glides to its mark; food may have a look as well. Its clip "anim1" is what they see,
/// "anim0" the empty glass, and "tapped" what a finger sees in that.
/// </summary>
public sealed class Mirror_MF : IOTapTarget
{
    /// <summary>The mark to which people glide.</summary>
    [Own] public Node placePos = null!;

    Link<IObject> held;

    public IObject? Obj => held;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.COOKING_POT, true);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Obj != null) return false;
        Get<Animator>()?.RestartIfItHas("tapped");
        return true;
    }

    public override bool Suits(IObject thing) => thing.id == ID.EATABLE || thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => true;

    /// <summary>People too, though only its mat is in their drop filter.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    protected override void Receive(IObject thing)
    {
        if (Obj is { } before && before != thing) this.LetFallBefore(before);
        thing.SetParent(this, placePos);
        held = thing;
        thing.MoveTo(thing.PositionAfterSettingBottom(placePos.Position.Y).SetX(placePos.Position.X).SetZ(placePos.Position.Z));
        Get<Animator>()?.Play("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == Obj)
        {
            held = null;
            Get<Animator>()?.Play("anim0");
        }
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        base.OnChildRemoved(child);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(Obj);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}
