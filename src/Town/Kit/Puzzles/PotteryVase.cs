namespace Wuvi.Kit.Puzzles;

/// <summary>A vase to be put together. Each visit has another one, in one of its designs.</summary>
public sealed class PotteryVase : Component, IStartsAnew
{
    /// <summary>The places of its shards.</summary>
    [Own] public List<PotteryVaseSlot> pottery = [];

    /// <summary>The shards of which the vase is made.</summary>
    [Own] public List<MudPot> mud = [];

    /// <summary>Its outline in each design.</summary>
    public List<Sprite> potSprite = [];

    /// <summary>What shows the outline.</summary>
    [Own] public SpriteRenderer mainPot = null!;

    /// <summary>Heard when it is whole.</summary>
    [SoundKey] public string? finishDiggingSound;

    /// <summary>What the child has of it when the next vase is in pieces: one for each design.</summary>
    [Own] public Keepsake? keepsake;

    int count, design;

    public bool IsWhole => count == pottery.Count;

    /// <summary>Another shard is in it. With the last one it also plays its clip "whole", if it has that.</summary>
    public void Increment()
    {
        count++;
        if (!IsWhole) return;
        pottery[0].GetISystem()!.Audio.PlayOneShot(finishDiggingSound);
        Get<Animator>()?.PlayIfItHas("whole");
        keepsake?.Give(design);
    }

    protected override void Awake() => Run(Begin());

    Steps Begin()
    {
        yield return Wait.Frame;
        design = Stage.Random.Next(potSprite.Count);
        mainPot.sprite = potSprite[design];
        foreach (var slot in pottery) slot.pottery = this;
        foreach (var shard in mud) shard.InitGame(design);
    }
}
