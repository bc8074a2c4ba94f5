using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>
/// A can that opens when it is held to a mouth, and out of which the food then flies. The empty can stays; thrown away, it comes back full.
/// </summary>
public sealed class IOCannedProduct : IOSimple
{
    const float OpensAfter = 1, Flight = 2;

    /// <summary>The food in it, which is seen until it has been eaten.</summary>
    [Own] public Node food = null!;

    /// <summary>The can's lid.</summary>
    [Own] public SpriteRenderer lid = null!;

    /// <summary>What the lid looks like when it is open.</summary>
    public Sprite openLidSprite = null!;

    /// <summary>How far it reaches while it is carried; left out, as far as it can be touched.</summary>
    public Shape? newCollider;

    Sprite shutLid = null!;
    TimedTask? eating;

    protected override Shape? CarriedReach => newCollider;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
        shutLid = lid.sprite!;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHoverEnter(interactor);
        Offer(mouth);
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (food.Visible && interactor is CharacterMouth mouth)
        {
            Offer(mouth);
            mouth.OpenMouth(this);
        }
        return base.OnHover(interactor);
    }

    [Saved("open", OnlyIfSet = true)]
    bool IsOpen
    {
        get => lid.sprite == openLidSprite;
        set => lid.sprite = value ? openLidSprite : shutLid;
    }

    [Saved("empty", OnlyIfSet = true)]
    bool IsEmpty
    {
        get => !food.Visible;
        set => food.Show(!value);
    }

    public override bool OnDump()
    {
        eating?.Stop();
        (IsOpen, IsEmpty) = (false, false);
        return base.OnDump();
    }

    void Offer(CharacterMouth mouth)
    {
        if (eating is not { IsRunning: true }) eating = Run(EatFood(mouth));
    }

    /// <summary>Whatever ends it early leaves the food in the can. Whom it is merely carried past gets none.</summary>
    Steps EatFood(Link<CharacterMouth> mouth)
    {
        for (int left = Stage.TicksIn(OpensAfter); left > 0; left--)
        {
            yield return Wait.Frame;
            if (IsSelected && hoverInteractor.Value != mouth.Value) yield break;
        }
        IsOpen = true;
        yield return Wait.Seconds(OpensAfter);
        if (!food.Visible) yield break;
        var home = food.LocalPosition;
        try
        {
            for (float t = 0; t < 1 && mouth.Value is { } goal; t = Math.Min(1, t + Stage.TickSeconds / Flight))
            {
                food.Position = Vector3.Lerp(food.Position, new(goal.MainCollider.Bounds.Centre, Position.Z - 1), t);
                yield return Wait.Frame;
            }
            if (mouth.Value == null) yield break;
            food.Show(false);
            mouth.Value.PlayEatingEffect();
        }
        finally
        {
            food.LocalPosition = home;
        }
    }
}
