using Wuvi.Characters.States;

namespace Wuvi.Characters.Wearables;

/// <summary>Shows an outfit unfolded, on a coat hanger, where the outfit itself is.</summary>
public sealed class Mannequin : Component
{
    /// <summary>How far above the outfit's place the hook is.</summary>
    public const float Collar = 1.4f;

    /// <summary>Around the unfolded outfit.</summary>
    public static readonly Shape Box = Shape.Box(new Bounds(new(-0.5f, -0.6f), new(0.5f, Collar)));

    const float HookAboveGround = 2.7f;

    /// <summary>The body that wears it, which is not drawn.</summary>
    [Own] public Figure Rig = null!;

    public void SetBodyWear(Outfit outfit)
    {
        (Node.LocalPosition, Node.LocalScale) = (new(0, Collar - HookAboveGround * outfit.HangingSize.Y, 0), outfit.HangingSize);
        outfit.Dress(Rig, Outfit.Bones);
        Rig.Strike(CharacterState.Rest, 0);
    }
}
