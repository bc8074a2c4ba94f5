namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>A pack of noodles. With a bowl it makes a meal.</summary>
public sealed class IONoodle : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.NOODLE;
        onReleaseFilter.AddInteractors(ID.FOOD_BOWL);
    }

    /// <summary>A bowl that it meets before whoever takes it notes that, while it falls on as anything does.</summary>
    public override void OnReleased()
    {
        List<IEntity> met = StaysWhereItWas || IsComingBack || iSystem.IsRestoring ? [] : [.. GetCastedInteractors()];
        base.OnReleased();
        met.TakeWhile(entity => entity != Parent).OfType<IOBowl>().FirstOrDefault()?.Soak(this);
    }
}
