namespace Wuvi.Worlds.Castle.Yard;

/// <summary>A ball for the cannon.</summary>
public sealed class IOCanonBall : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.CANON_BALL;
        onReleaseFilter.AddInteractors(ID.CANON);
    }
}
