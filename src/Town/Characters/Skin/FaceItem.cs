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
