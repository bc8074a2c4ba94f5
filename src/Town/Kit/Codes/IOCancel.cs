namespace Wuvi.Kit.Codes;

/// <summary>A key that empties the display.</summary>
public sealed class IOCancel : IODailer
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Press("");
        return true;
    }
}
