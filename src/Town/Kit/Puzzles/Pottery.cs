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
        if (!isPlaced && !IsClean) Dig();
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

/// <summary>The place of the shard whose name is part of its own. To others it says no.</summary>
public sealed class PotteryVaseSlot : IOTapTarget
{
    /// <summary>Heard when the shard goes in.</summary>
    [SoundKey] public string placementSound = "jigsaw piece drop";

    bool isFilled;

    /// <summary>The vase that it is part of.</summary>
    public Link<PotteryVase> pottery { get; set; }

    public override void Init() => (id, isStatic) = (ID.POT_SLOT, true);

    public override bool Suits(IObject thing) => thing is MudPot && Name.Contains(thing.Name);

    /// <summary>It says no to any shard that it cannot take, also when it is full.</summary>
    public override bool SeemsToTake(IObject thing) => thing is MudPot;

    public override void ShowRefusal() => (pottery.Value?.mainPot.Node ?? Node).SayNo();

    public override bool Accepts(IObject thing) => !isFilled;

    protected override void Receive(IObject thing)
    {
        var shard = (MudPot)thing;
        isFilled = true;
        shard.SetParent(this);
        shard.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce: false);
        shard.Place();
        PlaySound(placementSound);
        pottery.Value?.Increment();
    }
}

/// <summary>A vase to be put together. Each visit has another one, in one of its designs.</summary>
public sealed class PotteryVase : Component, IStartsAnew
{
    /// <summary>The places of its shards.</summary>
    [Own] public List<PotteryVaseSlot> pottery = [];

    /// <summary>The shards.</summary>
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
