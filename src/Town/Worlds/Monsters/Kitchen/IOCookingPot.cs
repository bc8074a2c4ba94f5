using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Monsters.Kitchen;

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
