namespace Wuvi.Kit.Codes;

/// <summary>A key that writes its number behind the others, as long as the display has room.</summary>
public sealed class IO_Input : IODailer
{
    const int Room = 6;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        string shown = text.Value?.text ?? "";
        Press(shown.Length < Room ? shown + Digits : shown);
        return true;
    }
}
