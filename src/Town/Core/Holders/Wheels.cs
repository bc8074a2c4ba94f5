namespace Wuvi.Core.Holders;

/// <summary>Furniture on wheels, which may have a seat or a bed on it. It is not put on table tops.</summary>
public interface IWheeled;

/// <summary>Takes whoever is in it to another scene.</summary>
public interface IVehicle;
