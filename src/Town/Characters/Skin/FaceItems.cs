namespace Wuvi.Characters.Skin;

/// <summary>A loose piece of a face. No hand holds it, and nobody has a slot for it: it lands at the feet.</summary>
public abstract class FaceItem : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.HAIR_WEAR;
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
        onReleaseFilter.AddInteractors(ID.CHARACTER);
    }
}

/// <summary>A pair of eyes to be given to somebody.</summary>
public sealed class Eyes : FaceItem;

/// <summary>Eyebrows to be given to somebody.</summary>
public sealed class Eyebrow : FaceItem;

/// <summary>A nose to be given to somebody.</summary>
public sealed class Nose : FaceItem;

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
