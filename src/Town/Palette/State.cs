namespace Wuvi.Palette;

/// <summary>Where a drawer at the lower edge is: gone with its handle, shut or open.</summary>
public enum State { NA = -1, Hidden, Visible }
