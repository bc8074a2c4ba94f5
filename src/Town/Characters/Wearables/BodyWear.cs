namespace Wuvi.Characters.Wearables;

/// <summary>A whole outfit, from the shoulders to the ankles: folded while it lies about, unfolded under a finger and on a hanger.</summary>
public partial class BodyWear : Garment
{
    public static readonly string[] Bones =
    [
        "RSBlade", "RUHand", "RLHand", "RGlove", "LSBlade", "LUHand", "LLHand", "LGlove", "shirt", "lowerBody", "cape", "drape",
        "RULeg", "RLLeg", "LULeg", "LLLeg",
    ];

    /// <summary>It is made for a pregnant woman, and fits nobody else.</summary>
    public bool isPregnantCloth;

    Link<Mannequin> mannequin;

    /// <summary>What it shows while it lies about.</summary>
    [field: Own]
    List<SpriteRenderer> Folded => field ??= [.. Node.Children.Select(layer => layer.Get<SpriteRenderer>()).OfType<SpriteRenderer>()];

    public override void Init()
    {
        base.Init();
        id = ID.BODY_WEAR;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.IECLOTHS_HOLDER, ID.HANGER);
        if (characterAnimNameOnHandleByCharacter == "")
            (characterAnimNameOnHandleByCharacter, characterAnimDurationOnHandleByCharacter) = ("Wearing Any Dress_Surprise", 1.5f);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        Unfold();
    }

    public override void OnReleased()
    {
        if (Parent == null) Fold();
        base.OnReleased();
    }

    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        Fold();
        base.SetParent(newParent, parentTransform);
    }

    /// <summary>Until it is let go or handed on. Answers how far above its place its collar is then.</summary>
    public float Unfold()
    {
        if (mannequin.Value == null && iSystem.gameplay.mannequin is { } template)
        {
            var dummy = Copier.Instantiate(template.Node, Node, Position).Get<Mannequin>()!;
            dummy.SetBodyWear(this);
            (mannequin, TouchCollider.shape) = (dummy, Mannequin.Box);
            Folded.ForEach(layer => layer.Enabled = false);
        }
        return Mannequin.Collar;
    }

    void Fold()
    {
        if (mannequin.Value is not { } dummy) return;
        dummy.Node.SetActive(false);
        dummy.Node.Destroy();
        (mannequin, TouchCollider.shape) = (null, MainCollider.shape);
        Folded.ForEach(layer => layer.Enabled = true);
    }
}
