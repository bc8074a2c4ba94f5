using Wuvi.Characters;

namespace Wuvi.Kit.Seats;

/// <summary>
/// The seat of a small spaceship: its rider shrinks, and has no legs behind the hull. However they leave, both come back.
/// </summary>
public sealed class IOSpaceChair : IOChair
{
    /// <summary>How large its rider is drawn; 1 is their own size.</summary>
    public float scaleLimit = 1;

    /// <summary>Whether refused things are sent to its foot.</summary>
    public bool onObstructHandle = true;

    public IOSpaceChair() => disableLegs = true;

    TimedTask? resizing;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        var rider = (CharacterBehaviour)thing;
        resizing ??= rider.Run(Resize(rider, scaleLimit * Facing));
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        var rider = leaver == child.Value ? leaver as CharacterBehaviour : null;
        var size = Vector2.Abs(leaver.Node.LocalScale);
        base.OnChildRemoved(leaver);
        if (rider == null) return;
        resizing?.Stop();
        resizing = null;
        rider.LocalScale = size;
        rider.Run(Resize(rider, Vector2.One));
    }

    public override bool Obstructs(IObject thing) => onObstructHandle && base.Obstructs(thing);

    public override bool Suits(IObject thing) => base.Suits(thing) && thing.IsGrownCharacter;

    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) && thing.IsCharacter;

    /// <summary>A tick later, when the rider has taken up the pose of a sitter or of one who is carried.</summary>
    static Steps Resize(CharacterBehaviour rider, Vector2 size)
    {
        yield return Wait.Frame;
        rider.LocalScaleLerped = size;
    }
}
