namespace Wuvi.Worlds.Jungle;

/// <summary>A rod over the water: a tap casts it, and soon a fish hangs there. It wriggles for a while before a hand can take it.</summary>
public sealed class IOFishCatcher : OneAtATime
{
    const float SecondsToBite = 0.5f;

    /// <summary>The fish that may bite.</summary>
    public List<Template> fishes = [];

    /// <summary>Where the fish hangs.</summary>
    [Own] public Node fishHolder = null!;

    /// <summary>For how many seconds it wriggles.</summary>
    public float waitForSec = 1;

    TimedTask? casting;

    /// <summary>A fish hangs on the rod.</summary>
    public bool isFish => Waiting != null;

    protected override bool IsBusy => isFish || casting is { IsRunning: true };

    public Steps InstantiateObject()
    {
        yield return Wait.Seconds(SecondsToBite);
        if (isFish) yield break;
        var fish = Offer(fishes, fishHolder);
        fish.LocalScale = Vector2.One;
        try
        {
            fish.TouchCollider.Enabled = false;
            yield return Wait.Seconds(waitForSec);
        }
        finally
        {
            if (!fish.IsDestroyed) fish.TouchCollider.Enabled = true;
        }
    }

    protected override void Begin() => casting = Run(InstantiateObject());

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (fishes.Count == 0) check.Mistake(nameof(fishes), "no fish can bite");
    }
}
