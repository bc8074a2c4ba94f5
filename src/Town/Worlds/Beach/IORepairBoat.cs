namespace Wuvi.Worlds.Beach;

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

    /// <summary>The number of the boat's present look.</summary>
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
