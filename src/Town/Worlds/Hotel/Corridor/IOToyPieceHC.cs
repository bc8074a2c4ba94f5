namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>The missing piece of an <see cref="IOMissingObjectHC"/>.</summary>
public sealed class IOToyPieceHC : IOSimple
{
    /// <summary>It is meant for the toy that it belongs to, before the table on which that stands.</summary>
    protected internal override IEnumerable<IEntity> MeantFor =>
        GetCastedInteractors().Where(entity => entity is IOMissingObjectHC && entity.Suits(this)).Take(1);

    public override void Init()
    {
        base.Init();
        id = ID.SPECIAL_TOY;
        onReleaseFilter.AddInteractors(ID.PUZZLESLOT);
    }

    /// <summary>In its toy it is used up, though it is still seen.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => Parent is IOMissingObjectHC ? null : base.ToJSON(node);
}
