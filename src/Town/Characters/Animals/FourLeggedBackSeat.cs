namespace Wuvi.Characters.Animals;

/// <summary>Carries one rider at its node. It saves nothing: there is only one of each person, who remembers the animal.</summary>
public sealed class FourLeggedBackSeat : FourLeggedPart
{
    /// <summary>The animal's clip when somebody gets on.</summary>
    public string AnimStateAfterSitting = Animal.Rest;

    Link<IObject> child;

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.FOUR_LEGGED_BACKSEAT;

    public override string GetPrefabGuidForStaticObject() => fourLegged.PreferredGuid;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (child.Value != null || !interactee.IsGrownCharacter || fourLegged.inPalette) return false;
        interactee.SetParent(this);
        child = interactee;
        Straighten(interactee);
        interactee.MoveTo(new(-interactee.Get<RestPoint>()?.restPoint ?? default, 0), isLocal: true);
        Log.Info($"Placed_On_Four_Legged   Name  {Name}Entity   {interactee.Name}");
        if (!iSystem.IsRestoring) fourLegged.animator.Restart(AnimStateAfterSitting);
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (child.Value is not { } rider || rider != leaver) return;
        child = null;
        Straighten(rider);
    }

    static void Straighten(IObject rider) => (rider.LocalRotation, rider.LocalScaleLerped) = (0, Vector2.One);
}
