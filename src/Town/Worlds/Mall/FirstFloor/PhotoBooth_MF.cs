using Wuvi.Characters;
using Wuvi.Kit.Photos;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>A photo booth for two. Its camera takes a picture of whoever is put in; a third person sends the first out.</summary>
public sealed class PhotoBooth_MF : IOTapTarget
{
    const int Places = 2;
    const float BetweenThem = 1.3f, SecondsToPose = 0.6f;

    /// <summary>Where the feet are, or the middle between two.</summary>
    [Own] public Node placePos = null!;

    /// <summary>What takes the pictures.</summary>
    [Own] public IOSimpleCamera camera = null!;

    Link<IObject> newest;

    /// <summary>Whoever came into the booth last, if they are still there.</summary>
    public IObject? item => newest;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.STANDING, true);

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        this.Invoke(Photograph, SecondsToPose);
    }

    public override void PutBack(IObject thing)
    {
        var inside = placePos.HeldObjects();
        if (inside.Count >= Places) this.LetFallBefore(inside[0]);
        thing.SetParent(this, placePos);
        newest = thing;
        StandSideBySide();
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == item) newest = null;
        StandSideBySide();
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        base.OnChildRemoved(child);
    }

    void Photograph()
    {
        if (item != null) TakePicture();
    }

    /// <summary>In the order in which they already are.</summary>
    void StandSideBySide()
    {
        List<IObject> people = [.. placePos.HeldObjects().OrderBy(someone => someone.Position.X)];
        foreach (var (place, someone) in people.Index())
        {
            float x = placePos.Position.X + (place - (people.Count - 1) / 2f) * BetweenThem;
            someone.MoveTo(someone.PositionAfterSettingBottom(placePos.Position.Y).SetX(x).SetZ(placePos.Position.Z));
        }
    }

    /// <summary>For its buttons too.</summary>
    public void TakePicture() => camera.OnTap(camera.Position.AsVector2(), EMPTY);
}
