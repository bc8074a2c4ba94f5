using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A telephone that rings when the room opens. A tap brings the menu, and the next one hangs up.</summary>
public sealed class IOOrderFood : IOSimpleTap
{
    /// <summary>The menu, with an <see cref="IOSpawnFood"/> on it.</summary>
    public Link<GamePanel> selectionScreen;

    /// <summary>Heard when it is hung up, and when it is lifted.</summary>
    [SoundKey] public string? ringingSound, phonePickSound;

    /// <summary>The ringing, as long as nobody lifts the receiver.</summary>
    public AudioObject phoneSound = new();

    /// <summary>"anim0" is the lifted receiver, and "anim1" the other one.</summary>
    public bool isAnimReverse;

    [Own] AudioSource audioSingle = null!;

    public bool isScreenVisible => selectionScreen.Value is { IsOpen: true };

    IOSpawnFood? Menu => selectionScreen.Value?.Content.GetBelow<IOSpawnFood>(includeInactive: true);

    public override void Init()
    {
        base.Init();
        id = ID.TELEPHONE;
        audioSingle = Node.Add<AudioSource>();
    }

    /// <summary>It rings as soon as there is somebody to hear it.</summary>
    public override void OnRoomReady() => Run(Ring());

    public override bool OnTap(Vector2 point, int pointerId)
    {
        audioSingle.Stop();
        if (selectionScreen.Value is not { } screen) return true;
        // The line is busy until the drone is back.
        if (Menu is { isDroneInTransit: true }) ShowRefusal();
        else if (isScreenVisible) screen.Close();
        else PickUp(screen);
        return true;
    }

    void PickUp(GamePanel screen)
    {
        if (!screen.stillTouchable.Contains(Node)) screen.stillTouchable.Add(Node);
        screen.growsFrom = Node;
        screen.Closing -= HangUp;
        screen.Closing += HangUp;
        screen.Open();
        Menu?.ChooseFirst();
        iSystem.Audio.StopInLoopSound();
        iSystem.Audio.PlayOneShot(phonePickSound);
        animator?.Play(isAnimReverse ? "anim0" : "anim1");
    }

    void HangUp()
    {
        animator?.Play(isAnimReverse ? "anim1" : "anim0");
        iSystem.Audio.PlayOneShot(ringingSound);
    }

    Steps Ring()
    {
        yield return Wait.Seconds(SoundManager.SilentStart + 0.5f);
        if (isScreenVisible) yield break;
        phoneSound.PlayOn(audioSingle, iSystem.Audio);
        animator?.PlayIfItHas("ringing");
    }
}
