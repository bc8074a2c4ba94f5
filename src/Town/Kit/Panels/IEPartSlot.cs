namespace Wuvi.Kit.Panels;

/// <summary>The place of one <see cref="LoosePart"/>, which names it in "takenBy" and lies on its node. To others it says no.</summary>
public sealed class IEPartSlot : IEntity
{
    /// <summary>Heard when its part goes in.</summary>
    [SoundKey] public string fitSound = "correct";

    public event Action? Filled;

    public Link<IObject> Part { get; private set; }

    public override void Init() => id = ID.PUZZLESLOT;

    public override bool SeemsToTake(IObject thing) => thing.AsLoosePart != null && Part.Value == null;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (Part.Value != null || interactee.Get<LoosePart>()?.takenBy.Contains(this) != true) return false;
        interactee.SetParent(this);
        interactee.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce: false);
        interactee.Squash(-2);
        Part = interactee;
        PlaySound(fitSound);
        Filled?.Invoke();
        return true;
    }

    public override void OnChildRemoved(IEntity child) => Part = null;
}
