namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>For the clips of a toilet: shows its seat, with two sounds in turn, and hides it.</summary>
public sealed class IEToiletHelper : Component
{
    /// <summary>The toilet's seat, which is shown and hidden.</summary>
    [Own] public Node seat = null!;

    /// <summary>What plays the sounds.</summary>
    [Own] public AudioSource forSound = null!;

    /// <summary>Heard in turn whenever the seat comes.</summary>
    public SoundClip? onEnableSnd, onDisableSnd;

    /// <summary>Whether the first of the two sounds is next. All toilets share it.</summary>
    static bool onOff
    {
        get => !Town.Current.IsSecondSeatSoundNext;
        set => Town.Current.IsSecondSeatSoundNext = !value;
    }

    public void EnableSeat()
    {
        seat.Show(true);
        var sound = onOff ? onEnableSnd : onDisableSnd;
        onOff = !onOff;
        if (sound != null) forSound.Play(sound, forSound.volume, endlessly: false);
    }

    public void DisableSeat() => seat.Show(false);
}
