namespace Wuvi.Services;

/// <summary>A host of the services that can also open scenes.</summary>
public interface ITravels
{
    void WalkTo(string sceneName);
}
