namespace Wuvi.Kit.Panels;

/// <summary>The place of one <see cref="LoosePart"/>, which names it in "takenBy" and lies on its node. To others it says no.</summary>
public sealed class IEPartSlot : IEntity
{
    /// <summary>Heard when its part goes in.</summary>
    [SoundKey] public string fitSound = "correct";

    public event Action? Filled;

    public Link<IObject> Part { get; private set; }

    public override void Init() => id = ID.PUZZLESLOT;

    public override bool Suits(IObject thing) => thing.Get<LoosePart>()?.takenBy.Contains(this) == true;

    public override bool SeemsToTake(IObject thing) => thing.AsLoosePart != null && Part.Value == null;

    public override bool Accepts(IObject thing) => Part.Value == null;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce: false);
        thing.Squash(-2);
        Part = thing;
        PlaySound(fitSound);
        Filled?.Invoke();
    }

    public override void OnChildRemoved(IEntity child) => Part = null;
}
