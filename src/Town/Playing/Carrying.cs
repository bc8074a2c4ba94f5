namespace Wuvi.Playing;

/// <summary>A thing under a script's finger. Places are where the middle of its lower edge goes.</summary>
public sealed class Carrying(Playtime town, Finger finger, IObject thing)
{
    const float FingerSpeed = 50, SweepSpeed = 15, TimeToLift = 0.45f, CloseEnough = 0.004f;

    bool isScrolling;

    public Finger Finger => finger;

    public IObject Thing => thing;

    /// <summary>Lets go just above a surface, or in the middle of any other holder.</summary>
    public Playtime Onto(string name) => Onto(town.Find<IEntity>(name));

    public Playtime Onto(IEntity holder) => Over(holder).LetGo();

    public Playtime To(float x, float y) => Over(x, y).LetGo();

    /// <summary>Lets go so many drawing units above the holder's box.</summary>
    public Playtime Above(string name, float by) => Above(town.Find<IEntity>(name), by);

    public Playtime Above(IEntity holder, float by)
    {
        var box = holder.MainCollider.Bounds;
        return Over(new Vector2(box.Centre.X, box.Top + by / Units.PerWorldUnit)).LetGo();
    }

    public Carrying Over(IEntity holder)
    {
        var box = holder.MainCollider.Bounds;
        return Over(holder is IEGroundSurface and not IEGround ? box.Centre.SetY(box.Top - 0.02f) : box.Centre);
    }

    public Carrying Over(float x, float y) => Over(SceneLayout.ToWorld(new(x, y)));

    /// <summary>Brings its middle over the target's and keeps it there so long. It is still held afterwards.</summary>
    public Carrying HoldOver(string target, float seconds) => HoldOver(town.Find<IEntity>(target), seconds);

    public Carrying HoldOver(IEntity target, float seconds)
    {
        // At the edge of the view the room would go on passing by below it.
        do Over(Below(target.MainCollider.Bounds.Centre));
        while (isScrolling);
        finger.Rest(seconds);
        return this;
    }

    /// <summary>Moves it right across the target and back again, so many strokes in all. It is still held afterwards.</summary>
    public Carrying SweepAcross(string target, int strokes = 1)
    {
        var box = BoxOf(target);
        float reach = (box.Size.X + thing.FinalBox.Size.X) / 2 + 0.1f;
        Over(Below(box.Centre - reach * Vector2.UnitX));
        float way = 2 * reach * Units.PerWorldUnit;
        for (int stroke = 0; stroke < strokes; stroke++) finger.Slide(stroke % 2 == 0 ? way : -way, 0, (int)(way / SweepSpeed) + 1);
        return this;
    }

    public Playtime LetGo() => finger.Lift().Settle();

    Bounds BoxOf(string target) => town.Find<IEntity>(target).MainCollider.Bounds;

    /// <summary>Where its foot is when its middle is there.</summary>
    Vector2 Below(Vector2 middle) => middle - Vector2.UnitY * thing.FinalBox.Size.Y / 2;

    /// <summary>What is out of view is reached as a child reaches it: by holding the thing at the edge.</summary>
    Carrying Over(Vector2 foot)
    {
        // For a moment farther than a finger strays that only touches it.
        finger.Slide(0, -4 * Pointers.DragThreshold, 2).Slide(0, 2 * Pointers.DragThreshold, 1).Rest(TimeToLift);
        for (int left = Stage.TicksIn(15), still = 0; still < 3 && left > 0; left--)
        {
            var (before, box, view) = (thing.Position, thing.FinalBox, town.Scene.CameraPosition);
            var wanted = town.Scene.Camera.ToView(foot - new Vector2(box.Centre.X, box.Bottom) - thing.DragOffset);
            // At the upper and the lower edge the view waits for a while before it changes its level.
            bool isOnOtherLevel = !town.Scene.scrollingListner.lockY && wanted.Y != Math.Clamp(wanted.Y, 0, Units.View.Y);
            if (isOnOtherLevel) wanted.Y = Math.Clamp(wanted.Y, 0, Units.View.Y);
            var way = wanted.SetX(Math.Clamp(wanted.X, -100, Units.View.X + 100)) - finger.Position;
            finger.MoveTo(finger.Position + way * Math.Min(1, FingerSpeed / Math.Max(way.Length(), 1)));
            still = !isOnOtherLevel && Vector3.Distance(before, thing.Position) < CloseEnough / 4 ? still + 1 : 0;
            isScrolling = town.Scene.CameraPosition != view;
        }
        return this;
    }
}
