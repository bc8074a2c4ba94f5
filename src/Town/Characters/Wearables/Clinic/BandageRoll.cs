using Wuvi.Characters.Parts;

namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>A roll of bandage. Held over somebody for a second, it shows how it would look wrapped around them.</summary>
public abstract class BandageRoll : Wearable, INeverHeld
{
    const float PreviewAfter = 1;

    /// <summary>A drawing for the rig, with the layers "rHandPlaster", "lHandPlaster" and "mouthPlaster".</summary>
    public SvgDrawing wraps = null!;

    PlasterHandler[] aimedAt = [];
    TimedTask? previewTask;

    protected override int Kind => ID.PLASTER;

    /// <summary>No hand takes it, but it must find the hands that it is held over.</summary>
    protected override bool CanBeHeld => true;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public Sprite? WrapFor(string bone) => wraps.Layers.FirstOrDefault(layer => layer.Name == bone)?.Sprite;

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (AimAt(interactor) is not { Length: > 0 } slots) return base.OnHoverEnter(interactor);
        HoverStop();
        aimedAt = slots;
        previewTask = Run(Preview());
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        HoverStop();
    }

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        HoverStop();
    }

    /// <summary>The slots that it means when it is held over that entity; none for one that it passes by.</summary>
    protected abstract PlasterHandler[] AimAt(IEntity interactor);

    protected static PlasterHandler[] PlastersOf(CharacterBehaviour character) =>
        character is { inPalette: false, wearablesData: WearablesData slots }
            ? [slots.mouthPlaster, slots.leftHandPlaster, slots.rightHandPlaster]
            : [];

    void HoverStop()
    {
        previewTask?.Stop();
        foreach (var slot in aimedAt) slot.ShowWhatIsWorn();
        aimedAt = [];
    }

    Steps Preview()
    {
        yield return Wait.Seconds(PreviewAfter);
        foreach (var slot in aimedAt) slot.Preview(this);
    }
}
