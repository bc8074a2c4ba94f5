namespace Wuvi.Kit.Gadgets;

/// <summary>A little box that a tap turns into a plaster, with a puff.</summary>
public sealed class StickyBandageBox : IOWrapping
{
    /// <summary>The plaster: a sticky one, for any free place on somebody.</summary>
    public Template stickyBandage = null!;

    /// <summary>Its "anim0" hides the box in a puff. As long as that lasts, the plaster is behind it.</summary>
    [Own] public Animator poof = null!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpened || IsSelected) return false;
        ShowStickyBandage();
        return true;
    }

    public void ShowStickyBandage()
    {
        poof.Restart("anim0");
        Unwrap(stickyBandage, poof.Length);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(poof), poof, "anim0");
    }
}
