using Wuvi.Characters;

namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>A slide down which everybody and everything goes: first to its top, then down, and off at its end.</summary>
public sealed class IESlide : IEntity, ISlide
{
    const float GlideStep = 0.1f, Slack = 0.4f;

    /// <summary>Its top and its end.</summary>
    [Own] public Node moveFrom = null!, moveTo = null!;

    /// <summary>The node under which everybody on the slide is: before its far rim and behind the near one.</summary>
    [Own] public Node content = null!;

    /// <summary>The part of the way that a second takes.</summary>
    public float speed = 0.7f;

    /// <summary>Heard on the way down.</summary>
    [SoundKey] public string? slideAudio;

    Link<IObject> leaver;

    public override Aim Aim => Aim.At;

    bool ISlide.sitOnHandle => true;

    /// <summary>How far it leans, in degrees against the clock.</summary>
    float Slope => float.RadiansToDegrees(MathF.Atan((moveTo.Position - moveFrom.Position) is var way ? way.Y / way.X : 0));

    public override void Init() => id = ID.SLIDE;

    /// <summary>Who has just got off stays there.</summary>
    public override bool Accepts(IObject thing) => thing != leaver.Value && !Node.IsWithin(thing.Node);

    /// <summary>A finger need not aim so well.</summary>
    public override float LowestFootOf(IObject thing) => Bottom - (thing.IsCarried ? Slack : 0);

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this, content);
        thing.MoveTo(PlaceOf(thing, moveFrom), new LerpFunction(Easing.Linear, GlideStep) { OnFinish = CharacterPlaced });
    }

    /// <summary>It has come to the top.</summary>
    public void CharacterPlaced(IObject rider)
    {
        if (rider.Parent == this) rider.MoveAlong(StartSliding(rider));
    }

    /// <summary>It looks for its next place, which is not the slide again.</summary>
    public void OnSlideEnded(IObject rider)
    {
        leaver = rider;
        try
        {
            rider.SetParent(null);
            rider.OnReleased();
        }
        finally
        {
            leaver = default;
        }
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IObject)?.LocalRotationLerped = 0;
    }

    /// <summary>On the way no finger stops it.</summary>
    Steps StartSliding(Link<IObject> rider)
    {
        iSystem.Audio.PlayOneShot(slideAudio);
        rider.Value?.LocalRotationLerped = Slope;
        try
        {
            rider.Value?.ToggleAllColliders(false);
            for (float progress = 0; progress <= 1 && rider.Value is { } one && one.Parent == this; progress += speed * Stage.TickSeconds)
            {
                one.Position = Vector3.Lerp(PlaceOf(one, moveFrom), PlaceOf(one, moveTo), Easing.EaseInOutQuad(0, 1, progress));
                yield return Wait.Frame;
            }
        }
        finally
        {
            rider.Value?.ToggleAllColliders(true);
        }
        if (rider.Value is { } down && down.Parent == this) OnSlideEnded(down);
    }

    /// <summary>People touch it with the seat of their trousers, things with their lower edge.</summary>
    static Vector3 PlaceOf(IObject rider, Node point)
    {
        var lowest = new Vector2(0, rider.MainCollider.shape.Bounds.Bottom);
        return point.Position - new Vector3(rider.Get<RestPoint>() is { isHandle: false } seat ? seat.restPoint : lowest, 0);
    }
}
