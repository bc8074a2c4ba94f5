namespace Wuvi.Kit.Shows;

/// <summary>A figure that goes from one posture to the next, at a steady beat.</summary>
public sealed class Sliding_Posture : IObject, IStartsAnew
{
    /// <summary>One layer for each posture. Only one of them is seen.</summary>
    [Own] public Node[] postures = [];

    /// <summary>Seconds for each posture.</summary>
    public float timespace = 1;

    float timer;
    int j;

    public override void Init()
    {
        isStatic = true;
        foreach (var posture in postures) posture.SetActive(true);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        timer += Stage.TickSeconds;
        if (timer <= timespace || postures.Length == 0) return;
        for (int i = 0; i < postures.Length; i++) postures[i].Visible = i == j;
        j = (j + 1) % postures.Length;
        timer = 0;
    }
}
