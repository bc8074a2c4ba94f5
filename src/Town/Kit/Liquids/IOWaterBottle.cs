using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// A bottle of water: at a mouth it leans in its clip "anim1", and is drunk from. The middle of its box is then seen at the mouth,
/// so that is where the clip turns its neck.
/// </summary>
public sealed class IOWaterBottle : IOSimple
{
    /// <summary>Heard when somebody begins to drink.</summary>
    [SoundKey] public string? drinkSound;

    public override void Init()
    {
        base.Init();
        id = ID.WATERBOTTLE;
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        var way = hoverInteractor.Value is CharacterMouth mouth ? mouth.MainCollider.Bounds.Centre - MainCollider.Bounds.Centre : default;
        var move = Vector2.Lerp(_renderer!.Node.Flourish.Move, way, 0.3f);
        _renderer.Node.Flourish.Move = Vector2.Distance(move, way) < Collider.Slack ? way : move;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHoverEnter(interactor);
        if (!mouth.OpenMouth(this)) return false;
        Get<Animator>()?.Play("anim1");
        iSystem.Audio.PlayOneShot(drinkSound);
        return true;
    }

    public override bool OnHover(IEntity interactor) =>
        interactor is CharacterMouth mouth ? mouth.OpenMouth(this) : base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        Get<Animator>()?.Play("anim0");
        base.OnHoverExit(interactor);
    }
}
