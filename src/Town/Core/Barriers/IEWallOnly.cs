namespace Wuvi.Core.Barriers;

/// <summary>A stretch of wall that takes only what hangs on walls, and lifts it onto its upper edge.</summary>
public sealed class IEWallOnly : IEWall
{
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!interactee.isWallMount || interactee.Bottom > Top + Collider.Slack) return false;
        interactee.MoveTo(interactee.PositionAfterSettingBottom(Top).SetZ(FootZ));
        return true;
    }
}
