namespace Wuvi.Kit.Light;

/// <summary>
/// What shines in a lamp. At night it lights whatever is near, people too, as long as the lamp's own clips show it, or as long as its
/// switch is on.
/// </summary>
public sealed class TransitionLights : Lamp, IUpdates
{
    /// <summary>A switch elsewhere: it shines exactly while that is in state 1.</summary>
    public Link<IOSimpleTap> lightObject;

    public void Update()
    {
        if (lightObject.Value is { } lever) Node.Visible = lever.CurrentState == 1;
    }
}
