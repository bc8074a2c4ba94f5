namespace Wuvi.Shell.Screens;

/// <summary>Gives a decoration a size of its own at every visit.</summary>
public sealed class RandomizeScalingAndFlip : Component
{
    /// <summary>The least factor by which its size may differ from the drawn one.</summary>
    public float lowerBound;

    /// <summary>The greatest factor by which its size may differ from the drawn one.</summary>
    public float upperBound;

    /// <summary>Whether it is mirrored as well.</summary>
    public bool canFlip;

    protected override void Awake()
    {
        if (upperBound > lowerBound) Node.LocalScale *= Stage.RandomBetween(lowerBound, upperBound);
        else Log.Info("Scale range is not set");
        if (canFlip) Node.LocalScale *= new Vector2(-1, 1);
    }
}
