using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Museum;

/// <summary>
/// A skeleton whose bones lie about, some of them in place already. With the last one it comes alive. Each visit begins with other bones.
/// </summary>
public sealed class DinoPuzzle_minigame : IOTapTarget, IPuzzleLock, IStartsAnew, IRunsUntilStopped
{
    const float SecondsToPoof = 0.15f, SecondsToWake = 0.4f;

    /// <summary>The bones. They are drawn at their places, and scattered from there.</summary>
    [Own] public List<DinoPuzzlePiece> puzzlepieces = [];

    /// <summary>The places of the bones.</summary>
    [Own] public List<DinoPuzzleSlot> puzzleSlots = [];

    /// <summary>The skeleton's outline with the places of the bones, which makes way for the living dinosaur.</summary>
    [Own] public Node maskParent = null!;

    /// <summary>The living dinosaur, into which the finished skeleton turns.</summary>
    [Own] public Node animatedDino = null!;

    /// <summary>A puff that hides how the skeleton comes alive.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>Whether some bones are in place already.</summary>
    public bool placedRandomly = true;

    /// <summary>Heard when it wakes, and at each tap after that.</summary>
    [SoundKey] public string? sound;

    /// <summary>Where people ride on it, once it lives. It walks on the spot for them, if it has the clip "ride".</summary>
    [Own] public List<IOChair> seats = [];

    /// <summary>What the child has of it when it is bones again.</summary>
    [Own] public Keepsake? keepsake;

    int piecePlacedCount;

    public bool isPuzzleComplted => piecePlacedCount == puzzlepieces.Count;

    public override void Init()
    {
        base.Init();
        animatedDino.SetActive(false);
        puzzlepieces = [.. Utilities.ShuffleArray([.. puzzlepieces], Stage.Random.Next(1, 10_000))];
        foreach (var slot in puzzleSlots) slot.onSlotFilled += OnPuzzlePiecePlaced;
        foreach (var seat in seats) seat.OnObjectAdded += _ => iSystem.Audio.PlayOneShot(sound);
    }

    /// <summary>A few bones are in their places, and the others lie about.</summary>
    public override void OnRoomReady()
    {
        if (!placedRandomly) return;
        int count = Stage.Random.Next(3, 5);
        Place(count);
        foreach (var bone in puzzlepieces.Skip(count)) bone.Get<StrayPart>()?.Scatter();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (seats.Count > 0 && animatedDino.Get<Animator>() is { CurrentClip: "idle" or "ride" } dino)
            dino.PlayIfItHas(seats.Exists(seat => seat.ISChild()) ? "ride" : "idle");
    }

    /// <summary>The tap goes on to what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isPuzzleComplted && animatedDino.ActiveSelf)
        {
            animatedDino.Get<Animator>()?.Restart("anim1");
            iSystem.Audio.PlayOneShot(sound);
        }
        return false;
    }

    public void OnPuzzlePiecePlaced()
    {
        if (++piecePlacedCount == puzzlepieces.Count) Run(WakeUp());
    }

    /// <summary>The ride is over.</summary>
    void IRunsUntilStopped.Stop()
    {
        foreach (var rider in seats.SelectMany(seat => seat.Node.HeldObjects())) this.LetFallBefore(rider);
    }

    void IPuzzleLock.Solve() => Place(puzzlepieces.Count);

    void Place(int count)
    {
        foreach (var bone in puzzlepieces.Take(count))
            puzzleSlots.Find(slot => slot.SlotID == bone.MatchId)?.Take(bone);
    }

    Steps WakeUp()
    {
        iSystem.Audio.PlayOneShot(sound);
        yield return Wait.Seconds(SecondsToPoof);
        poofEffect?.Burst(24);
        yield return Wait.Seconds(SecondsToWake);
        maskParent.SetActive(false);
        animatedDino.Show(true);
        keepsake?.Give();
    }
}
