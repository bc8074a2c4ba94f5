using Wuvi.Kit.Water;

namespace Wuvi.Worlds.Spa;

/// <summary>A scented oil. Held over the stove it colours the steam, and over a tub the water, a little later.</summary>
public sealed class IOEssentialOil : DrippingBottle
{
    const float BeforeDripping = 1, BeforeColouring = 2.5f;

    /// <summary>The colour that steam and water take on.</summary>
    public Tint waterColor = Tint.White;

    /// <summary>Heard when it is taken away again.</summary>
    [SoundKey] public string? colorChangeChime;

    TimedTask? dripping;

    public override void Init()
    {
        base.Init();
        id = ID.ESSENTIALOIL;
        onReleaseFilter.AddInteractors(ID.SPATUB, ID.FISHTANK);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        Log.Info($"{Name} is hovered on {interactor.Name}");
        if (!IsWorkedOn(interactor)) return base.OnHoverEnter(interactor);
        animator?.Play("anim1");
        if (dripping is not { IsRunning: true }) dripping = this.After(Wait.Seconds(BeforeDripping), Drip);
        (interactor as IOCharcoalMachine)?.Emission(waterColor);
        return true;
    }

    /// <summary>What has dripped into a tub goes on colouring it when the bottle is gone.</summary>
    public override bool OnHover(IEntity interactor)
    {
        if (interactor is IESpaTub tub) tub.After(Wait.Seconds(BeforeColouring), () => tub.ChangeColor(waterColor));
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (!IsWorkedOn(interactor)) return;
        dripping?.Stop();
        StopDripping();
        iSystem.Audio.PlayOneShot(colorChangeChime);
    }

    static bool IsWorkedOn(IEntity entity) => entity is IOCharcoalMachine or IESpaTub;
}
