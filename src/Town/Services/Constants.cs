namespace Wuvi.Services;

public static class Constants
{
    /// <summary>Pixels, or drawing units, in a world unit.</summary>
    public const int PPU = 100;
}
