namespace Wuvi.Services.Ads;

/// <summary>A strip sinks in under a finger, and whoever is tapped on it hops.</summary>
public sealed class PosterStrip : Button
{
    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        Node.HopAt(ToOwnWorld(pointer.Position));
    }
}
