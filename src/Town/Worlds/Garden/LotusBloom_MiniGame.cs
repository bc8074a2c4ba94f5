using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Garden;

/// <summary>
/// Leaves on a pond, each with several looks, of which one is its own. When every leaf shows that, they make room for a flower each.
/// With the last flower taken off, the leaves come back in disorder.
/// </summary>
public sealed class LotusBloom_MiniGame : Component
{
    /// <summary>The leaves in order. The first look is the first leaf's own, and so on.</summary>
    [Own] public List<LeafTap_MiniGame> leafArr = [];

    /// <summary>The flower that each leaf makes room for.</summary>
    public Template lotus = null!;

    int[] tempArr = [];
    TimedTask? bloom, restart;

    /// <summary>Nobody can turn the leaves until the flowers are gone.</summary>
    internal bool IsFrozen =>
        bloom is { IsRunning: true } || restart is { IsRunning: true } || leafArr.Exists(leaf => leaf.HasFlower || leaf.IsBare);

    public void CheckCompletion()
    {
        if (!IsFrozen && leafArr.TrueForAll(leaf => leaf.isCorrect)) bloom = Run(Bloom());
    }

    /// <summary>A flower has been taken off a leaf.</summary>
    public void CheckRestart()
    {
        Log.Info("inside CheckRestart");
        int count = leafArr.Count(leaf => leaf is { IsBare: true, HasFlower: false });
        if (count < leafArr.Count || bloom is { IsRunning: true }) return;
        Log.Info($"count :: {count}");
        if (restart is not { IsRunning: true }) restart = Run(DelayStart());
    }

    /// <summary>
    /// For each leaf, when all are as an earlier visit has left them, perhaps just after the last right tap or without any flower.
    /// </summary>
    internal void Resume()
    {
        if (bloom is not { IsRunning: true } && leafArr.Exists(leaf => leaf.IsDue)) bloom = Run(OpenFlowers());
        CheckCompletion();
        CheckRestart();
    }

    protected override void Awake() => SetUp();

    protected override void Check(SettingsCheck check)
    {
        foreach (var leaf in leafArr)
            if (Math.Max(leaf.States.Count, leaf.totalStates) < leafArr.Count)
                check.Mistake(nameof(leafArr), $"{leaf.Name} has fewer looks than there are leaves");
    }

    /// <summary>In an order that is not the right one yet.</summary>
    void SetUp()
    {
        tempArr = [.. Enumerable.Range(0, leafArr.Count)];
        do Stage.Random.Shuffle(tempArr);
        while (leafArr.Count > 1 && tempArr.Index().All(entry => entry.Item == entry.Index));
        foreach (var (place, leaf) in leafArr.Index())
        {
            (leaf.correctLeafNo, leaf.currentState) = (place, tempArr[place]);
            leaf.ShowPictures(true);
            leaf.UpdateState();
            leaf.StartGame(this);
        }
    }

    Steps Bloom()
    {
        yield return Wait.Seconds(0.5f);
        foreach (var leaf in leafArr)
        {
            leaf.ShowPictures(false);
            leaf.IsDue = true;
        }
        yield return Wait.For(OpenFlowers());
    }

    Steps OpenFlowers()
    {
        foreach (var leaf in leafArr.Where(leaf => leaf.IsDue))
        {
            yield return Wait.Seconds(0.5f);
            leaf.Carry(leaf.Produce(lotus, leaf.Position));
        }
    }

    Steps DelayStart()
    {
        yield return Wait.Seconds(1);
        Log.Info("DelayStart");
        SetUp();
    }
}
