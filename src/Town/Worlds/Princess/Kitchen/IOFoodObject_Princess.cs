using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>
/// Food of the castle, as it was bought, chopped or cooked. Two that are chopped and go together make a dish on a plate.
/// </summary>
public class IOFoodObject_Princess : IOEatable, IHasNeeds, IBakesAsItIs
{
    public const string Shine = "princess/shine", Poof = "princess/poof";

    const float FadingSeconds = 1, SecondsAway = 2;

    /// <summary>What each food is.</summary>
    public enum FoodIds
    {
        DEFAULT, SPINACH1, SPINACH, FISH, EGG, BROCCOLI, FLOUR, CARROT, FISHMEAT, CHICKEN, PLAINDOUGH, PUMPKIN, HAM, TOMATO,
    }

    /// <summary>Its other looks; left out, the drawings with its own name and "-chopped" or "-cooked", if there are any.</summary>
    public Sprite? choppedSprite, cookedSprite;

    /// <summary>Made when there is none under the dish.</summary>
    public Template? plate;

    /// <summary>The dish that this makes, with whatever "preparedFoods" does not name.</summary>
    public Template? preparedFood;

    /// <summary>Its dish with each of "interactWithFoodId".</summary>
    public List<Template> preparedFoods = [];

    /// <summary>No knife cuts it. A dish is like that.</summary>
    public bool cannotBeChopped;

    /// <summary>Once it is in a dish it comes back to where it began.</summary>
    public bool canBeSpawned;

    /// <summary>The food that it is.</summary>
    public FoodIds foodId;

    /// <summary>The foods that make a dish when they are dropped onto this one.</summary>
    public List<FoodIds> interactWithFoodId = [];

    [Own] Sprite? originalSprite;

    /// <summary>It is fading into a dish, or gone for a while.</summary>
    bool isUsed;

    /// <summary>A knife would make something of it.</summary>
    public bool CanBeChopped => !cannotBeChopped && !isUsed && choppedSprite != null && !IsChopped && !IsCooked;

    bool IsChopped => choppedSprite != null && spriteRenderer.sprite == choppedSprite;

    bool IsCooked => cookedSprite != null && spriteRenderer.sprite == cookedSprite;

    /// <summary>No knife, pot or fire has changed it.</summary>
    public bool IsAsBought => !isUsed && !IsChopped && !IsCooked && Brown == Tint.White;

    /// <summary>It is fading into a dish.</summary>
    public bool IsInDish => isUsed;

    SpriteRenderer spriteRenderer => _renderer!;

    public override Aim Aim => Aim.At;

    public override bool IsAtRest => base.IsAtRest && !isUsed;

    protected override Vector3 SavedPosition => isUsed ? StartPosition : base.SavedPosition;

    public override void Init()
    {
        base.Init();
        id = ID.FOOD;
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF, ID.FOOD, ID.FRUIT, ID.CHOPPING_PAD, ID.PLATE_CONTAINER, ID.COOKING_POT);
        SetFoodSprites();
    }

    public void AddTo(Needs needs)
    {
        needs.AddByGuid(Shine);
        needs.AddByGuid(Poof);
        if (prefabGuid == "") return;
        needs.AddByGuid(NameOf("chopped"));
        needs.AddByGuid(NameOf("cooked"));
    }

    public void SetFoodSprites()
    {
        if (!cannotBeChopped) choppedSprite ??= Look("chopped");
        cookedSprite ??= Look("cooked");
        originalSprite ??= spriteRenderer.sprite;
    }

    /// <summary>A child who has forgotten to chop is told; whoever holds something else to it has not meant it.</summary>
    public override bool SeemsToTake(IObject thing) =>
        thing is IOFoodObject_Princess other && DishWith(other) != null && !MakesDishWith(thing);

    /// <summary>They go together, and both are chopped.</summary>
    public bool MakesDishWith(IObject thing) =>
        thing is IOFoodObject_Princess other && DishWith(other) != null && IsReady && other.IsReady;

    public override bool ActsOn(IEntity target) =>
        HeldAt != null && target is IOFoodObject_Princess { isUsed: false } food && !isUsed && food.MakesDishWith(this);

    /// <summary>It comes to rest below, and fades from there.</summary>
    protected override void ActOn(IEntity target)
    {
        ((IOFoodObject_Princess)target).CombineFood(this);
        OnReleased();
    }

    /// <summary>Makes the dish, if both are chopped.</summary>
    public void CombineFood(IOFoodObject_Princess other)
    {
        if (isUsed || other.isUsed || !IsReady || !other.IsReady || DishWith(other) is not { } dish) return;
        foreach (var food in (IOFoodObject_Princess[])[this, other])
        {
            if (food.cannotBeChopped) food.SetChoppedSprite();
            food.isUsed = true;
            food.TouchCollider.Enabled = false;
        }
        // It has still to come down, and the plate comes to where this one lies.
        this.After(Wait.Frame, () => Serve(dish, other));
    }

    /// <summary>A knife has gone through it.</summary>
    public void SetChoppedSprite()
    {
        if (choppedSprite == null || IsCooked) return;
        PlaySound("knife chop");
        Squash(1.5f);
        spriteRenderer.sprite = choppedSprite;
    }

    /// <summary>It has been in the oven.</summary>
    public void SetCookedSprite()
    {
        if (cookedSprite != null) spriteRenderer.sprite = cookedSprite;
    }

    bool IBakesAsItIs.IsRaw => cookedSprite != null && !IsCooked && !isUsed;

    void IBakesAsItIs.Bake()
    {
        SetCookedSprite();
        Squash(-2.5f);
    }

    public void OnKnifeHover(IOKnife_Princess knife)
    {
        if (CanBeChopped) SetChoppedSprite();
    }

    /// <summary>For clips' events: it shrinks to nothing, and is back after a while.</summary>
    public void SetFoodScale() => Run(FoodScaling());

    /// <summary>A copy of those particles plays before the thing, and is gone.</summary>
    public static void CreatePS(IObject thing, string particles)
    {
        var system = thing.GetISystem()!;
        var place = new Vector3(thing.MainCollider.Bounds.Centre, thing.Position.Z - 0.1f);
        if (AssetLoader.instance.LoadAssetByGUID<Template>(particles)?.Instantiate(system.Node, place) is { } puff)
            system.Invoke(puff.Destroy, 2);
    }

    /// <summary>None as long as it is as it was bought.</summary>
    [Saved("look", OnlyIfSet = true)]
    string? SavedLook
    {
        get => isUsed ? null : IsChopped ? "chopped" : IsCooked ? "cooked" : null;
        set
        {
            var look = value switch { "chopped" => choppedSprite, "cooked" => cookedSprite, _ => null };
            if (look != null) spriteRenderer.sprite = look;
        }
    }

    /// <summary>What is used is in the dish by now.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => isUsed && !canBeSpawned ? null : base.ToJSON(node);

    protected override void BecomeFresh()
    {
        base.BecomeFresh();
        spriteRenderer.sprite = originalSprite;
    }

    /// <summary>Chopped, or of a kind that needs no knife.</summary>
    bool IsReady => IsChopped || (cannotBeChopped && choppedSprite != null);

    Sprite? Look(string state) => prefabGuid == "" ? null : Stage.Content.FindSprite(NameOf(state));

    string NameOf(string look) => $"{prefabGuid}-{look}#body";

    Template? DishWith(IOFoodObject_Princess other)
    {
        int place = interactWithFoodId.IndexOf(other.foodId);
        return place < 0 ? null : preparedFoods.ElementAtOrDefault(place) ?? preparedFood;
    }

    /// <summary>Puts the dish onto the plate on which one of the two lies, or onto a new one in this one's place.</summary>
    void Serve(Template dish, Link<IOFoodObject_Princess> partner)
    {
        if (partner.Value is not { } other) return;
        var (holder, place, foot) = (Parent, Position, Bottom);
        var under = other.Node.GetAbove<IOPlate_Princess>() ?? Node.GetAbove<IOPlate_Princess>();
        foreach (var food in (IOFoodObject_Princess[])[this, other])
        {
            food.moveTask?.Stop();
            food.SetParent(null);
            food.Run(FadeOut(food));
        }
        if (under == null && plate != null)
        {
            under = (IOPlate_Princess)this.ProduceFresh(plate, place, thing => thing is IOPlate_Princess { surface.child: null });
            under.TakePlace(holder, foot);
        }
        var made = (IOFoodObject_Princess)this.Produce(dish, place);
        made.cannotBeChopped = true;
        if (under?.surface.OnHandleInteractee(made) != true) made.OnReleased();
        made.Squash(-2.5f);
        CreatePS(made, Poof);
        made.After(Wait.Seconds(1), () => CreatePS(made, Shine));
    }

    static Steps FadeOut(IOFoodObject_Princess food)
    {
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds / FadingSeconds, progress => food.Node.Flourish.Alpha = 1 - progress));
            if (food.canBeSpawned) yield return Wait.Seconds(SecondsAway);
        }
        finally
        {
            if (!food.IsDestroyed) food.RegenerateFood();
        }
    }

    /// <summary>Back where it began, as it was bought; or gone for good.</summary>
    void RegenerateFood()
    {
        if (!canBeSpawned)
        {
            DestroySceneObject();
            return;
        }
        BecomeFresh();
        (Node.Flourish.Alpha, LocalScale, isUsed, TouchCollider.Enabled) = (1, Vector2.One, false, true);
        Position = StartPosition;
        ComeDown();
    }

    Steps FoodScaling()
    {
        isUsed = true;
        TouchCollider.Enabled = false;
        for (float size = 1; size > 0; size -= 0.1f)
        {
            LocalScale = new(size);
            yield return Wait.Seconds(0.01f);
        }
        Node.Flourish.Alpha = 0;
        yield return Wait.Seconds(SecondsAway);
        RegenerateFood();
    }
}
