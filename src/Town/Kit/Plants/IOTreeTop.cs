namespace Wuvi.Kit.Plants;

/// <summary>The part of a tree that bears. A while after the last fruit was picked, new ones grow.</summary>
public sealed class IOTreeTop : IOTapTarget
{
    const string Default_FruitePluckingSound = "object picking sound";
    const float SecondsUntilCrop = 3, SecondsBetweenFruits = 0.25f, Nearer = -0.5f;

    /// <summary>The fruit that it bears.</summary>
    public Template fruits = null!;

    /// <summary>Where its fruits can hang.</summary>
    [Own] public List<Node> fruitPosition = [];

    /// <summary>How many fruits hang there at a time.</summary>
    public int fruitCount = 3;

    /// <summary>How fast a fruit grows: its progress in a second.</summary>
    public new float scalingLerpSpeed = 2;

    /// <summary>Heard when a fruit is picked.</summary>
    [SoundKey] public string? FruitePluckingSound = Default_FruitePluckingSound;

    readonly Crop child;
    TimedTask? bearing;

    public IOTreeTop() => child = new(this);

    public override void Init()
    {
        base.Init();
        id = ID.TREE_TOP;
        if (child.Count == 0) bearing = Run(Bear());
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (!child.Release(leaver)) return;
        Log.Info($"{child.Count} left on {Name}");
        iSystem.Audio.PlayOneShot(FruitePluckingSound);
        if (child.Count > 0) return;
        // Perhaps the first was picked before the second had come.
        RunAnew(ref bearing, Bear());
    }

    protected override void Check(SettingsCheck check)
    {
        if (fruitCount < 1 || fruitCount > fruitPosition.Count)
            check.Mistake(nameof(fruitCount), "it needs a fruitPosition for each fruit");
    }

    Steps Bear()
    {
        yield return Wait.Seconds(SecondsUntilCrop);
        foreach (var point in Utilities.ShuffleArray([.. fruitPosition], Stage.Random.Next(1000)).Take(fruitCount))
        {
            Run(Grow(child.Hang(fruits, point, Nearer)));
            yield return Wait.Seconds(SecondsBetweenFruits);
        }
    }

    Steps Grow(Link<IObject> grown) => Tween(scalingLerpSpeed * Stage.TickSeconds, progress =>
    {
        if (grown.Value is { } fruit && fruit.Parent == this) fruit.LocalScale = new(Math.Clamp(Easing.EaseOutBack(0, 1, progress), 0, 1));
    });
}
