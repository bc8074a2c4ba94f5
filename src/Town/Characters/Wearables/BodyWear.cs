namespace Wuvi.Characters.Wearables;

/// <summary>A garment: folded while it lies about, unfolded on a hanger.</summary>
public class BodyWear : IOSimple
{
    /// <summary>Its look on a hanger, with the pivot in the middle.</summary>
    public Sprite? hanged;

    Sprite? folded;

    public override void Init()
    {
        base.Init();
        id = ID.BODY_WEAR;
        onReleaseFilter.AddInteractors(ID.HANGER);
        folded = GetSprite();
    }

    public void ShowHanging()
    {
        if (hanged != null) Show(hanged, Shape.Box(hanged.Bounds));
    }

    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        Show(folded, MainCollider.shape);
        base.SetParent(newParent, parentTransform);
    }

    void Show(Sprite? look, Shape touchable) => (_renderer!.sprite, TouchCollider.shape) = (look, touchable);
}
