/*
 * Passes itself along, so that the panel starts the other buttons' effects.
 */
namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>Everything at once.</summary>
public sealed class IOPanelItemETO : IOPanelItem
{
    protected override Steps PlayAnim() => controllerPanel.EverythingAtOnce(this);
}
