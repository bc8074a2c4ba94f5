namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A crack that looks better step by step.</summary>
public sealed class IOCrack : IOTapTarget
{
    const float TimePerLook = 10;

    /// <summary>Its looks, from the worst to the mended one.</summary>
    public List<Sprite> sprites = [];

    /// <summary>What lies over each of its looks; may be left out.</summary>
    public List<Sprite> spriteAlpha = [];

    /// <summary>Shows what lies over its look.</summary>
    [Own] public SpriteRenderer? crackAlpha;

    /// <summary>What a second of work counts; each look takes 10.</summary>
    public float perSecond = 2;

    [Own] SpriteRenderer crackSprite = null!;
    float repairTime;

    /// <summary>The number of its present look; the highest is the best.</summary>
    public int states { get; private set; }

    public bool isRepaired => states + 1 == sprites.Count;

    public override void Init()
    {
        base.Init();
        id = ID.CRACK;
        crackSprite = Get<SpriteRenderer>()!;
        Show(0);
    }

    public Steps Repair()
    {
        while (!isRepaired)
        {
            repairTime += perSecond * Stage.TickSeconds;
            if ((int)(repairTime / TimePerLook) is var next && next != states)
            {
                Show(next);
                Squash();
                if (isRepaired) PlaySound("shine");
            }
            yield return Wait.Frame;
        }
    }

    [Saved("state", AsText = true)]
    int State
    {
        get => states;
        set
        {
            Show(value);
            repairTime = states * TimePerLook;
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (sprites.Count < 2) check.Mistake(nameof(sprites), "it needs a broken look and a mended one");
        if (spriteAlpha.Count > 0 && spriteAlpha.Count != sprites.Count)
            check.Mistake(nameof(spriteAlpha), "one for each of the \"sprites\", or none");
    }

    void Show(int state)
    {
        states = Math.Clamp(state, 0, sprites.Count - 1);
        crackSprite.sprite = sprites[states];
        if (spriteAlpha.Count > 0) crackAlpha?.sprite = spriteAlpha[states];
    }
}
