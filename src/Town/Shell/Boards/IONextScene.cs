namespace Wuvi.Shell.Boards;

/// <summary>A signpost that points on along the street. A tap only makes it nod.</summary>
public class IONextScene : IOTapTarget
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        return true;
    }
}
