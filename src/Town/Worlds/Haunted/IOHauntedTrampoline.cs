using Wuvi.Characters;

namespace Wuvi.Worlds.Haunted;

/// <summary>A cobweb to bounce on, higher and higher, until it flings whoever does it out of the room.</summary>
public sealed class IOHauntedTrampoline : MagicRide
{
    /// <summary>Its clips are "anim1", the ride, and "anim0"; left out, its own.</summary>
    [Own] public Animator? trampolineAnim;

    protected override Animator? Player => trampolineAnim ?? Get<Animator>();

    /// <summary>The last one who bounced.</summary>
    public IObject? character => Rider;

    /// <summary>For its clip's event.</summary>
    public void PlayScaredAnim() => Rider?.animator.Restart("Expression_Shock");

    protected override void Begin(CharacterBehaviour someone) => someone.animator.Restart("Jumping");
}
