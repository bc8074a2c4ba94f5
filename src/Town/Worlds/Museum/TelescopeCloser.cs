using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Museum;

/// <summary>The sky's close button.</summary>
public sealed class TelescopeCloser : IPanelCloser
{
    /// <summary>The telescope; without one the sky just closes.</summary>
    public Link<IOTelescope> telescope;

    protected override void Press()
    {
        if (telescope.Value == null) base.Press();
        else TellOwner();
    }

    protected override void TellOwner() => telescope.Value?.CloseTelescope();
}
