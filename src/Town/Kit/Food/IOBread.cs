namespace Wuvi.Kit.Food;

/// <summary>Food that merge recipes know as bread.</summary>
public class IOBread : IOEatableItem
{
    public IOBread() => mergerID = MergeID.BREAD;
}
