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

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => child.Value == null && !fourLegged.inPalette;

    /// <summary>It says no to a baby and to a ball, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        fourLegged.animator.Restart(AnimStateAfterSitting);
    }

    public override void PutBack(IObject interactee)
    {
        interactee.SetParent(this);
        child = interactee;
        // The animal is as small as everybody in its room.
        Straighten(interactee, Vector2.One);
        interactee.MoveTo(new(-interactee.Get<RestPoint>()?.restPoint ?? default, 0), isLocal: true);
        Log.Info($"Placed_On_Four_Legged   Name  {Name}Entity   {interactee.Name}");
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (child.Value is not { } rider || rider != leaver) return;
        child = null;
        Straighten(rider, rider.OwnSize);
    }

    static void Straighten(IObject rider, Vector2 size) => (rider.LocalRotation, rider.LocalScaleLerped) = (0, size);
}
