namespace Wuvi.Kit.Puzzles;

/// <summary>A gem that fits the slot with its number, where it shines and stays.</summary>
public sealed class IOGems : IOSimple
{
    /// <summary>Heard when a finger goes down on it, unless its template says otherwise.</summary>
    [SoundKey] public string DefaultSound = "jigsaw piece pick";

    /// <summary>The number of its slot.</summary>
    public int gem_Number;

    /// <summary>How it looks in its slot.</summary>
    public Sprite fittedSprite = null!;

    /// <summary>Heard when a finger goes down on it.</summary>
    [SoundKey] public string? gemspickedSound;

    /// <summary>1 once it is in its slot.</summary>
    public int State { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.GEMS;
        onReleaseFilter.AddInteractors(ID.PUZZLESLOT);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(gemspickedSound ?? DefaultSound);
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>Called when it has arrived in its slot.</summary>
    public void SwapFittedSprite(IObject fitted)
    {
        State = 1;
        ToggleAllColliders(false);
        _renderer?.sprite = fittedSprite;
    }
}
