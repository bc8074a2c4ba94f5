using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// A vessel with a neck: carried, it meets others with that. It pours what was last poured into it, and people drink from it.
/// </summary>
public abstract class OpenVessel : IOLiquidFiller
{
    /// <summary>From the lower edge of a leaning neck, where its stream begins, to the middle: that goes into a mouth.</summary>
    static readonly Vector2 LipToMiddle = new(0, 0.08f);

    /// <summary>The shape with which it meets others while it is carried.</summary>
    [Own] public Collider openCollider = null!;

    /// <summary>It is full at first.</summary>
    public bool fillAtStart;

    public override void Init()
    {
        base.Init();
        openCollider.Enabled = false;
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
        SetFillerPropertyBlock(fillAtStart ? 1 : 0, liquidColor);
    }

    public override void SetNewInteracteeCollider() => MeetWith(openCollider);

    public override void SetDefaultInteracteeCollider() => MeetWith(TouchCollider);

    public override bool FillCarrier(Tint colour)
    {
        liquidColor = colour;
        return base.FillCarrier(colour);
    }

    public override bool OnHoverEnter(IEntity interactor) =>
        interactor is CharacterMouth mouth ? !IsCarrierEmpty && mouth.OpenMouth(this) : base.OnHoverEnter(interactor);

    /// <summary>At a mouth that stays open, until the last drop, which is praised.</summary>
    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHover(interactor);
        if (IsCarrierEmpty || !mouth.OpenMouth(this)) return false;
        base.OnHover(interactor);
        if (IsCarrierEmpty) mouth.Chew(liquidColor);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        ForgetSounds();
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Liquid() != null) liquidColor = GetLiquidColor;
    }

    protected override Vector2? PlaceToPour(IEntity entity) =>
        entity is CharacterMouth mouth ? mouth.Node.Position.AsVector2() - LipToMiddle : base.PlaceToPour(entity);

    protected override bool HoversByFinger(IEntity entity) => entity is IMouth || base.HoversByFinger(entity);

    void MeetWith(Collider model) =>
        (InteracteeCollider.Node.LocalPosition, InteracteeCollider.shape) = (model.Node.LocalPosition, model.shape);
}
