using Wuvi.Characters;

namespace Wuvi.Kit.Shows;

/// <summary>A large instrument at which one person plays a tune. "characterAnimNameOnHandlingCharacter" names the player's clip.</summary>
public sealed class MusicalInstrument : IEntity
{
    /// <summary>Where the player stands.</summary>
    [Own] public Node slot = null!;

    /// <summary>The tune, heard once. Whoever is found here plays it anew.</summary>
    [SoundKey] public string music = "";

    Link<CharacterBehaviour> childChar;
    [Own] Animator? anim;
    [Own] AudioSource voice = null!;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.MUSICALINSTRUMENT;
        anim = Get<Animator>();
        voice = Node.Add<AudioSource>();
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => childChar.Value == null;

    /// <summary>Who stands on the floor in front of it stays there.</summary>
    public override float LowestFootOf(IObject thing) => Math.Min(Bottom, Node.GetAbove<IOWrapper>()?.Bottom ?? Bottom);

    protected override void Receive(IObject thing)
    {
        var player = (CharacterBehaviour)thing;
        player.SetParent(this, slot);
        childChar = player;
        player.MoveTo(player.PositionAfterSettingBottom(slot.Position.Y).SetX(slot.Position.X).SetZ(slot.Position.Z));
        anim?.Restart("anim1");
        iSystem.Audio.PlayOn(voice, music, endlessly: false);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (childChar.Value is not { } player || player != child) return;
        childChar = null;
        player.SetTriggerForRandomIdleAnim();
        anim?.Play("anim0");
    }
}
