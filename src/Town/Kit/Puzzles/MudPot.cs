using Wuvi.Kit.Tools;

namespace Wuvi.Kit.Puzzles;

/// <summary>
/// A shard that lies in the mud. Taps scrape at it, or a tool that is held over it, and the mud comes off layer by layer. Clean, it can be
/// carried to its place in the vase.
/// </summary>
public sealed class MudPot : IOHoverModify
{
    const float SecondsForEachLayer = 1.5f;

    /// <summary>The layers of mud, in the order in which they come off.</summary>
    [Own] public List<Node> mudSprites = [];

    /// <summary>What shows the shard.</summary>
    [Own] public SpriteRenderer shard = null!;

    /// <summary>The shard in each design of the vase.</summary>
    public List<Sprite> pieceSprites = [];

    /// <summary>After so many taps the next one takes a layer off.</summary>
    public int maxTicks = 5;

    /// <summary>Crumbs fly at each scrape.</summary>
    [Own] public Particles? particle;

    /// <summary>Heard at each scrape, and when the last layer is off.</summary>
    [SoundKey] public string diggingSound = "sand dig single", finishDiggingSound = "water color change chime";

    int count, noOfTicks;

    /// <summary>It is in the vase.</summary>
    public bool isPlaced { get; private set; }

    /// <summary>All its mud is off.</summary>
    public bool IsClean => count >= mudSprites.Count;

    public override bool WantsWork => !IsClean;

    /// <summary>Shows it as a part of that vase.</summary>
    public void InitGame(int design) => shard.sprite = pieceSprites.ElementAtOrDefault(design) ?? shard.sprite;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isPlaced || IsClean) return false;
        Dig();
        return true;
    }

    /// <summary>It lies in the vase for good.</summary>
    public void Place() => (isPlaced, isStatic) = (true, true);

    protected override void InitID()
    {
        selfID = ID.POT_MUD;
        isStatic = true;
        onReleaseFilter.AddInteractors(ID.POT_SLOT, ID.POTTERYTOOLS);
    }

    /// <summary>The tool scrapes at once, and then takes a layer off each time.</summary>
    protected override Steps Change()
    {
        while (!IsClean)
        {
            Dig();
            noOfTicks += maxTicks;
            yield return Wait.Seconds(SecondsForEachLayer);
        }
    }

    void Dig()
    {
        particle?.Burst(5);
        PlaySound(diggingSound);
        Squash(3);
        if (++noOfTicks <= maxTicks) return;
        noOfTicks = 0;
        mudSprites[count++].Show(false);
        if (!IsClean) return;
        isStatic = false;
        PlaySound(finishDiggingSound);
    }
}
