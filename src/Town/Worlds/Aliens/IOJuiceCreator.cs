using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>
/// A juice machine. Its window shows a fruit, which two arrows change, or a fruit that is put in. A tap on the machine pours the juice of
/// that fruit into the glass in its slot; a full glass takes on the new colour. What counts is the fruit that is shown at each moment, also
/// while it pours. Whoever drinks that juice has its colour for a while.
/// </summary>
public sealed class IOJuiceCreator : IOBigJar
{
    const float UntilPouring = 0.5f, ColouringSeconds = 4;
    const string Pouring = "anim1", AtRest = "anim0", Up = "upMove", Down = "downMove", Still = "empty";
    const string defaultPourSound = "coffee pouring sound";

    /// <summary>The colour of each fruit's juice.</summary>
    public List<Tint> juiceColors = [];

    /// <summary>A picture of the fruit of each juice, in the same order.</summary>
    public List<Sprite> fruitSprites = [];

    /// <summary>The fruit that the window shows at rest, and the two that are seen while they slide past.</summary>
    [Own] public SpriteRenderer currentFruit = null!, previousFruit = null!, nextFruit = null!;

    /// <summary>Heard at each step.</summary>
    [SoundKey] public string? sound;

    /// <summary>Moves the window with the clips "upMove" and "downMove", which end by calling "ChangeSprite"; "empty" is rest.</summary>
    [Own] public Animator animator = null!;

    /// <summary>Seconds that the juice needs to get down to the glass.</summary>
    public float pourDelay;

    /// <summary>Where the glass stands.</summary>
    [Own] public Derived_IEMugHolder newSlot = null!;

    /// <summary>The stream, with its clip "flow".</summary>
    [Own] public Node? juice;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? pouringSound = defaultPourSound;

    /// <summary>A white layer that has the colour of the juice while it pours.</summary>
    [Own] public SpriteRenderer? colorchange;

    [Own] Animator? juiceAnimator;
    TimedTask? juicing, colouring;

    /// <summary>The number of the fruit that is shown.</summary>
    public int index { get; private set; }

    public override bool IsAtRest => base.IsAtRest && juicing is not { IsRunning: true } && colouring is not { IsRunning: true };

    public override void Init()
    {
        id = ID.BIG_JAR;
        (anim, juiceAnimator) = (Get<Animator>(), juice?.Get<Animator>());
        Choose(0);
    }

    /// <summary>The next juice; after the last comes the first.</summary>
    public void UpButtonClick() => Step(1, Up);

    public void DownButtonClick() => Step(-1, Down);

    /// <summary>The chosen fruit is the one that slides in.</summary>
    public void DisplayFruit() => nextFruit.sprite = fruitSprites[index];

    /// <summary>Both the old fruit and the new one are seen, until the slide is over.</summary>
    public void ShowSlide()
    {
        currentFruit.Node.Visible = false;
        previousFruit.Node.Visible = nextFruit.Node.Visible = true;
    }

    /// <summary>For the window's clips, at the end of a slide.</summary>
    public void ChangeSprite()
    {
        previousFruit.sprite = currentFruit.sprite = nextFruit.sprite;
        currentFruit.Node.Visible = true;
        previousFruit.Node.Visible = nextFruit.Node.Visible = false;
        animator.Play(Still);
    }

    /// <summary>Without a glass it says no, and the tap goes on to what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!newSlot.IsOccupied())
        {
            newSlot.ShowRefusal();
            return false;
        }
        if (newSlot.iObj is IOIceCreamMonster iceCream) iceCream.SetIceCreamSprites();
        else if (newSlot.iObj is IOGlass) Pour();
        return true;
    }

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => JuiceOf(thing) >= 0;

    public override bool Accepts(IObject thing) => true;

    /// <summary>It says no to any other food too.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOEatableItem;

    /// <summary>One of its fruits, put in, is chosen. There are always more of them, so that one comes back later.</summary>
    protected override void Receive(IObject thing)
    {
        int fruit = JuiceOf(thing);
        this.Swallow(thing, currentFruit.Node.Position.AsVector2());
        if (fruit == index) return;
        ShowSlide();
        Step(fruit - index, Up);
        DisplayFruit();
    }

    public override Steps SetSlotStatic(float seconds) => newSlot.PourAfter(seconds, juice);

    [Saved("index")]
    int Juice
    {
        get => index;
        set => Choose(value);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (juiceColors.Count == 0 || juiceColors.Count != fruitSprites.Count)
            check.Mistake(nameof(fruitSprites), "it needs as many fruits as juices, and at least one");
        check.NeedsClip(nameof(animator), animator, Up, Down, Still);
    }

    /// <summary>Less than 0 for what is none of its fruits.</summary>
    int JuiceOf(IObject thing) => thing is IOEatableItem food ? fruitSprites.IndexOf(food.GetSprite()!) : -1;

    void Step(int by, string slide)
    {
        index = juiceColors.InRound(index + by);
        iSystem.Audio.PlayOneShot(sound);
        animator.Restart(slide);
    }

    void Choose(int juice)
    {
        index = Math.Clamp(juice, 0, juiceColors.Count - 1);
        DisplayFruit();
        ChangeSprite();
    }

    void Pour()
    {
        juiceAnimator?.Restart("flow");
        iSystem.Audio.PlayOneShot(pouringSound);
        RunAnew(ref juicing, StartJuicing());
    }

    Steps StartJuicing()
    {
        yield return Wait.Seconds(UntilPouring);
        RunAnew(ref colouring, ChangeColour());
    }

    /// <summary>The glass follows the machine's colour within a second, also when the child changes its mind.</summary>
    Steps ChangeColour()
    {
        anim?.RestartIfItHas(Pouring);
        colorchange?.tint = juiceColors[index];
        foreach (var layer in liquids) layer.tint = juiceColors[index];
        try
        {
            yield return Wait.Seconds(pourDelay);
            newSlot.FillGlass(null);
            if (newSlot.IsOccupied() && newSlot.iObj is IOGlass glass) glass.isMagicalJuice = true;
            for (float seconds = 0; seconds < ColouringSeconds; seconds += Stage.TickSeconds)
            {
                liquidColor = juiceColors[index];
                yield return Wait.Seconds(0.01f);
            }
        }
        finally
        {
            colorchange?.tint = Tint.White;
        }
        anim?.PlayIfItHas(AtRest);
    }
}
