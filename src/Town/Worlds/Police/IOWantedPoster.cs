namespace Wuvi.Worlds.Police;

/// <summary>Shows who is wanted. It belongs on the outline with the same number, and hangs on every light board.</summary>
public sealed class IOWantedPoster : IOSimple
{
    /// <summary>The number of its outline.</summary>
    public int pieceId;

    public override void Init()
    {
        base.Init();
        id = ID.XRAYPRINT;
        onReleaseFilter.AddInteractors(ID.XRAYBOARD);
    }
}
