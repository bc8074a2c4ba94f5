namespace Wuvi.Kit.Media;

/// <summary>A disc with slides for an <see cref="IOProjector_Presentation"/>.</summary>
public sealed class IO_CD : IODvd
{
    /// <summary>Which of the projector's slides it brings, from 0.</summary>
    public int cdno;

    /// <summary>In the projector a finger means that.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => Parent is not IOProjector_Presentation && base.OnTap(point, pointerId);
}
