namespace Wuvi.Kit.Media;

/// <summary>A music deck for a party.</summary>
public sealed class DJPlayer : IORadio;
