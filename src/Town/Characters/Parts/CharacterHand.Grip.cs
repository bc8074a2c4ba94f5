using Wuvi.Characters.States;
using Wuvi.Characters.Variants;

namespace Wuvi.Characters.Parts;

// How a thing lies in the hand.
public sealed partial class CharacterHand
{
    const float Inwards = 0.15f;

    /// <summary>From a sleeper's neck: to the edge of the blanket, and to either side for what is in the two hands.</summary>
    const float EdgeOfBlanket = -0.05f, Aside = 0.3f;

    const float LargestHugged = 0.75f, BeforeArms = -0.01f, SecondsToSettle = 0.25f;

    /// <summary>So much of a baby looks out beyond the sleeper's neck.</summary>
    const float HeadOfInfant = 0.45f;

    Link<IObject> hugged;
    double lyingSince;

    /// <summary>The arm is still to be raised, and turns the thing along.</summary>
    public override (Vector2 Now, Vector2 AtLast) MiddleOf(IObject thing)
    {
        var (turn, size) = LieOf(thing);
        var inHand = Turned(thing.MainCollider.shape.Bounds.Centre - GripOf(thing), turn) * size;
        string raised = isLeftHand ? "HoldLeft" : "HoldRight";
        Vector3 PlaceOf(string bone, Vector2 beside = default) => character.Node.ToWorld(new Vector3(
            character.Rig.PlaceIn(raised, bone, character.Rig[bone].Bone.Pivot + Units.ToDrawing(beside)), 0));
        var atLast = character.Rig["Torso"].Node.Position + PlaceOf(Node.Name, inHand) - PlaceOf("Torso");
        return (Node.ToWorld(new Vector3(inHand, 0)).AsVector2(), atLast.AsVector2());
    }

    /// <summary>How it is turned in the hand, and whether it is mirrored.</summary>
    (float Turn, Vector2 Size) LieOf(IObject thing) => (thing.Get<RestPoint>()?.rotationInDegrees ?? 0, new(IsMirrored(thing) ? -1 : 1, 1));

    void Grip(IObject thing, bool atOnce)
    {
        var (turn, size) = LieOf(thing);
        // Mirrored at once, or it would turn round by way of nothing.
        thing.LocalScale = Vector2.Abs(thing.LocalScale) * size;
        (thing.LocalRotation, thing.LocalScaleLerped) = (turn * size.X, size);
        var place = new Vector3(-Turned(GripOf(thing), turn) * size, 0);
        if (atOnce) (thing.LocalPosition, thing.LocalScale, layerWeight) = (place, size, 1);
        else thing.MoveTo(place, new LerpFunction(Easing.Linear, 0.1f) { OnFinish = OnObjectPlacedOnHand }, isLocal: true);
    }

    /// <summary>Not yet while the dance ends in which a bed has had her: then her hands have their things back, and she still stands.</summary>
    internal bool LiesDown => character.currentBed == null ? character.IsTuckedIn : character.State is CharacterStateSleep;

    /// <summary>Below a blanket it would stick out under the bed, so a sleeper hugs it, and it looks out beside the chin.</summary>
    void UpdateHug()
    {
        if (!LiesDown || character.IsMoving) lyingSince = Stage.Time;
        // A baby climbs over only once the arm is at rest.
        bool isSettled = !LiesDown || Child is not Infant || Stage.Time - lyingSince > SecondsToSettle;
        if (Child is not { } held) hugged = null;
        else if (LiesDown != (hugged.Value == held) && isSettled && !held.IsMoving && !character.IsOnlyTouched)
        {
            if (LiesDown) Hug(held, atOnce: callingFromJSON);
            else
            {
                Grip(held, atOnce: true);
                hugged = null;
            }
            (held as Infant)?.SetTriggerForRandomIdleAnim();
        }
    }

    /// <summary>Measured in the pose and not as it breathes, or it would lie a little differently each time.</summary>
    void Hug(IObject thing, bool atOnce)
    {
        hugged = thing;
        string pose = character.currentBed == null ? CharacterStateSleep.Upright : character.State.Pose;
        string hold = isLeftHand ? "LHold" : "RHold";
        Vector2 PlaceOf(string bone, Vector2 beside = default) =>
            character.Rig.PlaceIn(pose, bone, character.Rig[bone].Bone.Pivot + beside);
        var (neck, hand, along) = (PlaceOf("head"), PlaceOf(hold), PlaceOf(hold, Vector2.UnitX) - PlaceOf(hold));
        var down = Vector2.Normalize(PlaceOf("Torso") - neck);
        float turn = float.RadiansToDegrees(MathF.Atan2(along.Y, along.X)) + (isLeftHand ? -90 : 90);

        var box = thing.MainCollider.shape.Bounds;
        var (lie, size, grip) = (0f, Math.Min(1, LargestHugged / Math.Max(box.Size.X, box.Size.Y)), box.Centre);
        var place = neck + EdgeOfBlanket * down + (isLeftHand ? Aside : -Aside) * new Vector2(-down.Y, down.X);
        if (thing is Infant)
        {
            // It sleeps along its carrier: on a mattress always at the far side, where two lie one below the other.
            bool isUpright = pose == CharacterStateSleep.Upright;
            var beside = isUpright ? new Vector2(isLeftHand ? 1 : -1, 0) : Vector2.UnitY;
            float below = !isUpright && isLeftHand && OtherHand.Child is Infant ? box.Size.Y / 2 : 0;
            (lie, size, grip) = (float.RadiansToDegrees(MathF.Atan2(down.X, -down.Y)), 1, new(0, box.Top));
            place = neck + (below - HeadOfInfant) * down + box.Size.X / 2 * beside;
        }
        thing.LocalScale = new(size);
        place -= Turned(grip * size, lie);
        if (atOnce || thing is not Infant) Lay();
        else thing.MoveAlong(Snuggle(thing, character.Node.ToWorld(new Vector3(place, 0)).AsVector2(), lie, Lay));

        void Lay() => (thing.LocalRotation, thing.LocalPosition) = (lie - turn, new(Turned(place - hand, -turn), BeforeArms));
    }

    /// <summary>Straight to its place beside the sleeper, while the arm that has held it sinks.</summary>
    Steps Snuggle(IObject thing, Vector2 place, float lie, Action lay)
    {
        try
        {
            var (start, turn) = (thing.Position.AsVector2(), thing.Node.Turn);
            float way = float.Ieee754Remainder(character.Node.Turn + lie * MathF.Sign(character.Node.Scale.X) - turn, 360);
            yield return Wait.For(IObject.Tween(Stage.TickSeconds / SecondsToSettle, progress =>
            {
                thing.Node.Turn = turn + way * progress;
                thing.Position = new(Vector2.Lerp(start, place, progress), thing.Position.Z);
            }));
        }
        finally
        {
            if (hugged.Value == thing && thing.Parent == this) lay();
        }
    }

    static void Ungrip(IObject thing)
    {
        thing.LocalScale = Vector2.Abs(thing.LocalScale);
        (thing.LocalScaleLerped, thing.LocalRotation) = (thing.OwnSize, 0);
    }

    static Vector2 Turned(Vector2 way, float degrees) => Vector2.Transform(way, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));

    /// <summary>A thing with a handle points away from the body, and the left hand is the right one's mirror.</summary>
    bool IsMirrored(IObject thing) => thing.Get<RestPoint>() is { isHandle: true } handle
        && Turned(thing.MainCollider.shape.Bounds.Centre - handle.restPoint, handle.rotationInDegrees).X > Inwards != isLeftHand;

    /// <summary>A thing that names no point is held low at its inner side, where it hides neither the face nor itself.</summary>
    Vector2 GripOf(IObject thing)
    {
        var box = thing.MainCollider.shape.Bounds;
        return thing.Get<RestPoint>()?.restPoint ?? thing.Get<HoldPoint>()?.holdPoint
            ?? new(box.Centre.X + box.Size.X * (isLeftHand ? -0.3f : 0.3f), box.Bottom + box.Size.Y * 0.3f);
    }
}
