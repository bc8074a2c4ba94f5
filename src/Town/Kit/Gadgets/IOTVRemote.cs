namespace Wuvi.Kit.Gadgets;

/// <summary>The remote of a television: each tap switches that to its next channel.</summary>
public class IOTVRemote : IOSimple
{
    /// <summary>The nearest set. A remote travels between rooms and is made anew at every visit, so no link would last.</summary>
    IOTV? tv => iSystem.Node.GetAllBelow<IOTV>().MinBy(set => Vector2.Distance(set.Position.AsVector2(), Position.AsVector2()));

    public override void Init()
    {
        base.Init();
        id = ID.TV_REMOTE;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.PlayPickSound();
        Get<Animator>()?.Restart("anim0");
        tv?.NextChannel();
        return true;
    }

    /// <summary>Its sound is its button's, heard at a tap.</summary>
    public override void PlayPickSound() { }
}
