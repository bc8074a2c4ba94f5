namespace Wuvi.Worlds.Mall.SecondFloor;

static class Gliding
{
    /// <summary>Glides to a place beside it, ever more slowly, with so much progress a second. It keeps its depth.</summary>
    public static Steps _LocalPosLerp(this Link<Node> moving, Vector3 target, float speed)
    {
        for (float progress = 0; progress < 1;)
        {
            progress = Math.Min(progress + speed * Stage.TickSeconds, 1);
            if (moving.Value is not { } node) yield break;
            node.LocalPosition = Vector3.Lerp(node.LocalPosition, target.SetZ(node.LocalPosition.Z), progress);
            yield return Wait.Frame;
        }
    }
}
