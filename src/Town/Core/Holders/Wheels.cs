namespace Wuvi.Core.Holders;

/// <summary>Furniture on wheels, which may have a seat or a bed on it. It is not put on table tops.</summary>
public interface IWheeled;

/// <summary>Takes whoever is in it to another scene.</summary>
public interface IVehicle;

/// <summary>Leaves its place now and then, and comes back by itself. Whoever and whatever is in it is saved as if it had.</summary>
public interface IComesHome
{
    /// <summary>From where it is now to its place.</summary>
    Vector3 WayHome { get; }
}
