using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;

namespace Wuvi.Worlds.StoneAge;

/// <summary>A flat stone for food, which lies scattered all over it.</summary>
public sealed class IOPlateDerived : IOPlateSimple
{
    const int Tries = 5;

    public IOPlateDerived() => multiples = true;

    /// <summary>The food that was put on it last; none after anything else.</summary>
    public IOEatableAdvanced? child => Child.LastOrDefault();

    public override void PlayPickSound() => iSystem.Audio.PlayOneShot("plate pick up");

    public override void PlaceEatable(IObject eatable)
    {
        var others = Held;
        eatable.SetParent(this);
        eatable.LocalRotationLerped = 0;
        if (eatable.IsOnlyTouched)
        {
            Node.SpreadHeldObjects(Line.Z);
            return;
        }
        // Of a few places that chance offers, the one that hides the least of the others.
        float x = Enumerable.Range(0, Tries).Select(_ => Line.X + Stage.RandomBetween(-0.5f, 0.5f) * Room)
            .MaxBy(place => others.Select(other => Math.Abs(other.LocalPosition.X - place)).DefaultIfEmpty().Min());
        float rise = Stage.RandomBetween(-0.25f, 0.25f) * MainCollider.shape.Size.Y;
        eatable.MoveTo(SeatOf(eatable, x) + rise * Vector3.UnitY, isLocal: true);
        Node.SpreadHeldObjects(Line.Z);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        float y = thing.LocalPosition.Y, most = MainCollider.shape.Size.Y / 4;
        base.PutBack(thing);
        thing.LocalPosition += Math.Clamp(y - thing.LocalPosition.Y, -most, most) * Vector3.UnitY;
    }
}
