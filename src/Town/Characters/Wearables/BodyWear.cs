namespace Wuvi.Characters.Wearables;

/// <summary>A whole outfit, from the shoulders to the ankles.</summary>
public partial class BodyWear : Outfit
{
    /// <summary>By how much it reaches higher while it is carried, for then it hangs on its coat hanger.</summary>
    const float Unfolded = 0.85f;

    /// <summary>It is made for a pregnant woman, and fits nobody else.</summary>
    public bool isPregnantCloth;

    public override void Init()
    {
        base.Init();
        id = ID.BODY_WEAR;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.IECLOTHS_HOLDER, ID.HANGER);
        if (characterAnimNameOnHandleByCharacter == "")
            (characterAnimNameOnHandleByCharacter, characterAnimDurationOnHandleByCharacter) = ("Wearing Any Dress_Surprise", 1.5f);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        Run(CalculateOffsetForObjectsOnTop());
    }

    /// <summary>Keeps it lower while it is carried, so that no strip of advertising covers its collar.</summary>
    public override Steps CalculateOffsetForObjectsOnTop()
    {
        _offsetForTopObjects = -Unfolded;
        yield break;
    }
}
