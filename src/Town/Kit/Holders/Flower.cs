namespace Wuvi.Kit.Holders;

/// <summary>A flower that sticks to a car.</summary>
public sealed class Flower : StickyNotes
{
    public override void Init()
    {
        base.Init();
        id = ID.FLOWER;
        onReleaseFilter.RemoveInteractors(ID.STICKYNOTES_HANDLER);
    }
}
