namespace Wuvi.Kit.Vaults;

/// <summary>
/// A door behind which a <see cref="Code_verify"/> keeps its treasures. A tap brings the panel on which that key lies, with an empty
/// display.
/// </summary>
public class IOCodeDoor : IVault
{
    /// <summary>The key that opens it.</summary>
    public Link<Code_verify> okbutton;

    protected override bool StandsOpen => okbutton.Value is { animplaying: true };

    public override void GameWin() => okbutton.Value?.Open();

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (okbutton.Value is not { } key) return false;
        if (StandsOpen) key.Shut();
        else if (PanelOf(key) is { IsOpen: true } panel) panel.Close();
        else
        {
            key.text.Value?.text = "";
            Show(key);
            LookAtCode(key.code.Value, key);
        }
        return true;
    }
}
