using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>A potion. Held to a mouth, it gives the hair its colour.</summary>
public sealed class OnHoverChangeHairColor : IOSimple
{
    /// <summary>The colour that the hair takes.</summary>
    public Tint color = Tint.White;

    /// <summary>The clip that the person plays.</summary>
    public string animationNameToPlay = "";

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHoverEnter(interactor);
        Log.Info("hovered over mouth");
        mouth.ChangeColorAndExpression(color, animationNameToPlay);
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is CharacterMouth || base.OnHover(interactor);
}
