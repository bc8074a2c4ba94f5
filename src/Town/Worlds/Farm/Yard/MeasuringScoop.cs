namespace Wuvi.Worlds.Farm.Yard;

/// <summary>A scoop for grain. Held over a sack it is filled, held over the scale it is emptied there.</summary>
public sealed class MeasuringScoop : IOSimple
{
    const float SecondsToScoop = 0.5f, WeightOfArea = 5;
    const int GrainsAtOnce = 18;

    /// <summary>The grain in it; it shows nothing while the scoop is empty.</summary>
    [Own] public SpriteRenderer scoopFilledRenderer = null!;

    /// <summary>Heard when it fills.</summary>
    [SoundKey] public string? fillScoopSound;

    /// <summary>Heard when it is emptied.</summary>
    [SoundKey] public string? pourSound;

    /// <summary>The grain that falls out of it.</summary>
    [Own] public Particles? grains;

    float scoopTime;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.GRAIN_SACK, ID.WEIGHING_MACHINE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        scoopTime = 0;
        return interactor is GrainSack or WeighingMachine || base.OnHoverEnter(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not (GrainSack or WeighingMachine)) return base.OnHover(interactor);
        scoopTime += Stage.TickSeconds;
        if (scoopTime <= SecondsToScoop) return true;
        scoopTime = 0;
        if (interactor is GrainSack sack) Fill(sack);
        else PourOver((WeighingMachine)interactor);
        return true;
    }

    /// <summary>It is there to scoop, and is not itself weighed.</summary>
    public override bool GoesTo(IEntity holder) => holder is not WeighingMachine && base.GoesTo(holder);

    /// <summary>Let go early, it is emptied all the same.</summary>
    public override void OnReleased()
    {
        if (hoverInteractor.Value is WeighingMachine scale && scoopFilledRenderer.sprite != null) PourOver(scale);
        base.OnReleased();
    }

    void Fill(GrainSack sack)
    {
        if (scoopFilledRenderer.sprite == sack.grainScoop) return;
        iSystem.Audio.PlayOneShot(fillScoopSound);
        scoopFilledRenderer.sprite = sack.grainScoop;
        sack.Squash();
        Squash();
    }

    void PourOver(WeighingMachine scale)
    {
        var size = scoopFilledRenderer.sprite?.Bounds.Size ?? default;
        scale.AddGrainsWeight(size.X * size.Y * WeightOfArea);
        if (size == default) return;
        scale.FillBagAt(Position.X);
        scoopFilledRenderer.sprite = null;
        iSystem.Audio.PlayOneShot(pourSound);
        grains?.Burst(GrainsAtOnce);
        Get<Animator>()?.PlayIfItHas("pours");
    }
}
