using Wuvi.Characters;

namespace Wuvi.Kit.Tickets;

/// <summary>A turnstile. It stands open while a ticket or a person is held over it, and never takes either.</summary>
public sealed class IEMiniGate : IOTapTarget, ISensesCharacters
{
    /// <summary>Heard when it opens, and when it shuts.</summary>
    [SoundKey] public string? gateOpenSound, gateCloseSound;

    /// <summary>How many are held over it.</summary>
    int passers;

    [field: Own]
    public Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.MINI_GATE;
    }

    public void OnCharacterEnter()
    {
        if (passers++ == 0) Move("anim1", gateOpenSound);
    }

    public void OnCharacterExit()
    {
        if (--passers == 0) Move("anim0", gateCloseSound);
    }

    /// <summary>It wants a ticket, and plays "wants", if it has that clip.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle(animator);
        return true;
    }

    void Move(string clip, string? sound)
    {
        animator.Play(clip);
        iSystem.Audio.PlayOneShot(sound);
    }
}
