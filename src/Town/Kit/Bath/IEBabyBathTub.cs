namespace Wuvi.Kit.Bath;

/// <summary>The foam of a bath. It takes the colour of every bath bomb that falls in, and then creeps back to its own.</summary>
public sealed class IEBabyBathTub : IEntity, IRunsUntilStopped
{
    const float CreepingStep = 0.5f;
    const int Splash = 14;

    /// <summary>The foam.</summary>
    [Own] public SpriteRenderer foam = null!;

    /// <summary>Bubbles that fly up, in its colour, when a bomb falls in.</summary>
    [Own] public Particles? bubbleParticle;

    /// <summary>Seconds that it takes to turn into a bomb's colour; below 1 it stops on the way.</summary>
    public float colorChangeTime = 1;

    /// <summary>Heard when a bomb falls in.</summary>
    [SoundKey] public string? sound = "water splash";

    Tint currentFoamColor, originalFoamColor;
    Tint? bombColor;
    TimedTask? colorTask;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        id = ID.BABY_BATHTUB;
        currentFoamColor = originalFoamColor = foam.tint;
    }

    public override bool Suits(IObject thing) => thing is IOBathBomb;

    public override bool Accepts(IObject thing) => true;

    /// <summary>From any height, as the water below it.</summary>
    public override float CatchesUpTo(IObject thing) => float.PositiveInfinity;

    protected override void Receive(IObject thing)
    {
        var bomb = (IOBathBomb)thing;
        currentFoamColor = foam.tint;
        RunAnew(ref colorTask, ChangeFoamColor(bomb.bathbombColor));
        bubbleParticle?.tint = bomb.bathbombColor;
        bubbleParticle?.Burst(Splash);
        iSystem.Audio.PlayOneShot(sound);
        bomb.DumpGoal = new(bomb.MainCollider.Bounds.Centre.X, foam.Bounds.Top);
        iSystem.Trash.Dump(bomb);
    }

    public Steps ChangeFoamColor(Tint target)
    {
        bombColor = target;
        for (float alpha = 0; alpha < colorChangeTime; alpha += Stage.TickSeconds)
        {
            foam.tint = Tint.Lerp(currentFoamColor, target, Math.Min(alpha, 1));
            yield return Wait.Frame;
        }
        currentFoamColor = foam.tint;
        bombColor = null;
        colorTask = Run(ChangeFoamColorToOriginal());
    }

    /// <summary>In half a minute, by one small step every half second.</summary>
    public Steps ChangeFoamColorToOriginal()
    {
        for (float alpha = 0; alpha < 1; alpha += Stage.TickSeconds)
        {
            foam.tint = Tint.Lerp(currentFoamColor, originalFoamColor, alpha);
            yield return Wait.Seconds(CreepingStep);
        }
        foam.tint = currentFoamColor = originalFoamColor;
    }

    /// <summary>None is its own colour. A bomb is used up, so its colour counts from the moment that it falls in.</summary>
    [Saved("foam", OnlyIfSet = true)]
    Tint? FoamOfBomb
    {
        get => (bombColor ?? foam.tint) is var shown && shown != originalFoamColor ? shown : null;
        set
        {
            foam.tint = currentFoamColor = value!.Value;
            RunAnew(ref colorTask, ChangeFoamColorToOriginal());
        }
    }

    void IRunsUntilStopped.Stop()
    {
        colorTask?.Stop();
        (bombColor, foam.tint) = (null, originalFoamColor);
    }
}
