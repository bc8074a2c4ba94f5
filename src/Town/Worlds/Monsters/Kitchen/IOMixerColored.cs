/*
 * Tints its layers with the colour of the food dropped in. Receive picks a goal colour, notes it
 * in eaten and starts ChangeColor1, which blends the layers frame by frame and ends in Show. Since
 * eaten holds the goal, not the tint on screen, a save in mid-blend keeps the finished colour.
 */
using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Monsters.Kitchen;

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

    /// <summary>
    /// Receive casts to this type without a check of its own.
    /// </summary>
    public override bool Suits(IObject thing) => thing is IOEatableItem;

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    public override bool SeemsToTake(IObject thing) => thing is IFood;

    protected override void Receive(IObject thing)
    {
        var food = (IOEatableItem)thing;
        var (red, green, blue) = (food.eatableColor.R, food.eatableColor.G, food.eatableColor.B);
        bool isColourless = red == 0 && green == 0 && blue == 0;
        // Pure black counts as colourless, so black food gives a random colour too.
        if (isColourless) (red, green, blue) = (Stage.Random.NextSingle(), Stage.Random.NextSingle(), Stage.Random.NextSingle());
        // Set before the new blend starts, so that an older one, on ending, no longer finds its
        // goal here.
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
                // Starts from the present tint, so steps compound: progress 0.5 closes half of
                // what is still missing.
                foreach (var layer in coloured) layer.tint = Tint.Lerp(layer.tint, goal, progress);
                yield return Wait.Frame;
            }
        }
        finally
        {
            // The loop ends short of 1; this sets the exact goal.
            if (eaten == goal) Show(goal);
        }
    }

    void Show(Tint colour)
    {
        eaten = colour;
        foreach (var layer in coloured) layer.tint = colour;
    }
}
