using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Codes;

/// <summary>The close button of a panel of keys, which also tells whoever the panel belongs to.</summary>
public sealed class IOClose : IPanelCloser
{
    /// <summary>A telephone, which then hangs up.</summary>
    public Link<IOPhone> phone;

    protected override void TellOwner() => phone.Value?.Ring();
}
