using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Restaurant;

/// <summary>The juicer that works by itself: it swallows a fruit, hums, and fills the glass under its spout with the juice.</summary>
public sealed class Jucier : JuiceMachine
{
    const float SecondsToSwallow = 0.5f, SecondsShut = 2.5f, ChangingSeconds = 4;

    /// <summary>Its lamp, which is white at rest, and then its juice, which is gone at rest. Further layers only take the colour.</summary>
    [Own] public List<SpriteRenderer> colorchange = [];

    /// <summary>Where a fruit waits to be pressed; a third number is its depth.</summary>
    [Place] public Vector3 fruitPlacedPos;

    /// <summary>Seconds that it presses before the glass fills.</summary>
    public float fillingDelay = 1;

    /// <summary>Heard while it works.</summary>
    public AudioObject gamesound = new();

    /// <summary>Whoever drinks its juice takes the juice's colour.</summary>
    public bool isMagicalJuicer;

    [Own] Animator anima = null!;
    [Own] AudioSource audioSc = null!;
    Link<IOEatableAdvanced> food;
    TimedTask? juicing, changing;
    bool owesJuice;

    public override bool IsAtRest => base.IsAtRest && !owesJuice && juicing is not { IsRunning: true };

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        anima = Get<Animator>()!;
        audioSc = Node.Add<AudioSource>();
        ShowRest();
    }

    /// <summary>It works by itself. Its mouth only says what it waits for.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (juicing is not { IsRunning: true }) anima.RestartIfItHas("ask");
        return false;
    }

    public override bool Suits(IObject thing) => thing is IOEatableAdvanced;

    /// <summary>Not while it presses another, nor while its glass is full.</summary>
    public override bool Accepts(IObject thing) =>
        juicing is not { IsRunning: true } && newSlot?.Node.GetBelow<IOGlass>() is not { isFilled: true } && !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        var fruit = (IOEatableAdvanced)thing;
        food = fruit;
        anima.Play("anim0");
        fruit.SetParent(this);
        fruit.LocalRotationLerped = 0;
        fruit.MoveTo(fruitPlacedPos, isLocal: true);
        juicing = Run(StartJuicing());
    }

    public void MinigameSound() => gamesound.PlayOn(audioSc, iSystem.Audio);

    /// <summary>A fruit that is snatched away in time is saved.</summary>
    Steps StartJuicing()
    {
        yield return Wait.Seconds(SecondsToSwallow);
        if (food.Value is not { } fruit || fruit.Parent != this) yield break;
        var colour = fruit.JuiceColour;
        fruit.DumpGoal = fruit.MainCollider.Bounds.Centre;
        iSystem.Trash.Dump(fruit);
        changing?.Stop();
        owesJuice = true;
        changing = Run(ChangeColour(colour));
        newSlot?.EnableColliders(false);
        try
        {
            yield return Wait.Seconds(SecondsShut);
        }
        finally
        {
            newSlot?.EnableColliders(true);
        }
    }

    /// <summary>The drink turns from the last fruit's colour into this one's while the glass fills.</summary>
    Steps ChangeColour(Tint colour)
    {
        MinigameSound();
        anima.Restart("anim1");
        foreach (var layer in colorchange) layer.tint = colour;
        yield return Wait.Seconds(fillingDelay);
        newSlot?.FillGlass(null);
        if (isMagicalJuicer) newSlot?.Node.GetBelow<IOGlass>()?.isMagicalJuice = true;
        owesJuice = false;
        for (float seconds = 0; seconds < ChangingSeconds; seconds += Stage.TickSeconds)
        {
            liquidColor = Tint.Lerp(liquidColor, colour, Math.Min(seconds, 1));
            yield return Wait.Seconds(0.01f);
        }
        audioSc.Stop();
        ShowRest();
        anima.Play("anim0");
    }

    void ShowRest()
    {
        if (colorchange.Count > 0) colorchange[0].tint = Tint.White;
        if (colorchange.Count > 1) colorchange[1].tint = Tint.White with { A = 0 };
    }
}
