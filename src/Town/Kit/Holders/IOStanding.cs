using Wuvi.Characters;

namespace Wuvi.Kit.Holders;

/// <summary>A spot on which one person stands. It can make that person a part of what it belongs to.</summary>
public class IOStanding : IOTapTarget, IHidesHands
{
    const float TallerOffset = 2.3f;

    /// <summary>Where the feet are; a third number is the depth.</summary>
    [Place] public Vector3 slotPoint;

    /// <summary>The box of what it belongs to grows by whoever stands here.</summary>
    public bool IscolliderSet;

    /// <summary>It is behind a counter that hides the hands.</summary>
    public bool hidesHands;

    [Own] Shape? lowerBox;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    IObject? Owner => Node.Parent?.Parent?.GetAbove<IObject>();

    public override void Init()
    {
        (isStatic, id) = (true, ID.STANDING);
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public bool HidesHand(bool isLeft) => hidesHands;

    public override bool Accepts(IObject thing) => !Node.HeldObjects().Exists(someone => someone.IsCharacter);

    /// <summary>It says no to a baby too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject interactee)
    {
        interactee.SetParent(this);
        float feet = interactee.Position.Y - interactee.Bottom;
        Log.Info(Name);
        if (IscolliderSet && Owner is { } owner)
        {
            lowerBox = owner.MainCollider.shape;
            var size = lowerBox.Size + new Vector2(0, interactee.MainCollider.shape.Size.Y);
            owner.MainCollider.shape = Shape.Box(lowerBox.Offset.SetY(TallerOffset), size);
        }
        interactee.MoveTo(slotPoint + feet * Vector3.UnitY, isLocal: true);
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (lowerBox != null) Owner?.MainCollider.shape = lowerBox;
        lowerBox = null;
        (child as CharacterBehaviour)?.StopPerformingAt(this);
    }
}
