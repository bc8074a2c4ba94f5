using Wuvi.Characters;
using Wuvi.Characters.Wearables;

namespace Wuvi.Worlds.Gym;

/// <summary>
/// A hoop. It swings ("anim1") while it is held over somebody, and round the waist of whoever wears it. They play
/// "characterAnimNameOnHandleByCharacter" until it is taken off.
/// </summary>
public sealed class BellyRing_Gyf : IOFloatingTube
{
    [Own] Animator? thisAnim;

    protected override int Kind => ID.STANDING;

    public override void Init()
    {
        thisAnim = Get<Animator>();
        base.Init();
    }

    /// <summary>After a dance or a rest its wearer goes on.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (Wearer is { IsIdle: true, IsSelected: false, IsMoving: false } someone)
            someone.SetCharacterAnimation(characterAnimNameOnHandleByCharacter, -1);
    }

    public override bool OnHoverEnter(IEntity interactor) => OnHover(interactor);

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not CharacterBehaviour) return false;
        thisAnim?.Play("anim1");
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is CharacterBehaviour) thisAnim?.Play("anim0");
        base.OnHoverExit(interactor);
    }

    protected override void OnTakenOff(CharacterBehaviour person)
    {
        base.OnTakenOff(person);
        person.SetTriggerForRandomIdleAnim();
    }

    protected override void ShowWorn(bool isWorn)
    {
        base.ShowWorn(isWorn);
        thisAnim?.Play(isWorn ? "anim1" : "anim0");
    }
}
