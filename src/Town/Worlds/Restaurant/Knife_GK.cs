using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// The cook's knife. It is drawn as soon as it is taken in hand, and cuts whatever food it is held over, wherever that lies.
/// </summary>
public sealed class Knife_GK : IOKnife
{
    /// <summary>The clips are "anim0", at rest, and "anim1", one cut.</summary>
    protected override string Chop => "anim1";

    public override void Init()
    {
        base.Init();
        ShowDrawn(false);
    }

    public override void OnSelected()
    {
        ShowDrawn(true);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        ShowDrawn(false);
        base.OnReleased();
    }

    public override void OnHoverExit(IEntity interactor)
    {
        ShowDrawn(false);
        base.OnHoverExit(interactor);
    }

    /// <summary>A cut that is under way is seen to its end.</summary>
    void ShowDrawn(bool isDrawn)
    {
        if (playingAnim) return;
        knife.Show(!isDrawn);
        knifeAnim.Node.Show(isDrawn);
        if (isDrawn) knifeAnim.Play("anim0");
    }
}
