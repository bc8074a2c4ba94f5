using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Worlds.Underwater;

/// <summary>Three different notes open the hidden door, whichever they are. The next one shuts it.</summary>
public sealed class MusicNoteManager : Component, IStartsAnew
{
    const int NotesThatOpen = 3;

    /// <summary>The notes that can be tapped.</summary>
    [Own] public List<IOMusicNoteTap> musicNotes = [];

    /// <summary>The picture of each number, from 1.</summary>
    public List<Sprite> musicNoSprite = [];

    /// <summary>The sound of each number, from 1.</summary>
    [SoundKey] public List<string> soundClips = [];

    /// <summary>The door that the notes open.</summary>
    [Own] public IOSewerDoor hiddenDoor = null!;

    /// <summary>1 for each that has been tapped since the door was last opened.</summary>
    [Own] readonly Dictionary<IOMusicNoteTap, int> musicNoteTaps = [];

    public void MusicNoteTap(IOMusicNoteTap note)
    {
        musicNoteTaps[note] = 1;
        if (CheckIsCorrectSequence()) return;
        WrongSequence();
        hiddenDoor.SetTap(false);
    }

    public bool CheckIsCorrectSequence()
    {
        Log.Info("Checks the melody");
        if (musicNoteTaps.Values.Sum() < NotesThatOpen) return false;
        SequenceCompleted();
        return true;
    }

    public void SequenceCompleted()
    {
        hiddenDoor.SetTap(true);
        ResetTaps();
        WrongSequence();
    }

    public void ResetTaps()
    {
        foreach (var note in musicNotes) musicNoteTaps[note] = 0;
    }

    /// <summary>All numbers fade.</summary>
    public void WrongSequence()
    {
        foreach (var note in musicNotes) note.Fade();
    }

    protected override void Awake() => Run(AssignRandomMusicNote());

    /// <summary>Each gets another number, with its picture and its sound.</summary>
    Steps AssignRandomMusicNote()
    {
        yield return Wait.Frame;
        ResetTaps();
        var numbers = Enumerable.Range(0, musicNotes.Count).ToList();
        foreach (var note in musicNotes)
        {
            int number = numbers[Stage.Random.Next(numbers.Count)];
            numbers.Remove(number);
            note.Learn(number + 1, musicNoSprite.ElementAtOrDefault(number),
                note.GetISystem()?.Audio.GetAudioClip(soundClips.ElementAtOrDefault(number)));
        }
    }
}
