namespace Wuvi.Worlds.Castle.Yard;

/// <summary>A balloon to shoot at. It always comes back.</summary>
public sealed class IOBowTarget : IOTapTarget, IStartsAnew
{
    /// <summary>The bow that shoots at it, which says so itself.</summary>
    [SetByCode] public Link<IOCastleBow> castlebow;

    public override void Init()
    {
        (id, isStatic) = (ID.TARGET_ELEMENT, true);
    }

    /// <summary>A finger only makes it bob.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(3);
        PlaySound("tap");
        return true;
    }

    public void Burst() => Node.SetActive(false);

    public void ComeBack()
    {
        Node.SetActive(true);
        Squash(-4);
    }
}
