namespace Wuvi.Kit.Clothing;

/// <summary>Cloths that have two looks, folded and unfolded.</summary>
public static class Folding
{
    /// <summary>Shows one look in place of the other. The box of that look is the cloth's; one without a box has that area.</summary>
    public static void ShowLook(this IObject cloth, Node look, Node inPlaceOf, Shape area)
    {
        look.Show(true);
        inPlaceOf.Show(false);
        cloth.MainCollider.shape = cloth.TouchCollider.shape = cloth.InteracteeCollider.shape = look.Get<Collider>()?.shape ?? area;
    }
}
