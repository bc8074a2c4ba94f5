namespace Wuvi.Shell.Gifts;

/// <summary>A toy as one picture, larger than life, that can be neither touched nor saved.</summary>
public sealed class GiftPicture : Component
{
    /// <summary>How many times its true size.</summary>
    public float magnified = 1;

    public void Show(IObject gift)
    {
        var sprite = Node.GetOrAddComponent<SpriteRenderer>().sprite = Sprite.Portrait(gift.Node, magnified);
        Stage.Screen?.Prepare([sprite]);
    }
}
