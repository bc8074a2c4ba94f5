namespace Wuvi.Characters.Skin;

/// <summary>Samples of skin colours, which fan out under a finger.</summary>
public sealed class BodyColor : FaceItem
{
    /// <summary>Its looks at rest and while it is carried.</summary>
    [Own] public Node folded = null!, hanged = null!;

    public override void Init()
    {
        base.Init();
        id = ID.BODY_WEAR;
    }

    public override void OnSelected()
    {
        base.OnSelected();
        (folded.Visible, hanged.Visible) = (false, true);
    }

    public override void OnReleased()
    {
        base.OnReleased();
        (folded.Visible, hanged.Visible) = (true, false);
    }
}
