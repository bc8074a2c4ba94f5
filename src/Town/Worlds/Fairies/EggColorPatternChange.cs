namespace Wuvi.Worlds.Fairies;

/// <summary>A box of paint over an egg belt. While it is down, each tap gives the egg its next colour, or its next pattern.</summary>
public sealed class EggColorPatternChange : IOSimple
{
    const float Above = 0.43f, Nearer = -0.05f, Speed = 3, SecondsBetweenNods = 2.5f;

    /// <summary>It has colours, and otherwise patterns.</summary>
    public bool isColor;

    /// <summary>The colours that an egg can have.</summary>
    public List<Tint> lst_egg_Color = [];

    /// <summary>The patterns, drawn in the space of the egg.</summary>
    public List<Sprite> lst_egg_Pattern = [];

    /// <summary>Heard when it paints.</summary>
    [SoundKey] public string? paintSound;

    Link<EGG> below;
    TimedTask? nodding;

    /// <summary>The egg under it.</summary>
    public EGG? Egg => below;

    /// <summary>The next colour or pattern.</summary>
    public int i { get; private set; }

    /// <summary>Where it hangs at rest.</summary>
    public Vector3 Originalposition { get; private set; }

    public override void Init()
    {
        base.Init();
        (isStatic, Originalposition) = (true, LocalPosition);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>Without an egg it only sways.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2);
        nodding?.Stop();
        if (Egg is not { } egg)
        {
            PlaySound("tap");
            return true;
        }
        if (isColor) Paint(lst_egg_Color, colour => egg.shell.tint == colour, colour => egg.shell.tint = colour);
        else Paint(lst_egg_Pattern, pattern => egg.coat.sprite?.Name == pattern.Name, pattern => egg.coat.sprite = pattern);
        egg.Squash();
        iSystem.Audio.PlayOneShot(paintSound);
        return true;
    }

    /// <summary>Comes down to the egg that stands there, or will in a moment.</summary>
    public void Lower(EGG egg, Vector3 place, bool atOnce)
    {
        below = egg;
        Go(Node.Parent!.ToLocal(place + new Vector3(0, Above, Nearer)), atOnce);
        RunAnew(ref nodding, NodUntilTapped());
    }

    public void Rise()
    {
        below = null;
        nodding?.Stop();
        if (LocalPosition != Originalposition) Go(Originalposition, atOnce: false);
    }

    /// <summary>One that the egg has already would be a tap for nothing.</summary>
    void Paint<T>(List<T> choices, Func<T, bool> isThere, Action<T> apply)
    {
        if (choices.Count == 0) return;
        if (isThere(choices[i % choices.Count])) i++;
        apply(choices[i % choices.Count]);
        i = i % choices.Count + 1;
    }

    /// <summary>Nothing else tells that it wants to be tapped.</summary>
    Steps NodUntilTapped()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenNods);
            Squash(-2);
        }
    }

    void Go(Vector3 place, bool atOnce)
    {
        if (atOnce) LocalPosition = place;
        else MoveTo(place, new(Easing.Linear, Speed * Stage.TickSeconds), isLocal: true);
    }
}
