namespace Wuvi.Core.Holders;

/// <summary>The everyday container: a bowl, a plate, a drawer's inside.</summary>
public class IOBasket : IOContainer
{
    public override void Init()
    {
        base.Init();
        id = ID.BASKET;
        onReleaseFilter.AddInteractors(
            ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES, ID.SIMPLE, ID.GAP, ID.BASKET, ID.CONVEYOR_BELT);
    }

    public void RemoveChildren()
    {
        foreach (var held in Child) held.DestroySceneObject();
        Child.Clear();
    }
}
