namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>Fruit for the castle's kitchen, which does all that its other food does.</summary>
public class IOFruitObject_Princess : IOFoodObject_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.FRUIT;
    }
}
