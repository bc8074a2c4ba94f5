using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Kit.Puzzles;

/// <summary>A picture in pieces that opens whatever it guards when it is finished.</summary>
public sealed class PuzzleFrameManager : SwapPuzzle
{
    const float SecondsToAdmire = 1, QuakeSeconds = 1.5f;

    /// <summary>A hidden door that the finished picture opens.</summary>
    public Link<IOSewerDoor> secretDoor;

    /// <summary>Something that the finished picture takes one state further.</summary>
    public Link<IOSimpleTap> tapObject;

    /// <summary>Whether the room shakes when the picture is finished.</summary>
    public bool earthquakeEffectAfterCompletion;

    /// <summary>How hard the room shakes, from 0 to 1.</summary>
    public float earthquakeMagnitude = 0.5f;

    /// <summary>Whether the pieces vanish when the picture is finished.</summary>
    public bool disabledFrameAfterCompletion;

    /// <summary>Heard when the picture is finished.</summary>
    [SoundKey] public string? successSound;

    [Own] PuzzleFrameHeadManager? headManager;

    /// <summary>Told to whatever opens by it, which may clear it.</summary>
    public bool puzzlecompleted { get; set; }

    public override void Init()
    {
        base.Init();
        StartGame();
    }

    /// <summary>Shuffles the pieces, also of a picture that is out of sight.</summary>
    public void StartGame()
    {
        Gather();
        headManager = Node.GetAbove<PuzzleFrameHeadManager>();
        puzzlecompleted = false;
        Shuffle();
    }

    public void DisabledFrames()
    {
        foreach (var frame in Pieces) frame.Node.SetActive(false);
    }

    protected override Steps PuzzleCompleted()
    {
        yield return Wait.Until(() => !isFrameInterchaning);
        yield return Wait.Seconds(SecondsToAdmire);
        if (!IsPuzzleCompleted) yield break;
        iSystem.Audio.PlayOneShot(successSound);
        if (earthquakeEffectAfterCompletion) iSystem.EarthQuake(QuakeSeconds, earthquakeMagnitude);
        Get<Animator>()?.Play("anim1");
        if (tapObject.Value is { } follower)
        {
            follower.SwitchTo(follower.CurrentState + 1);
        }
        if (disabledFrameAfterCompletion) DisabledFrames();
        secretDoor.Value?.SetTap(true);
        headManager?.OpenHiddenThings();
        yield return Wait.Frame;
        puzzlecompleted = true;
    }
}
