using Wuvi.Characters.Skin;

namespace Wuvi.Characters;

// People are also taken by what may be far outside their box: their hair, and a giant's face.
public partial class CharacterBehaviour
{
    /// <summary>So far that a finger first meets what they wear and hold.</summary>
    const float BehindBody = 0.2f;

    static readonly string[] HandleBones = [.. HairHandler.Bones, "head", "Torso"];

    /// <summary>One on each of those bones, as large as its picture.</summary>
    [Own] (SpriteRenderer Picture, Collider Touch)[] handles = [];

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        foreach (var (_, touch) in handles) iSystem.UnRegisterTouchCollider(touch);
    }

    void RegisterHandles()
    {
        if (handles.Length == 0) handles = [.. HandleBones.Select(bone => Rig[bone].Skin).Select(picture => (picture, ColliderOn(picture)))];
        foreach (var (_, touch) in handles) iSystem.RegisterTouchCollider(touch, this);
        UpdateHandles();

        static Collider ColliderOn(SpriteRenderer picture)
        {
            picture.Node.FetchComponentInChild("Touch", out Collider touch);
            touch.Node.LocalPosition = new(0, 0, BehindBody);
            touch.layer = Layers.Layer_Touchable;
            return touch;
        }
    }

    /// <summary>Hair may have been cut, and whoever cannot be touched is not touched there either.</summary>
    void UpdateHandles()
    {
        foreach (var (picture, touch) in handles)
        {
            touch.Enabled = TouchCollider.Enabled && picture.sprite != null;
            if (picture.sprite is { } style && touch.shape.Bounds != style.Bounds) touch.shape = Shape.Box(style.Bounds);
        }
    }
}
