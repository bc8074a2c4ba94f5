using Wuvi.Characters;
using Wuvi.Kit.Alarms;

namespace Wuvi.Kit.Codes;

/// <summary>
/// The scanner of a locked room. While the room is shut, whoever stands in it sets off the scene's alarm; a card opens it, or shuts it
/// again.
/// </summary>
public sealed class CardLockScanner : IOTapTarget, ICardReader, IShuts, IPuzzleLock, IStartsAnew
{
    /// <summary>The room's door, and the scanner: both have the clips "anim0" (shut) and "anim1" (open).</summary>
    [Own] public Animator animator = null!, scanAnimator = null!;

    /// <summary>The room: whoever has the feet in it is inside.</summary>
    [Own] public Collider lockedArea = null!;

    /// <summary>What lies in the room: out of reach while that is shut.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>Heard at each scan, alone.</summary>
    [SoundKey] public string? scanningSound;

    /// <summary>Heard as the door moves; each cuts the other off.</summary>
    public AudioObject doorSoundOpen = new(), doorSoundClose = new();

    [Own] AudioSource audioS = null!;
    bool isEmergencyStarted;
    int? followed;

    /// <summary>1 while the room is open.</summary>
    public int states { get; private set; }

    bool IShuts.IsShut => states == 0;

    EmergencyCore? emergencyCore => iSystem.Node.First<EmergencyCore>();

    public override void Init()
    {
        (id, isStatic, audioS) = (ID.LOCKSCANNER, true, Node.Add<AudioSource>());
        animator.Play("anim0");
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        lockedArea.Enabled = false;
    }

    public override void IUpdate()
    {
        if (states == 0) Watch();
        if (states != followed) foreach (var slot in slots) slot.Get<Compartment>()!.SetOpen(states == 1);
        followed = states;
        base.IUpdate();
    }

    /// <summary>Opens the shut room, or shuts the open one.</summary>
    public void ChangeState()
    {
        states = 1 - states;
        animator.Play($"anim{states}");
        scanAnimator.Play($"anim{states}");
        PlayScanningSound();
        PlayDoorSound(states == 1 ? doorSoundOpen : doorSoundClose);
        if (states == 1) Sound(false);
    }

    public void PlayScanningSound()
    {
        if (string.IsNullOrEmpty(scanningSound)) return;
        iSystem.Audio.Stop();
        iSystem.Audio.PlayOneShot(scanningSound);
    }

    public void PlayDoorSound(AudioObject entry) => entry.PlayOn(audioS, iSystem.Audio);

    void ICardReader.ReadCard() => ChangeState();

    void IPuzzleLock.Solve()
    {
        if (states == 0) ChangeState();
    }

    /// <summary>No finger opens it, but the cards that do show themselves.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (states == 1) return false;
        Node.SayNo();
        ShowCards();
        return true;
    }

    void Watch()
    {
        var people = iSystem.Node.All<CharacterBehaviour>();
        bool isSomebodyInside = false;
        for (int i = 0; i < people.Length && !isSomebodyInside; i++)
            isSomebodyInside = !people[i].inPalette && IsInside(people[i].Position.AsVector2());
        Sound(isSomebodyInside);
    }

    bool IsInside(Vector2 place)
    {
        var room = lockedArea.Bounds;
        return place.X > room.Left && place.X < room.Right && place.Y > room.Bottom && place.Y < room.Top;
    }

    void Sound(bool isAlarmed)
    {
        if (isAlarmed == isEmergencyStarted) return;
        isEmergencyStarted = isAlarmed;
        if (isAlarmed) emergencyCore?.StartEmergency();
        else emergencyCore?.StopEmergency();
        if (isAlarmed) ShowCards();
    }

    void ShowCards()
    {
        foreach (var card in iSystem.Node.All<Card>())
            if (card.onReleaseFilter.IsMatch(id)) card.Squash(-2);
    }
}
