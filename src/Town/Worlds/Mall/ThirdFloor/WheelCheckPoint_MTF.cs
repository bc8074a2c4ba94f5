namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>The needle of the wheel, or one of several: what is under it when the wheel has come to rest is won.</summary>
public sealed class WheelCheckPoint_MTF : IOTapTarget
{
    /// <summary>The toy that it was last shown.</summary>
    public int counter { get; private set; }

    public void Overlap(Toy_MTF toy, int index, Node place, string sound)
    {
        if (OverLapping(toy))
        {
            this.GiveInto(place, toy.InstantiateObject).Squash(-3);
            PlaySound(sound);
        }
        counter = index;
    }

    public bool OverLapping(Toy_MTF? toy) => toy != null && IsOverlapAABB(toy);

    protected override void OnEnable()
    {
        base.OnEnable();
        CheckActions.checkAction += Overlap;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CheckActions.checkAction -= Overlap;
    }
}
