namespace Wuvi.Shell.Boards;

/// <summary>A signpost that points on along the street. A tap only makes it swing.</summary>
public class IONextScene : IOTapTarget
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()!.Restart("tap");
        return true;
    }
}
