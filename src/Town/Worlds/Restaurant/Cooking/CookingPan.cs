using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>
/// A pan seen from above, on the panel of a cooking game. While its fire burns it takes ingredients: each springs back to its place, and a
/// portion of it cooks here until the fire is out. It goes on cooking while the panel is away.
/// </summary>
public abstract class CookingPan : IOTapTarget
{
    /// <summary>Each portion lies before the last, as far as there is room in front of the pan.</summary>
    const int MostSteps = 12;

    const float PortionStep = 0.1f, SecondsToSeeIt = 2.5f, Faintest = 0.2f;

    /// <summary>Its middle, where portions appear.</summary>
    [Own] public Node placePos = null!;

    /// <summary>The portions in it.</summary>
    protected readonly Links<FoodMinigame> foods = new();

    /// <summary>The portion that came last.</summary>
    protected Link<FoodMinigame> itemOnPan;

    int Zorder;

    /// <summary>What is served now, if anything.</summary>
    public Sprite? eatableReadyItem { get; protected set; }

    /// <summary>The pan's fire burns.</summary>
    public bool turnedOn { get; private set; }

    public bool turnedOff => !turnedOn;

    /// <summary>How many portions have come in since the fire was lit.</summary>
    public int foodSort { get; private set; }

    /// <summary>There is room for another portion.</summary>
    public bool empty => foodSort < MostFood;

    /// <summary>How many portions are in it.</summary>
    public int Count => foods.Count;

    public override bool IsLoose => false;

    public override Aim Aim => Aim.Into;

    /// <summary>The number of the dish that the ingredients have decided on.</summary>
    protected int counter { get; set; }

    protected abstract int MostFood { get; }

    /// <summary>What lights the fire. It shows itself when somebody cooks without.</summary>
    protected abstract Node Switch { get; }

    public override void Init() => (id, isStatic) = (ID.COOKING_POT, true);

    /// <summary>A shake, as cooks do it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        foreach (var food in foods) food.Squash(-2);
        PlaySound(foods.Count > 0 ? "pan-sizzle" : "tap");
        return true;
    }

    /// <summary>Any box is let by, and stays where it is.</summary>
    public override bool Suits(IObject thing) => thing.id is ID.PACKING_BOX or ID.EATABLE;

    public override bool Accepts(IObject thing) => turnedOn && (empty || thing.id == ID.PACKING_BOX);

    public override bool SeemsToTake(IObject thing) => thing is FoodMinigame;

    public override void ShowRefusal()
    {
        base.ShowRefusal();
        if (!turnedOn) Switch.SayNo();
    }

    protected override void Receive(IObject thing)
    {
        if (thing is FoodMinigame food)
        {
            food.Get<LoosePart>()?.GoHome();
            if (food.counter == 0 && IsNext(food)) Add(food);
            else ShowRefusal();
        }
        Zorder++;
    }

    /// <summary>Lights the fire. One that burns already goes on.</summary>
    public void SwitchOn()
    {
        if (turnedOn) return;
        (turnedOn, foodSort, Zorder, eatableReadyItem) = (true, 0, 0, null);
        ShowFire(true);
    }

    /// <summary>Puts the fire out and empties the pan.</summary>
    public virtual void SwitchOff()
    {
        if (turnedOn) ShowFire(false);
        (turnedOn, foodSort, Zorder, counter) = (false, 0, 0, 0);
        foreach (var food in foods) food.Node.Destroy();
        foods.Clear();
    }

    /// <summary>A portion begins to cook: after four seconds it looks done. Corn pops meanwhile.</summary>
    public void CheckSprite(FoodMinigame food)
    {
        Log.Info("Check food");
        if (food.Node.ActiveInTree) food.Cook();
    }

    protected virtual bool IsNext(FoodMinigame food) => true;

    protected abstract void ShowFire(bool burns);

    /// <summary>Shows a layer in the course of a second.</summary>
    protected static Steps FadeIn(Link<SpriteRenderer> look)
    {
        for (float alpha = 0; look.Value is { } layer; alpha += Stage.TickSeconds)
        {
            layer.tint = layer.tint with { A = Math.Min(alpha, 1) };
            if (alpha > 1) yield break;
            yield return Wait.Frame;
        }
    }

    /// <summary>Hides a layer, once it has been seen for a while.</summary>
    protected static Steps FadeOut(Link<SpriteRenderer> look)
    {
        yield return Wait.Seconds(SecondsToSeeIt);
        Log.Info("Fading out");
        while (look.Value is { } layer)
        {
            float alpha = layer.tint.A - Stage.TickSeconds;
            layer.tint = layer.tint with { A = alpha > Faintest ? alpha : 0 };
            if (alpha <= Faintest) yield break;
            yield return Wait.Frame;
        }
    }

    void Add(FoodMinigame food)
    {
        var place = placePos.Position - Math.Min(Zorder + 1, MostSteps) * PortionStep * Vector3.UnitZ;
        var portion = Copier.Instantiate(food.SpawingFood!.Node, placePos, place).Get<FoodMinigame>()!;
        (portion.isStatic, portion.cookingPan) = (true, this);
        portion.Node.Show(true);
        foreach (var part in portion.Node.GetAllBelow<IEntity>()) part.SetISystem(iSystem);
        itemOnPan = portion;
        if (portion.Get<SpriteRenderer>() is { } look)
        {
            iSystem.Run(FadeIn(look));
            if (portion.foodSorting == 2) iSystem.Run(FadeOut(look));
        }
        if (food.foodSorting == 1)
        {
            counter = food.foodOrder;
            CheckSprite(portion);
        }
        foods.Add(portion);
        foodSort++;
        portion.Squash(-3);
        PlaySound("pan-sizzle");
        if (food.noddles) food.Node.Destroy();
    }
}
