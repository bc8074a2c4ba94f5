using Wuvi.Characters;

namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>A drummer's stool: whoever sits down on it plays. It shows "anim1" meanwhile, and "anim0" when it is free.</summary>
public sealed class Drumstick_MTF : IOTapTarget
{
    /// <summary>Where the drummer's feet are: from the stool's middle, and above its top.</summary>
    [Span] public float localX, localY;

    /// <summary>The drummer's depth, from the stool.</summary>
    public float localZ;

    /// <summary>Heard when somebody sits down.</summary>
    [SoundKey] public string? drumSound;

    [Own] Animator? thisAnim;
    Link<CharacterBehaviour> characterObj;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.GROUNDSURFACE, true);
        thisAnim = Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => characterObj.Value == null;

    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        var drummer = (CharacterBehaviour)thing;
        drummer.SetParent(this);
        characterObj = drummer;
        var seat = Node.ToLocal(drummer.PositionAfterSettingBottom(Top + localY)) with { X = localX, Z = localZ };
        drummer.MoveTo(seat, drummer.Bottom < Top ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction(), isLocal: true);
        iSystem.Audio.PlayOneShot(drumSound);
        thisAnim?.Play("anim1");
    }

    /// <summary>A second friend would stand right behind the drummer.</summary>
    public override bool Obstructs(IObject thing) => characterObj.Value != null && thing is IInhabitant
        && thing.Position.X > Left && thing.Position.X < Right;

    protected override void SendAway(IObject thing) => this.LetFallBefore(thing);

    public override void OnChildRemoved(IEntity child)
    {
        if (characterObj.Value is not { } drummer || drummer != child) return;
        characterObj = null;
        drummer.SetTriggerForRandomIdleAnim();
        thisAnim?.Play("anim0");
    }
}
