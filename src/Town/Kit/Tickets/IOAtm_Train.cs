namespace Wuvi.Kit.Tickets;

/// <summary>A cash machine. A tap brings out its panel, an order machine that prints notes.</summary>
public sealed class IOAtm_Train : IOTapTarget
{
    /// <summary>The panel that a tap brings out.</summary>
    [Own] public IOFoodOrderMachine panel = null!;

    /// <summary>Heard when the panel comes.</summary>
    [SoundKey] public string? openSound;

    public override void Init()
    {
        base.Init();
        panel.Node.Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!panel.Node.ActiveSelf) iSystem.Audio.PlayOneShot(openSound);
        ListofOptions();
        this.Squash();
        return true;
    }

    /// <summary>Shows the panel.</summary>
    public void ListofOptions() => panel.Node.Show(true);

    [Saved("open", OnlyIfSet = true)]
    bool IsOpen
    {
        get => panel.Node.ActiveSelf;
        set
        {
            if (value) ListofOptions();
        }
    }
}
