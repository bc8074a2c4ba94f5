namespace Wuvi.Kit.Ways;

/// <summary>A bed that is pushed about, with whoever lies on it.</summary>
public sealed class IOHospitalBed : IObject, IWheeled
{
    /// <summary>The part of it on which somebody lies.</summary>
    [Own] public IEBed bed = null!;

    /// <summary>Its two looks: as it stands in a room, and as it is packed into a car.</summary>
    [Own] public Node fullBed = null!, foldedBed = null!;

    /// <summary>
    /// An ambulance has brought it, because all others had been wheeled away. Left empty in another room, it is gone at the next visit, or
    /// there would be one more with every patient.
    /// </summary>
    [Saved("spare", OnlyIfSet = true)] public bool isSpare;

    public override void Init()
    {
        id = ID.HOSPITALBED;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.AMBULANCE, ID.GROUND, ID.WALL, ID.BOUNDARIES, ID.GAP, ID.PORTAL);
        foldedBed.Show(false);
        fullBed.Show(true);
        bed.SetParent(this, bed.Node.Parent);
    }

    public override void PlayGroundHitSound() => iSystem.Audio.PlayOneShot(IOSimple.DefaultHeavySound);

    public override JsonNode? ToJSON(JsonNode? node = null) =>
        isSpare && Parent == null && !bed.IsCharacterPresent() && !iSystem.Things.Exists(thing => thing.id == ID.AMBULANCE)
            ? null : base.ToJSON(node);
}
