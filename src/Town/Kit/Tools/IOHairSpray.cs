using Wuvi.Characters;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Tools;

/// <summary>A hair spray, which turns the hair that its mist reaches to its colour.</summary>
public class IOHairSpray : IOHoverDrag
{
    /// <summary>The colour that the hair takes.</summary>
    public Tint color = Tint.White;

    /// <summary>It is only water, and brings back the person's own colour.</summary>
    public bool isWater;

    /// <summary>The wisp at the nozzle that shows where it reaches while it is carried.</summary>
    [Own] public Node? sprayPoint;

    public override void OnSelected()
    {
        sprayPoint?.Visible = true;
        base.OnSelected();
    }

    public override void OnReleased()
    {
        sprayPoint?.Visible = false;
        base.OnReleased();
    }

    protected override void InitID() => (selfID, interactorID) = (ID.HAIR_SPRAY, ID.CHARACTER_HAIR);

    protected override void StartOperation(IEntity interactor)
    {
        if (interactor is CharacterHair hair) hair.SelectHairColor(isWater ? hair.character.Get<Looks>()!.hair : color);
        base.StartOperation(interactor);
    }
}
