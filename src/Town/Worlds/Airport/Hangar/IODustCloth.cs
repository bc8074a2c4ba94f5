using Wuvi.Kit.Clothing;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A cloth that is unfolded while it is held.</summary>
public sealed class IODustCloth : IOSpounge
{
    /// <summary>Its two looks. Where each has a box, that is where the cloth can be touched.</summary>
    [Own] public Node open = null!, close = null!;

    public override void Init()
    {
        base.Init();
        CloseTowel();
    }

    public override void OnSelected()
    {
        OpenTowel();
        base.OnSelected();
    }

    public override void OnReleased()
    {
        CloseTowel();
        base.OnReleased();
    }

    public void OpenTowel() => this.ShowLook(open, inPlaceOf: close, MainCollider.shape);

    public void CloseTowel() => this.ShowLook(close, inPlaceOf: open, MainCollider.shape);
}
