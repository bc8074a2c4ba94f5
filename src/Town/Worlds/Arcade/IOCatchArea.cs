namespace Wuvi.Worlds.Arcade;

/// <summary>The box in which the crackers fall: a press anywhere in it takes the basket.</summary>
public sealed class IOCatchArea : IOTapTarget
{
    /// <summary>The basket that comes to a press in the box.</summary>
    [Own] public Collector collector = null!;

    CrackerMiniGame Game => Node.GetAbove<CrackerMiniGame>()!;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => collector.ComeTo(point, pointerId);

    /// <summary>Whoever closes the window in the middle of a game finds the catch at the next visit.</summary>
    [Saved("caught", OnlyIfSet = true)]
    int Caught
    {
        get => Game.Caught;
        set => iSystem.Node.Run(GiveLater(value));
    }

    /// <summary>When everything else has its place again. Its panel is shut until then, so nobody tells it of the ready room.</summary>
    Steps GiveLater(int count)
    {
        yield return Wait.Until(() => iSystem.IsReady);
        Game.GivePrize(count);
    }
}
