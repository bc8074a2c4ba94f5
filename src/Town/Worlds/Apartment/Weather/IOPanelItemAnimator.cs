namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>Plays the clip "TapAnim" of its weather once, such as a rainbow that comes and goes.</summary>
public class IOPanelItemAnimator : IOPanelItem
{
    protected const string TapAnim = "TapAnim";

    [Own] protected Animator _targetAnimator = null!;

    public override void Init()
    {
        base.Init();
        _targetAnimator = parentObject!.GetBelow<Animator>(includeInactive: true)!;
    }

    /// <summary>For clips' events.</summary>
    public void AnimSFX() => PlaySound(animSound ?? "blank");

    protected override Steps PlayAnim()
    {
        parentObject!.Show(true);
        _targetAnimator.Restart(TapAnim);
        yield return Wait.Until(() => _targetAnimator.HasEnded);
        parentObject.SetActive(false);
    }
}
