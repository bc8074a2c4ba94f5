namespace Wuvi.Playing;

/// <summary>A thing under a script's finger. Places are where the middle of its lower edge goes.</summary>
public sealed class Carrying(Playtime town, Finger finger, IObject thing)
{
    const float FingerSpeed = 50, TimeToLift = 0.45f, CloseEnough = 0.004f;

    public Finger Finger => finger;

    /// <summary>Lets go just above a surface, or in the middle of any other holder.</summary>
    public Playtime Onto(string name) => Onto(town.Find<IEntity>(name));

    public Playtime Onto(IEntity holder) => Over(holder).LetGo();

    public Playtime To(float x, float y) => Over(x, y).LetGo();

    /// <summary>Lets go so many drawing units above the holder's box.</summary>
    public Playtime Above(string name, float by)
    {
        var box = town.Find<IEntity>(name).MainCollider.Bounds;
        return Over(new Vector2(box.Centre.X, box.Top + by / Units.PerWorldUnit)).LetGo();
    }

    public Carrying Over(IEntity holder)
    {
        var box = holder.MainCollider.Bounds;
        return Over(holder is IEGroundSurface and not IEGround ? box.Centre.SetY(box.Top - 0.02f) : box.Centre);
    }

    public Carrying Over(float x, float y) => Over(SceneLayout.ToWorld(new(x, y)));

    public Playtime LetGo() => finger.Lift().Settle();

    /// <summary>What is out of view is reached as a child reaches it: by holding the thing at the edge.</summary>
    Carrying Over(Vector2 foot)
    {
        finger.Slide(0, -2 * Pointers.DragThreshold, 2).Rest(TimeToLift);
        for (int left = Stage.TicksIn(15), still = 0; still < 3 && left > 0; left--)
        {
            var (before, box) = (thing.Position, thing.FinalBox);
            var wanted = town.Scene.Camera.ToView(foot - new Vector2(box.Centre.X, box.Bottom) - thing.DragOffset);
            var way = wanted.SetX(Math.Clamp(wanted.X, -100, Units.View.X + 100)) - finger.Position;
            finger.MoveTo(finger.Position + way * Math.Min(1, FingerSpeed / Math.Max(way.Length(), 1)));
            still = Vector3.Distance(before, thing.Position) < CloseEnough / 4 ? still + 1 : 0;
        }
        return this;
    }
}
