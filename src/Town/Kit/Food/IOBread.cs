namespace Wuvi.Kit.Food;

/// <summary>Food that merge recipes know as bread.</summary>
public class IOBread : IOEatableItem
{
    public override void Init()
    {
        base.Init();
        MergeId = MergeID.BREAD;
    }
}
