using Wuvi.Kit.Bath;

namespace Wuvi.Worlds.Princess;

/// <summary>A tissue of the castle. The toilet and the bin keep nothing of it; the box has more.</summary>
public sealed class IOTissue_Princess : IOSObject_Princess, IFlushable
{
    public override void Init()
    {
        base.Init();
        id = ID.TISSUE;
        onReleaseFilter.AddInteractors(ID.PRINCESS_TOILET);
    }
}

/// <summary>A toothbrush, which goes back into its mug.</summary>
public sealed class IOBrush_Princess : IOSObject_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.PRINCESS_BRUSH;
        onReleaseFilter.AddInteractors(ID.PRINCESS_BRUSHHOLDER);
    }
}

/// <summary>For the clips of a toilet: shows its seat, with two sounds in turn, and hides it.</summary>
public sealed class IEToiletHelper : Component
{
    /// <summary>The seat.</summary>
    [Own] public Node seat = null!;

    /// <summary>What plays the sounds.</summary>
    [Own] public AudioSource forSound = null!;

    /// <summary>Heard in turn whenever the seat comes.</summary>
    public SoundClip? onEnableSnd, onDisableSnd;

    /// <summary>Which of the two sounds is next, on whatever toilet.</summary>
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
