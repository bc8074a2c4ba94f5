namespace Wuvi.Kit.Shopping;

/// <summary>Goods that a finger can drag but no character can hold.</summary>
public class IOHeavyShoppingObjects : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
    }
}
