namespace Wuvi.Characters.Wearables;

/// <summary>Clothes for the whole body: folded while they lie about, unfolded under a finger and on a hanger.</summary>
public abstract class Outfit : Garment, IHasNeeds
{
    public static readonly string[] Bones =
    [
        "RSBlade", "RUHand", "RLHand", "RGlove", "LSBlade", "LUHand", "LLHand", "LGlove", "shirt", "lowerBody", "cape", "drape",
        "RULeg", "RLLeg", "LULeg", "LLLeg",
    ];

    Link<Mannequin> mannequin;

    /// <summary>Unfolded, as a share of the size in which an adult wears it.</summary>
    public virtual Vector2 HangingSize => new(0.8f);

    /// <summary>What it shows while it lies about.</summary>
    List<SpriteRenderer> Folded => [.. Node.Children.Select(layer => layer.Get<SpriteRenderer>()).OfType<SpriteRenderer>()];

    /// <summary>The dummy on which it unfolds, and what is left when it is taken off.</summary>
    public virtual void AddTo(Needs needs)
    {
        needs.AddByGuid(GameSystemHandler.MannequinTemplate);
        needs.AddByGuid(BodyWearHandler.NoClothes);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        Unfold();
    }

    public override void OnReleased()
    {
        if (Parent is null or IEGroundSurface) Fold();
        base.OnReleased();
    }

    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        Fold();
        base.SetParent(newParent, parentTransform);
    }

    /// <summary>Hangs it on its coat hanger until it is let go or handed on. Answers how far above its place its collar is then.</summary>
    public float Unfold()
    {
        if (mannequin.Value == null && iSystem.gameplay.mannequin is { } template)
        {
            var dummy = template.Instantiate(Node, Position).Get<Mannequin>()!;
            dummy.SetBodyWear(this);
            (mannequin, TouchCollider.shape) = (dummy, Mannequin.Box);
            Folded.ForEach(layer => layer.Enabled = false);
        }
        return Mannequin.Collar;
    }

    /// <summary>Shows it anew on its hanger, when it has been dyed there.</summary>
    protected void Redress() => mannequin.Value?.SetBodyWear(this);

    void Fold()
    {
        if (mannequin.Value is not { } dummy) return;
        dummy.Node.SetActive(false);
        dummy.Node.Destroy();
        (mannequin, TouchCollider.shape) = (null, MainCollider.shape);
        Folded.ForEach(layer => layer.Enabled = true);
    }
}
