namespace Wuvi.Kit.Toys;

/// <summary>A winged dinosaur, whose wings can change their colour.</summary>
public sealed class IODinoWings : IOSimple
{
    /// <summary>What shows the wings.</summary>
    [Own] public SpriteRenderer lwingObject = null!, rwingObject = null!;

    /// <summary>The wings in their other colour.</summary>
    public Sprite lWing = null!, rWing = null!;

    /// <summary>The number of the magic that changes them.</summary>
    public int wingID;

    public override void Init()
    {
        base.Init();
        id = ID.DINO;
    }

    public void SetSprite() => (lwingObject.sprite, rwingObject.sprite) = (lWing, rWing);
}
