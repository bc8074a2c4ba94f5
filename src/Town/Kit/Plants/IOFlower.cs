namespace Wuvi.Kit.Plants;

/// <summary>A flower to pluck. It opens wide in the hand, and trees take it into their crown.</summary>
public sealed class IOFlower : IOSimple
{
    const float Wide = 1.5f;

    /// <summary>Heard when it is plucked.</summary>
    [SoundKey] public string? flowerPluckSound;

    public override void Init()
    {
        base.Init();
        id = ID.FLOWER;
        onReleaseFilter.AddInteractors(ID.TREE);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        LocalScaleLerped = new(Wide);
        iSystem.Audio.PlayOneShot(flowerPluckSound);
    }

    public override void OnReleased()
    {
        LocalScaleLerped = Vector2.One;
        base.OnReleased();
    }
}
