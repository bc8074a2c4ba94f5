namespace Wuvi.Kit.Panels;

/// <summary>
/// A close button that tells the panel's owner. The panel puts it into the corner where the town's close button would be.
/// </summary>
public abstract class IPanelCloser : IPanelKey
{
    protected override void Press()
    {
        TellOwner();
        // A panel that nobody owns must not stay for ever.
        Node.GetAbove<GamePanel>()?.Close();
    }

    protected abstract void TellOwner();
}
