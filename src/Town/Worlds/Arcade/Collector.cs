using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Arcade;

/// <summary>
/// The basket of the cracker game, a <see cref="LoosePart"/>. Dragged or steered along the bottom of the box, it catches what comes in
/// through its opening.
/// </summary>
public sealed class Collector : IObject
{
    const float LowestInBox = 1, HighestInBox = 2.5f, SteeringSpeed = 9;
    const int MostAtOnce = 5;

    /// <summary>Its game, which sets this itself.</summary>
    [Own] public CrackerMiniGame? miniGame;

    /// <summary>The basket's opening, through which it catches.</summary>
    [Own] public Collider checkCollider = null!;

    /// <summary>Heard when a cracker comes in.</summary>
    [SoundKey] public string? collectSound;

    [Own] readonly List<Collider> inOpening = [];

    /// <summary>The arrows have it: it stays where they leave it, and catches there.</summary>
    bool isSteered;

    public override void Init()
    {
        id = ID.COLLECTOR;
        onReleaseFilter.AddInteractors(ID.CRACKER);
    }

    public void SetMiniGame(CrackerMiniGame game) => miniGame = game;

    /// <summary>One tick's way to the left (-1) or right (+1).</summary>
    public void Steer(int direction)
    {
        if (IsSelected || IsMoving) return;
        isSteered = true;
        Position += Vector3.UnitX * direction * SteeringSpeed * Stage.TickSeconds;
    }

    /// <summary>A finger somewhere else takes it, and it comes to below that finger.</summary>
    public IObject? ComeTo(Vector2 point, int pointerId)
    {
        if (OnPointerDown(point, pointerId) == null) return null;
        offset.X = 0;
        return this;
    }

    public void GoHome()
    {
        isSteered = false;
        Get<LoosePart>()!.GoHome();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!isSteered) return;
        foreach (var cracker in GetCastedInteractors().OfType<Cracker_MiniGame>()) OnHoverEnter(cracker);
        WatchOpening();
    }

    public override void OnSelected()
    {
        isSteered = false;
        base.OnSelected();
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (miniGame?.MiniGameCollider.Bounds is not { } box) return base.OnPositionUpdate(position);
        var (least, most) = (box.Min + Vector2.UnitY * LowestInBox, new Vector2(box.Right, box.Bottom + HighestInBox));
        return base.OnPositionUpdate(new(Vector2.Clamp(position.AsVector2(), least, most), position.Z));
    }

    public override void OnMoved(Vector2 moveVector)
    {
        base.OnMoved(moveVector);
        if (IsSelected) WatchOpening();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not Cracker_MiniGame { isFallingFromAbove: true } cracker) return base.OnHoverEnter(interactor);
        cracker.Collected();
        Squash(2);
        return true;
    }

    /// <summary>What is caught is gone, and must not keep it from the next.</summary>
    public override bool OnHover(IEntity interactor) => interactor is not Cracker_MiniGame && base.OnHover(interactor);

    public override bool IsOverlapAABB(IEntity other) => InteracteeCollider.Bounds.Overlaps(other.MainCollider.Bounds);

    /// <summary>Only crackers count towards the few that it notices, for the whole room lies behind the panel.</summary>
    void WatchOpening()
    {
        Stage.Colliders.Touching(checkCollider, inOpening);
        var crackers = inOpening.Select(hit => iSystem.GetIEntityByInstanceId(hit.InstanceId)).OfType<Cracker_MiniGame>();
        foreach (var cracker in crackers.Take(MostAtOnce).Where(cracker => !cracker.isFallingFromAbove))
        {
            cracker.isFallingFromAbove = true;
            iSystem.Audio.PlayOneShot(collectSound);
        }
        inOpening.Clear();
    }
}
