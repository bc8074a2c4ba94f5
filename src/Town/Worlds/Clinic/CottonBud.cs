namespace Wuvi.Worlds.Clinic;

/// <summary>A cotton bud, which rubs white crumbs away.</summary>
public sealed class CottonBud : EyeTool
{
    protected override bool HasWorkLeft => panel.First<IOWhitespot>() != null;

    /// <summary>Ready for another eye.</summary>
    public void budinitizalization() => Node.Show(true);

    protected override void InitID() => (selfID, interactorID) = (ID.LASERBEAM, ID.WHITESPOT);
}
