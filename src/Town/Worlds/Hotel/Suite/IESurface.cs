using Wuvi.Characters;

namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>
/// The floor of a room with a thermostat. It tells that who has been put down; the main ground, on which it lies, holds everything.
/// </summary>
public sealed class IESurface : IOTapTarget
{
    /// <summary>The thermostat of the room.</summary>
    public Link<IOIncreaseTemperature> increaseTemperature;

    readonly Links<IObject> carried = new();

    public override void Init() => (id, isStatic) = (ID.GROUNDSURFACE, true);

    /// <summary>Tells the thermostat who has been put down here, also if she was let go higher up.</summary>
    public override void IUpdate()
    {
        foreach (var someone in iSystem.Node.All<CharacterBehaviour>())
            if (someone.IsSelected && !carried.Contains(someone)) carried.Add(someone);
        if (carried.Count > 0) Welcome(carried.FirstOrDefault(thing => !thing.IsSelected && !thing.IsMoving));
    }

    void Welcome(IObject? someone)
    {
        if (someone == null) return;
        carried.Remove(someone);
        if (someone is { Parent: null, IsLive: true } && IsOverlapAABB(someone)) increaseTemperature.Value?.OnCharacterEntered(someone);
    }
}
