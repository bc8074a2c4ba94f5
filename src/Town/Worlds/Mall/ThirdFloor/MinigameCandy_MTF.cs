namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>A sweet that falls behind the glass of a <see cref="CandyCollectionMinigam_MTF"/>. No finger can take it.</summary>
public sealed class MinigameCandy_MTF : IOTapTarget
{
    const float Lowest = -1.3f, HeapStep = 0.12f, HeapFoot = 0.25f, SizeInBasket = 0.75f;
    const int HeapWidth = 5;

    /// <summary>How fast it falls, in world units a second.</summary>
    public float objectSpeed = 1;

    /// <summary>The game in which the sweet falls.</summary>
    [Own] public CandyCollectionMinigam_MTF manager = null!;

    /// <summary>What it can land in.</summary>
    [Own] public IObject busket = null!;

    /// <summary>Heard when it lands in the basket, and when it does not.</summary>
    [SoundKey] public string? collectSound, missSound;

    public void Movement() => Run(Move());

    public bool OverLapping(IEntity? entity) => entity != null && IsOverlapAABB(entity);

    Steps Move()
    {
        for (float y = LocalPosition.Y; y > Lowest;)
        {
            y -= objectSpeed * Stage.TickSeconds;
            LocalPosition = LocalPosition.SetY(y);
            if (OverLapping(busket))
            {
                LandInBasket();
                yield break;
            }
            yield return Wait.Frame;
        }
        manager.maxCandy--;
        manager.PlaySound(missSound ?? "");
        Node.Destroy();
    }

    /// <summary>Heaps the candy up in the basket, so that those that are in it already are still seen.</summary>
    void LandInBasket()
    {
        int others = busket.Node.GetAllBelow<MinigameCandy_MTF>().Count;
        manager.PlaySound(collectSound ?? "");
        SetParent(busket);
        LocalPosition = new((others * 2 % HeapWidth - HeapWidth / 2) * HeapStep, HeapFoot + others / HeapWidth * HeapStep, LocalPosition.Z);
        LocalScale = new(SizeInBasket);
        busket.Squash(2);
    }
}
