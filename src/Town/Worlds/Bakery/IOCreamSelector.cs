using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bakery;

/// <summary>
/// A station of the cake line. Arrows choose what it has to give, and a tap puts that onto the cake before it.
/// Its clips are "anim0", at rest, and "anim1", working.
/// </summary>
public sealed class IOCreamSelector : IOTapTarget
{
    const float DecoratingSeconds = 2.5f;

    /// <summary>Shows it at work.</summary>
    [Own] public Animator? animator;

    /// <summary>A picture of each choice, of which one is seen.</summary>
    [Own] public List<Node> shapesSprite = [];

    /// <summary>What comes onto the cake, in the same order.</summary>
    public List<Sprite> shapesObject = [];

    /// <summary>Where on the cake: 1 is the cream, 2 the topping above it, 3 the one below.</summary>
    public int selectorNumber = 1;

    /// <summary>Heard when it is tapped.</summary>
    [SoundKey] public string? clickSound;

    /// <summary>The layers that have the colour of the choice.</summary>
    [Own] public List<Renderer> creamSprite = [];

    /// <summary>The colours of the cream, in the order of the choices.</summary>
    public List<Tint> spriteColor = [];

    /// <summary>Heard while it works.</summary>
    public AudioObject animSound = new();

    [Own] AudioSource audioSource = null!;
    Link<IOCake> standing;

    /// <summary>What it has to give now.</summary>
    public int states { get; private set; }

    public bool isCakeMaking { get; private set; }

    /// <summary>The cake before it. One that was taken off the belt is there no more.</summary>
    public IOCake? slot
    {
        get => standing.Value is { Parent: IOSelector } cake ? cake : null;
        set => standing = value;
    }

    public override bool IsAtRest => !isCakeMaking && base.IsAtRest;

    public override void Init()
    {
        base.Init();
        audioSource = Node.Add<AudioSource>();
        Choose(0);
        foreach (var part in Node.GetAllBelow<IObject>(includeInactive: true)) part.SetISystem(iSystem);
    }

    /// <summary>For the arrows: after the last choice comes the first.</summary>
    public void BtnTap(int step) => Choose(states + step);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isCakeMaking) return false;
        if (slot is not { } cake)
        {
            Node.SayNo();
            return false;
        }
        iSystem.Audio.PlayOneShot(clickSound);
        Run(Decorate(cake));
        return true;
    }

    public void PlayAnimSound() => animSound.PlayOn(audioSource, iSystem.Audio);

    [Saved("state")]
    int Chosen
    {
        get => states;
        set => Choose(value);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (shapesObject.Count == 0 || shapesObject.Count != shapesSprite.Count)
            check.Mistake(nameof(shapesObject), "it needs as many decorations as pictures, and at least one");
        if (creamSprite.Count > 0 && spriteColor.Count != shapesObject.Count)
            check.Mistake(nameof(spriteColor), "it needs a colour for each decoration");
        check.NeedsClip(nameof(animator), animator, "anim0", "anim1");
    }

    /// <summary>Nobody takes the cake away meanwhile.</summary>
    Steps Decorate(Link<IOCake> decorated)
    {
        isCakeMaking = true;
        try
        {
            decorated.Value!.BeginWork();
            animator?.Restart("anim1");
            PlayAnimSound();
            yield return Wait.Seconds(DecoratingSeconds);
        }
        finally
        {
            isCakeMaking = false;
            if (decorated.Value is { } cake)
            {
                if (!IsDestroyed) PutOn(cake);
                cake.EndWork();
            }
        }
        decorated.Value?.Squash(-3);
        animator?.Play("anim0");
    }

    void PutOn(IOCake cake)
    {
        var layer = selectorNumber switch { 1 => cake.cream, 2 => cake.upperTopping, 3 => cake.lowerTopping, _ => null };
        layer?.sprite = shapesObject[states];
    }

    void Choose(int choice)
    {
        states = shapesSprite.InRound(choice);
        shapesSprite.ShowOnly(states);
        foreach (var layer in creamSprite) layer.tint = spriteColor[states];
    }
}
