using Wuvi.Characters.Skin;

namespace Wuvi.Characters;

// People are also taken by what may be far outside their box: their hair, and a giant's face and arms.
public partial class CharacterBehaviour
{
    /// <summary>How far the handles lie behind the body, so that a finger first meets what somebody wears and holds.</summary>
    const float BehindBody = 0.2f;

    static readonly string[] HandleBones = [.. HairHandler.Bones, "head", "Torso", "RUHand", "RLHand", "LUHand", "LLHand"];

    /// <summary>A place to touch on each of <see cref="HandleBones"/>, as large as its picture.</summary>
    [Own] (Joint Joint, Collider Touch)[] handles = [];

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        foreach (var (_, touch) in handles) iSystem.UnRegisterTouchCollider(touch);
    }

    void RegisterHandles()
    {
        if (handles.Length == 0) handles = [.. HandleBones.Select(bone => (Rig[bone], ColliderOn(Rig[bone].Skin)))];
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

    /// <summary>Hair may have been cut, arms may be hidden, and whoever cannot be touched is not touched there either.</summary>
    void UpdateHandles()
    {
        foreach (var (joint, touch) in handles)
        {
            touch.Enabled = TouchCollider.Enabled && joint.Node.Visible && joint.Skin.sprite != null;
            if (joint.Skin.sprite is { } style && touch.shape.Bounds != style.Bounds) touch.shape = Shape.Box(style.Bounds);
        }
    }
}
