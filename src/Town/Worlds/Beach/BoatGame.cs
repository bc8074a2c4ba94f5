using Wuvi.Kit.Panels;
using Wuvi.Kit.Painting;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Beach;

/// <summary>
/// A boat that wants to be mended. A tap on it opens the panel in which that is done; then it looks as it was made there.
/// </summary>
public sealed class IOBoatGame : IOTapTarget
{
    /// <summary>The panel.</summary>
    public Link<IOBoatMinigame> minigame;

    /// <summary>What shows its cracks, and what shows its colour.</summary>
    [Own] public SpriteRenderer boatSprite = null!, colorSprite = null!;

    int stage;

    /// <summary>The panel is in the view, or on its way there.</summary>
    public bool isGameOn => minigame.Value?.Panel.IsOpen == true;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (minigame.Value is not { } game) return true;
        Squash();
        if (isGameOn) game.Panel.Close();
        else
        {
            game.StartGame();
            game.Panel.Open();
        }
        return true;
    }

    /// <summary>Makes the boat look like another one.</summary>
    public void SetBoat(IORepairBoat boat) => Show(boat.states, boat.coloringSprite.tint);

    public void CloseGame() => minigame.Value?.Panel.Close();

    [Saved("stage", AsText = true)]
    int SavedStage
    {
        get => stage;
        set => Show(value, colorSprite.tint);
    }

    /// <summary>The boat in the panel has the paint of yesterday as well, or the next "done" would wash it off.</summary>
    [Saved("colour")]
    Tint Colour
    {
        get => colorSprite.tint;
        set
        {
            colorSprite.tint = value;
            minigame.Value?.boat.coloringSprite.tint = value;
        }
    }

    void Show(int looks, Tint colour)
    {
        var stages = minigame.Value?.boat.sprites ?? [];
        stage = Math.Clamp(looks, 0, Math.Max(0, stages.Count - 1));
        if (stages.Count > 0) boatSprite.sprite = stages[stage];
        colorSprite.tint = colour;
    }
}

/// <summary>The panel in which a boat is mended with the hammer first, and painted then.</summary>
public sealed class IOBoatMinigame : IObject, IStartsAnew
{
    /// <summary>The hammer.</summary>
    [Own] public IOBoatHammer hammer = null!;

    /// <summary>The paints.</summary>
    [Own] public List<IOGameColorBottle> bottles = [];

    /// <summary>The boat in it.</summary>
    [Own] public IORepairBoat boat = null!;

    bool showsPaints;

    public GamePanel Panel => Get<GamePanel>()!;

    public override void Init() => (id, isStatic) = (ID.BOAT_MINIGAME, true);

    /// <summary>All cracks are back, and only the hammer is there.</summary>
    public void StartGame()
    {
        boat.ResetGame();
        ShowTools();
    }

    public override void IUpdate()
    {
        if (boat.isRepaired != showsPaints) ShowTools();
        base.IUpdate();
    }

    void ShowTools()
    {
        showsPaints = boat.isRepaired;
        hammer.Node.Show(!showsPaints);
        foreach (var bottle in bottles) bottle.Node.Show(showsPaints);
    }
}

/// <summary>The boat in the panel. It is mended crack by crack, and takes on a colour little by little.</summary>
public sealed class IORepairBoat : IObject, IStartsAnew
{
    const float TimePerLook = 10;

    /// <summary>Its looks, from the worst to the mended one.</summary>
    public List<Sprite> sprites = [];

    /// <summary>What shows its colour.</summary>
    [Own] public SpriteRenderer coloringSprite = null!;

    /// <summary>What a second of hammering counts; each look takes 10.</summary>
    public float mendingPerSecond = 3;

    /// <summary>The part of a change of colour that a second brings.</summary>
    public float paintPerSecond = 0.2f;

    [Own] SpriteRenderer crackSprite = null!;
    Tint cl;
    float repairTime, incTime;

    public bool isRepaired => states == sprites.Count - 1;

    /// <summary>Which look it has.</summary>
    public int states { get; private set; }

    public override void Init()
    {
        (id, isStatic, crackSprite) = (ID.BOAT, true, Get<SpriteRenderer>()!);
        onReleaseFilter.AddInteractors(ID.TOOL);
    }

    public void ResetGame()
    {
        repairTime = 0;
        Show(0);
        ResetColour();
    }

    /// <summary>The next change begins with the colour that it has now.</summary>
    public void ResetColour() => (cl, incTime) = (coloringSprite.tint, 0);

    public Steps RepairBoat()
    {
        while (!isRepaired)
        {
            repairTime += mendingPerSecond * Stage.TickSeconds;
            if ((int)(repairTime / TimePerLook) is var next && next != states)
            {
                Show(next);
                Squash();
                PlaySound(isRepaired ? "win" : "shine");
            }
            yield return Wait.Frame;
        }
    }

    public Steps ColourChange(Tint colour)
    {
        while (incTime < 1)
        {
            incTime = Math.Min(1, incTime + paintPerSecond * Stage.TickSeconds);
            coloringSprite.tint = Tint.Lerp(cl, colour, incTime);
            yield return Wait.Frame;
        }
    }

    void Show(int look)
    {
        states = Math.Min(look, sprites.Count - 1);
        crackSprite.sprite = sprites[states];
    }
}

/// <summary>The hammer of the boat's panel.</summary>
public sealed class IOBoatHammer() : HoverTool(ID.HAMMERS, ID.BOAT)
{
    /// <summary>Heard while it mends.</summary>
    [SoundKey] public string? repairingSound;

    protected override string? WorkSound => repairingSound;

    protected override bool WorksOn(IObject thing) => thing is IORepairBoat;

    protected override Steps WorkOn(IObject thing) => ((IORepairBoat)thing).RepairBoat();
}

/// <summary>A bottle of paint of the boat's panel.</summary>
public sealed class IOGameColorBottle() : HoverTool(ID.COLORBOTTLE, ID.BOAT)
{
    /// <summary>Its paint.</summary>
    public Tint colour = Tint.White;

    /// <summary>The paint that runs out of it while it works.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>Heard while it paints.</summary>
    [SoundKey] public string? coloringSound;

    protected override string? WorkSound => coloringSound;

    public override void Init()
    {
        base.Init();
        particleEffect?.playing = false;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        particleEffect?.playing = isHovering;
    }

    protected override bool WorksOn(IObject thing) => thing is IORepairBoat;

    protected override Steps WorkOn(IObject thing)
    {
        var boat = (IORepairBoat)thing;
        boat.ResetColour();
        return boat.ColourChange(colour);
    }
}

/// <summary>The panel's "done": the boat outside looks like the one in the panel, and word of its colour spreads to other worlds.</summary>
public sealed class BoatGameComplete : IOTapTarget
{
    /// <summary>The boat outside, and the one in the panel.</summary>
    public Link<IOBoatGame> mainBoat;

    /// <summary>The one in the panel.</summary>
    [Own] public IORepairBoat gameBoat = null!;

    /// <summary>What carries the colour.</summary>
    public SceneObjectConnection? SceneObjectConnect => SceneObjectConnection.Current;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        PlaySound("correct");
        mainBoat.Value?.SetBoat(gameBoat);
        mainBoat.Value?.CloseGame();
        SceneObjectConnection.Tell(gameBoat.coloringSprite.tint);
        return true;
    }
}
