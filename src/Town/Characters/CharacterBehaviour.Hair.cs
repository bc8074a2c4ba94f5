using Wuvi.Characters.Skin;

namespace Wuvi.Characters;

// People are also taken by their hair, of which there may be far more than their box holds.
public partial class CharacterBehaviour
{
    /// <summary>So far that a finger first meets what they wear and hold.</summary>
    const float BehindBody = 0.2f;

    /// <summary>One for the hair in front, one for that behind the head.</summary>
    [Own] (SpriteRenderer Hair, Collider Touch)[] locks = [];

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        foreach (var (_, touch) in locks) iSystem.UnRegisterTouchCollider(touch);
    }

    void RegisterHair()
    {
        if (locks.Length == 0) locks = [.. HairHandler.Bones.Select(bone => Rig[bone].Skin).Select(hair => (hair, ColliderOn(hair)))];
        foreach (var (_, touch) in locks) iSystem.RegisterTouchCollider(touch, this);
        UpdateHair();

        static Collider ColliderOn(SpriteRenderer hair)
        {
            hair.Node.FetchComponentInChild("Touch", out Collider touch);
            touch.Node.LocalPosition = new(0, 0, BehindBody);
            touch.layer = Layers.Layer_Touchable;
            return touch;
        }
    }

    /// <summary>It may have been cut, and whoever cannot be touched is not touched by the hair.</summary>
    void UpdateHair()
    {
        foreach (var (hair, touch) in locks)
        {
            touch.Enabled = TouchCollider.Enabled && hair.sprite != null;
            if (hair.sprite is { } style && touch.shape.Bounds != style.Bounds) touch.shape = Shape.Box(style.Bounds);
        }
    }
}
