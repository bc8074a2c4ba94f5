namespace Wuvi.Core.Touch;

// What scrolling does to the scenery: far things lag behind, and a hard pull sets loose things swinging.
public partial class IOScrollingObject
{
    /// <summary>The tag of layers that go along with the view, the more the farther they are.</summary>
    public const string Parallax = "Parallax";

    const float HardPullPerTick = 0.25f, HarderPullPerTick = 0.35f, FastestPull = 80, Elasticity = 0.95f;

    /// <summary>The depth at which a layer goes along fully.</summary>
    public float D = 100;

    readonly List<(Link<Node> Layer, Vector3 Start)> parallaxObjects = [];
    double punchTime = double.MinValue;
    float punchStrength;
    int punchSwings;

    /// <summary>From -1 to 1: how far the last hard pull throws loose things aside right now. It dies away within a second.</summary>
    public float Displace
    {
        get
        {
            double age = Stage.Time - punchTime;
            if (age >= 1) return 0;
            float swing = float.CosPi(punchSwings * (float)age);
            return punchStrength * (1 - (float)age) * (swing < 0 ? swing * Elasticity : swing);
        }
    }

    void Wobble(float pulled, float secondsSinceLastPull)
    {
        bool isAtAnEnd = camPosition.X < LeftLimit + 0.1f || camPosition.X > RightLimit - 0.1f;
        if (isAtAnEnd || Math.Abs(pulled) <= HardPullPerTick || secondsSinceLastPull >= 0.035f) return;
        punchStrength = -Math.Clamp(RecentSpeed / FastestPull, -1, 1);
        punchSwings = Math.Abs(pulled) > HarderPullPerTick ? Stage.Random.Next(4, 6) : 3;
        punchTime = Stage.Time;
    }

    void FindParallaxLayers() =>
        parallaxObjects.AddRange(
            iSystem.Node.SelfAndDescendants().Where(node => node.Tag == Parallax).Select(node => ((Link<Node>)node, node.Position)));

    void MoveParallaxLayers()
    {
        foreach (var (layer, start) in parallaxObjects) layer.Value?.Position = start.SetX(float.Lerp(start.X, camPosition.X, start.Z / D));
    }
}
