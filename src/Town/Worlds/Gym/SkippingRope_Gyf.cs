using Wuvi.Characters;

namespace Wuvi.Worlds.Gym;

/// <summary>
/// A place with a rope. Whoever comes there skips with it for "characterAnimDurationOnHandleByCharacter" seconds, and once more at each
/// visit. So long it does not hang on its hook.
/// </summary>
public sealed class SkippingRope_Gyf : StationForPeople, IStartsAnew
{
    /// <summary>The rope on its hook.</summary>
    [Own] public Node rope = null!;

    [Own] Animator? ropeAnim;
    Link<CharacterBehaviour> item;
    TimedTask? skipping;

    public override void Init()
    {
        base.Init();
        ropeAnim = Get<Animator>();
    }

    /// <summary>A tap makes everybody on it skip once more. With nobody there the rope swings.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        foreach (var someone in Node.HeldObjects().OfType<CharacterBehaviour>())
            someone.Perform(characterAnimNameOnHandlingCharacter.GetRandomElement(), characterAnimDurationOnHandlingCharacter);
        if (item.Value != null)
        {
            Skip();
            PlaySound("rope-skips");
        }
        else ropeAnim?.Restart("anim1");
        return true;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        Skip();
        return base.OnHoverEnter(interactor);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        if (child != item.Value) return;
        item = Node.HeldObjects().OfType<CharacterBehaviour>().LastOrDefault();
        skipping?.Stop();
        ropeAnim?.Play("anim0");
    }

    public Steps Animation()
    {
        rope.Visible = false;
        try
        {
            yield return Wait.Seconds(characterAnimDurationOnHandleByCharacter);
        }
        finally
        {
            rope.Visible = true;
        }
    }

    protected override void Take(CharacterBehaviour someone)
    {
        Skip();
        item = someone;
    }

    void Skip() => RunAnew(ref skipping, Animation());
}
