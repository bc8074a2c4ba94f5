namespace Wuvi.Kit.Holders;

/// <summary>A letter magnet, which says its letter. It sticks to boards, but not to other magnets.</summary>
public class IOStickyObject : IOSimple
{
    /// <summary>The letter that it shows and says.</summary>
    public string alphabet = "";

    [Own] string? voice;

    /// <summary>It is let go over another magnet on a board, which must not take it then.</summary>
    public bool IsOverlaping =>
        (IsCarried || IsComingBack) && GetCastedInteractors().Any(other => other is IOStickyObject { Parent: IOStickyBoard });

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.STICKYBOARD, ID.STICKYOBJECT);
        id = ID.STICKYOBJECT;
        voice = iSystem.Audio.GetAudioKey($"{alphabet} letter", SoundClip.Silence);
    }

    public void Speak() => iSystem.Audio.PlayOneShot(voice);
}
