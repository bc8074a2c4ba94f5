/*
 * Mirrors the trolley through the sign of its X scale: a touch starts a heading, and each carried
 * move asks that heading which way to face.
 */
using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>Turns to face the way that it is pushed. It is drawn facing left.</summary>
public sealed class Trolley_New : IOSimple
{
    Heading heading;

    bool leftoriented => LocalScale.X > 0;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        heading = new(Position.X, !leftoriented);
        return base.OnPointerDown(point, pointerId);
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        // Moves made while nobody carries it leave its facing alone.
        if (IsCarried) Face(left: !heading.IsRightAt(position.X));
        return base.OnPositionUpdate(position);
    }

    [Saved("right", OnlyIfSet = true)]
    bool FacesRight
    {
        get => !leftoriented;
        set => Face(!value);
    }

    void Face(bool left)
    {
        // At X scale 1, Face(false) sets -1, while Face(true) changes nothing.
        if (left != leftoriented) LocalScale = new(left ? 1 : -1, 1);
    }
}
