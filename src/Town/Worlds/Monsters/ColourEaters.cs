using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Monsters;

/// <summary>A mixer that swallows food and is as colourful as that from then on. Food without a colour gives it any.</summary>
public class IOMixerColored : IOSimpleTap
{
    const float BlendingPerSecond = 2;

    /// <summary>The layers that take the colour, drawn in white.</summary>
    [Own] public List<SpriteRenderer> coloured = [];

    TimedTask? blending;
    Tint? eaten;

    public override bool IsAtRest => base.IsAtRest && blending is not { IsRunning: true };

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.CHAMELEON;
    }

    public override bool Suits(IObject thing) => thing is IOEatableItem;

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    public override bool SeemsToTake(IObject thing) => thing is IFood;

    protected override void Receive(IObject thing)
    {
        var food = (IOEatableItem)thing;
        var (red, green, blue) = (food.eatableColor.R, food.eatableColor.G, food.eatableColor.B);
        bool isColourless = red == 0 && green == 0 && blue == 0;
        if (isColourless) (red, green, blue) = (Stage.Random.NextSingle(), Stage.Random.NextSingle(), Stage.Random.NextSingle());
        eaten = new Tint(red, green, blue);
        RunAnew(ref blending, ChangeColor1(eaten.Value));
        food.TryDestroyEatable();
        Squash();
        Get<Animator>()?.RestartIfItHas("eat");
    }

    [Saved("eaten", OnlyIfSet = true)]
    Tint? Eaten
    {
        get => eaten;
        set => Show(value!.Value);
    }

    /// <summary>Quicker and quicker, and there after half a second.</summary>
    Steps ChangeColor1(Tint goal)
    {
        try
        {
            for (float progress = 0; progress < 1; progress += BlendingPerSecond * Stage.TickSeconds)
            {
                foreach (var layer in coloured) layer.tint = Tint.Lerp(layer.tint, goal, progress);
                yield return Wait.Frame;
            }
        }
        finally
        {
            if (eaten == goal) Show(goal);
        }
    }

    void Show(Tint colour)
    {
        eaten = colour;
        foreach (var layer in coloured) layer.tint = colour;
    }
}

/// <summary>A chameleon, which eats whatever it is given, and looks like it.</summary>
public sealed class IOChameleon : IOMixerColored
{
    const float EatingSeconds = 1;

    /// <summary>Heard as it eats.</summary>
    [SoundKey] public string? eatingClip = "eating";

    /// <summary>Seen for as long as it eats; may be left out.</summary>
    [Own] public Node? eatingAnimation;

    TimedTask? eating;

    public override void Init()
    {
        base.Init();
        eatingAnimation?.Show(false);
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        iSystem.Audio.PlayOneShot(eatingClip);
        RunAnew(ref eating, EatAnimation());
    }

    Steps EatAnimation()
    {
        eatingAnimation?.Show(true);
        try
        {
            yield return Wait.Seconds(EatingSeconds);
        }
        finally
        {
            eatingAnimation?.Show(false);
        }
    }
}

/// <summary>A pot of soup in the colour of whatever was thrown in last. Ladles scoop it.</summary>
public sealed class IOCookingPot : IOSimpleTap, ILiquidFiller
{
    /// <summary>The soup, drawn in white.</summary>
    [Own] public SpriteRenderer liquid = null!;

    /// <summary>A layer that has the soup's colour as well, such as its bubbles.</summary>
    [Own] public SpriteRenderer? effect;

    /// <summary>Seconds that the soup takes to change; after less than one it stops halfway.</summary>
    public float changeTime = 1;

    /// <summary>Heard when something falls in.</summary>
    [SoundKey] public string? dropsound = "water splash";

    TimedTask? cooking;
    Tint soup;

    public override bool IsAtRest => base.IsAtRest && cooking is not { IsRunning: true };

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.COOKING_POT;
        Show(liquid.tint);
    }

    /// <summary>What has no colour to give is no ingredient.</summary>
    public override bool Suits(IObject thing) => thing is IOEatableItem { interactableWithPot: true };

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    public override bool SeemsToTake(IObject thing) => thing is IFood;

    protected override void Receive(IObject thing)
    {
        var food = (IOEatableItem)thing;
        currentState++;
        UpdateState();
        iSystem.Audio.PlayOneShot(dropsound);
        // Its end gives the soup the colour from which the next one begins.
        cooking?.Stop();
        cooking = Run(ChangeColor(liquid.tint, food.eatableColor));
        food.TryDestroyEatable();
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquid.tint;

    [Saved("soup")]
    Tint Soup
    {
        get => soup;
        set => Show(value);
    }

    Steps ChangeColor(Tint from, Tint to)
    {
        var last = soup = Tint.Lerp(from, to, Math.Min(changeTime, 1));
        try
        {
            for (float seconds = 0; seconds < changeTime; seconds += Stage.TickSeconds)
            {
                Colour(Tint.Lerp(from, to, Math.Min(seconds, 1)));
                yield return Wait.Frame;
            }
        }
        finally
        {
            if (soup == last) Show(last);
        }
    }

    void Show(Tint colour)
    {
        soup = colour;
        Colour(colour);
    }

    void Colour(Tint colour)
    {
        liquid.tint = colour;
        effect?.tint = colour;
    }
}
