using Wuvi.Kit.Food;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>
/// An ingredient of a cooking game, and also the portion of it that cooks in the pan. Beside it belongs a <see cref="LoosePart"/>.
/// </summary>
public abstract class FoodMinigame : IOEatableItem
{
    const float SecondsUntilDone = 4, SecondsToPop = 0.5f;

    /// <summary>The portion that appears in the pan: a hidden node.</summary>
    [Own] public FoodMinigame? SpawingFood;

    /// <summary>How a portion looks when it is done.</summary>
    public Sprite? afterCookFoodSprite;

    /// <summary>How corn looks while it pops.</summary>
    public List<Sprite> popCornSprites = [];

    /// <summary>Its place in the order: 0, 1 or 2. What comes second decides on the dish, what comes third melts away.</summary>
    public int foodSorting;

    /// <summary>The number of the dish that it makes when it comes second.</summary>
    public int foodOrder;

    /// <summary>It pops while it cooks.</summary>
    public bool popcorn;

    /// <summary>One of many out of a dispenser, which the pan uses up.</summary>
    public bool noddles;

    /// <summary>It has not popped yet.</summary>
    public bool cornCooked;

    /// <summary>The pan in which this portion cooks.</summary>
    [field: Own] public CookingPan? cookingPan { get; internal set; }

    /// <summary>1 while it cooks.</summary>
    public int counter { get; private set; }

    /// <summary>Its slot, to which it always returns.</summary>
    public Node? slotPosition => Get<LoosePart>()?.HomeParent;

    /// <summary>No finger moves it: it cooks already, or it is not its turn.</summary>
    protected virtual bool IsLocked => cookingPan != null;

    public override void Init()
    {
        counter = 0;
        base.Init();
    }

    public override void IUpdate()
    {
        CheckSpriteInChild();
        base.IUpdate();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => IsLocked ? null : base.OnPointerDown(point, pointerId);

    /// <summary>A portion that lies about in the open cooks as well.</summary>
    public void CheckSpriteInChild()
    {
        if (counter != 0 || SpawingFood is not { Node.ActiveInTree: true }) return;
        counter = 1;
        SpawingFood.Cook();
    }

    /// <summary>From picture to picture, once.</summary>
    public Steps ChangePopCorn(Link<SpriteRenderer> kernels)
    {
        if (!cornCooked) yield break;
        foreach (var popping in popCornSprites)
        {
            kernels.Value?.sprite = popping;
            yield return Wait.Seconds(SecondsToPop);
        }
        cornCooked = false;
    }

    /// <summary>What its template hides rests until the pan has a copy of it.</summary>
    protected override void Awake()
    {
        base.Awake();
        if (SpawingFood is { Node.Visible: false }) SpawingFood.Node.SetActive(false);
    }

    internal void Cook()
    {
        counter = 1;
        if (Get<SpriteRenderer>() is { } own)
        {
            if (afterCookFoodSprite != null) iSystem.Run(SpriteChange(own));
            return;
        }
        if (popcorn) PlaySound("corn-pops");
        foreach (var part in Node.GetAllBelow<SpriteRenderer>())
        {
            iSystem.Run(SpriteChange(part));
            if (popcorn) iSystem.Run(ChangePopCorn(part));
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<LoosePart>() != null && SpawingFood == null) check.Mistake(nameof(SpawingFood), "name the portion that appears in the pan");
    }

    Steps SpriteChange(Link<SpriteRenderer> look)
    {
        yield return Wait.Seconds(SecondsUntilDone);
        look.Value?.sprite = afterCookFoodSprite;
    }
}
