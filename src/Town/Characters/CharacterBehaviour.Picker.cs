using Wuvi.Characters.Picker;
using Wuvi.Characters.States;

namespace Wuvi.Characters;

// When the animation picker may be open for it.
public partial class CharacterBehaviour
{
    const float LeastMoveThatCloses = 0.1f;

    /// <summary>It stands on its own feet in a scene that is being played.</summary>
    public bool CanPick => IsLive && !inPalette && Parent == null && State.Name == CharacterState.STAND && iSystem.IsPlayMode;

    public AnimationSelector? Picker => iSystem?.gameplay.palette?.animationSelector;

    public override void OnMoved(Vector2 moveVector)
    {
        base.OnMoved(moveVector);
        if (IsSelected && Math.Max(moveVector.X, moveVector.Y) > LeastMoveThatCloses) Picker?.HideUI();
    }
}
