namespace Wuvi.Worlds.Fairies;

/// <summary>What a fairy drone flies on. Given away, it comes back to its place.</summary>
public sealed class FairyStone : IOSimple
{
    /// <summary>The drone that it is held over, before the hands of whoever sits there.</summary>
    protected internal override IEnumerable<IEntity> MeantFor =>
        iSystem.Node.All<FairyDrone>().Where(drone => IsCarried && drone.IsOverlapPoint(InteracteeCollider.Bounds.Centre)).Take(1);

    public override void Init()
    {
        base.Init();
        id = ID.FAIRY_STONE;
        onReleaseFilter.AddInteractors(ID.SIMPLE);
    }
}
