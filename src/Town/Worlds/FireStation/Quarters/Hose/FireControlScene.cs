namespace Wuvi.Worlds.FireStation.Quarters.Hose;

/// <summary>One picture of a fire, which a tap makes large.</summary>
public sealed class FireControlScene : IOTapTarget
{
    const int Pieces = 40;

    /// <summary>The flames in the picture.</summary>
    [Own] public List<FireParticle> fire = [];

    /// <summary>Flies about when all flames are out.</summary>
    [Own] public Particles confetti = null!;

    /// <summary>All flames are out, and that has been told.</summary>
    public bool IsFireExtinguish { get; private set; }

    /// <summary>Asked whenever the hose has left a flame.</summary>
    public void IsFireExtinguished()
    {
        if (IsFireExtinguish || fire.Count == 0 || !fire.TrueForAll(flame => flame.IsOut)) return;
        IsFireExtinguish = true;
        PlayWinParticlesyatem();
        Node.GetAbove<FireControlMinigameManager>()?.Win();
    }

    public void PlayWinParticlesyatem() => confetti.Burst(Pieces);
}
