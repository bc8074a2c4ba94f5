using Wuvi.Kit.Codes;

namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>
/// The reader beside a room's door. Until the right card has come no finger opens that door; a tap on it only makes the reader show what
/// it wants. Unlocked, the door stays so. Its clips: "right" for its own card, "wrong" for any other, "hint" for a finger.
/// </summary>
public sealed class IOCardScannerHC : IOTapTarget, ICardReader, IPuzzleLock
{
    /// <summary>The door that it unlocks.</summary>
    [Own] public IOAnimatedDoor hotelRoomDoor = null!;

    /// <summary>The number that the card must have.</summary>
    public int doorId;

    /// <summary>Where a card is read while the door is locked, such as also at the door itself; left out, only at the reader.</summary>
    public Shape? lockedArea;

    /// <summary>Heard when the door opens, and when it does not.</summary>
    [SoundKey] public string? cardscanningsound, scanfailuresound;

    [Own] Shape ownArea = null!;

    public bool IsUnlocked { get; private set; }

    public override void Init()
    {
        (id, isStatic, ownArea) = (ID.CARDSCANEER, true, MainCollider.shape);
        SetUnlocked(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()?.Restart("hint");
        return true;
    }

    /// <summary>A card reports its room's number.</summary>
    public Steps UnlockDoor(int doorNumber)
    {
        bool isRight = doorNumber == doorId && hotelRoomDoor.CurrentState == 0;
        iSystem.Audio.PlayOneShot(isRight ? cardscanningsound : scanfailuresound);
        Get<Animator>()?.Restart(isRight ? "right" : "wrong");
        if (isRight) Open();
        yield return Wait.Frame;
    }

    /// <summary>Cards from elsewhere open no room here.</summary>
    void ICardReader.ReadCard()
    {
        iSystem.Audio.PlayOneShot(scanfailuresound);
        Get<Animator>()?.Restart("wrong");
    }

    void IPuzzleLock.Solve()
    {
        if (hotelRoomDoor.CurrentState == 0) Open();
    }

    [Saved("unlocked")]
    bool Unlocked
    {
        get => IsUnlocked;
        set => SetUnlocked(value);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(hotelRoomDoor), Get<Animator>(), "right", "wrong", "hint");
    }

    void Open()
    {
        SetUnlocked(true);
        hotelRoomDoor.CurrentState = 1;
        hotelRoomDoor.IUpdate();
        hotelRoomDoor.UpdateState();
    }

    void SetUnlocked(bool isUnlocked)
    {
        IsUnlocked = hotelRoomDoor.TouchCollider.Enabled = isUnlocked;
        MainCollider.shape = (isUnlocked ? null : lockedArea) ?? ownArea;
    }
}
