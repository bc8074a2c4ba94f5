namespace Wuvi.Kit.Food;

/// <summary>An egg. Whatever hen has laid it, it can be eaten, fried and hatched.</summary>
public class Eggs : IOEatableItem
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.INCUBATOR, ID.OBJECTSWICHER);
    }
}
