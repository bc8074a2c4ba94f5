namespace Wuvi.Worlds.Bakery;

/// <summary>What dough is made of.</summary>
public enum Ingredients { None = -1, Oil, Water, Flour, Egg }

/// <summary>
/// Waits for oil, water, flour and an egg, in any order, and kneads them. Then a dispenser hands out balls of dough in its place,
/// until all are gone. What is in it is found again.
/// </summary>
public sealed class IODoughBowl : IOTapTarget
{
    const float PouringSeconds = 1, SecondsToKneading = 3, KneadingSeconds = 3, SecondsToReset = 0.2f;
    const int Dust = 9;

    /// <summary>How each ingredient is seen in the bowl.</summary>
    [Own] public Node? flour, egg, water, oil;

    /// <summary>Kneads with the clip "anim1"; "anim0" is rest.</summary>
    [Own] public Animator animator = null!;

    /// <summary>The bowl, which makes way for the dispenser.</summary>
    [Own] public Node bowlObject = null!;

    /// <summary>Hands out the dough.</summary>
    [Own] public LimitInstantiation instantiateObject = null!;

    /// <summary>Heard while it kneads.</summary>
    [SoundKey] public string? mixingSound;

    /// <summary>The dust of the flour.</summary>
    [Own] public Particles? particleObj;

    public bool isOil { get; private set; }

    public bool isWater { get; private set; }

    public bool isFlour { get; private set; }

    public bool isEgg { get; private set; }

    public bool isDoughCreated { get; private set; }

    public int ingredientCount => new[] { isOil, isWater, isFlour, isEgg }.Count(isIn => isIn);

    /// <summary>Bottles are held over it, and eggs are dropped into it.</summary>
    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.DOUGHBOWL;
        ShowAll();
    }

    /// <summary>The bottles that it still wants hop.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2);
        PlaySound("light object drop impact");
        foreach (var bottle in iSystem.Node.All<IODoughIngredients>())
            if (!isDoughCreated && !Has(bottle.ingredient)) bottle.Beckon();
        return true;
    }

    /// <summary>A loose egg counts as much as one that is poured.</summary>
    public override bool Suits(IObject thing) => thing is Egg;

    public override bool Accepts(IObject thing) => thing is Egg { HeldAt: not null, IsThere: true } && !isEgg && !isDoughCreated;

    protected override void Receive(IObject thing)
    {
        ((Egg)thing).TryDestroyEatable();
        PlaySound("egg-crack");
        Run(Entry(Ingredients.Egg));
    }

    /// <summary>One pour of a bottle. Only the first of each counts; one while it kneads makes it knead once more.</summary>
    public Steps IngredientsEntry(IODoughIngredients ingredient) => Entry(ingredient.ingredient);

    /// <summary>The last ball has been taken: everything begins anew.</summary>
    public Steps InstantiateDisable(LimitInstantiation dispenser)
    {
        yield return Wait.Seconds(SecondsToReset);
        dispenser.Node.Show(false);
        dispenser.counts = 0;
        isDoughCreated = isOil = isWater = isFlour = isEgg = false;
        ShowAll();
        animator.Play("anim0");
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["ingredients"] = new JsonArray([.. Enum.GetValues<Ingredients>().Where(Has).Select(kind => JsonValue.Create($"{kind}"))]);
        node["isDoughCreated"] = isDoughCreated;
        node["counts"] = instantiateObject.counts;
        return node;
    }

    /// <summary>What was being kneaded goes on.</summary>
    public override void FromJSON(JsonNode? node)
    {
        foreach (var name in node.Entry("ingredients") as JsonArray ?? [])
            if (Enum.TryParse<Ingredients>($"{name}", out var kind)) Put(kind);
        isDoughCreated = node.Flag("isDoughCreated") && ingredientCount == 4;
        instantiateObject.counts = (int)Math.Clamp(node.Number("counts") ?? 0, 0, instantiateObject.limit - 1);
        ShowAll();
        if (ingredientCount == 4 && !isDoughCreated) Run(Knead());
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator, "anim0", "anim1");
    }

    Steps Entry(Ingredients kind)
    {
        if (isDoughCreated) yield break;
        if (kind == Ingredients.Flour && !isFlour) particleObj?.Burst(Dust);
        Put(kind);
        yield return Wait.Seconds(PouringSeconds);
        if (isDoughCreated) yield break;
        PictureOf(kind)?.Show(Has(kind));
        if (ingredientCount == 4) yield return Wait.For(Knead());
    }

    Steps Knead()
    {
        yield return Wait.Seconds(SecondsToKneading);
        animator.Restart("anim1");
        iSystem.Audio.PlayOneShot(mixingSound);
        yield return Wait.Seconds(KneadingSeconds);
        isDoughCreated = isOil = isWater = isFlour = isEgg = true;
        ShowAll();
    }

    bool Has(Ingredients kind) => kind switch
    {
        Ingredients.Oil => isOil,
        Ingredients.Water => isWater,
        Ingredients.Flour => isFlour,
        Ingredients.Egg => isEgg,
        _ => false,
    };

    void Put(Ingredients kind)
    {
        isOil |= kind == Ingredients.Oil;
        isWater |= kind == Ingredients.Water;
        isFlour |= kind == Ingredients.Flour;
        isEgg |= kind == Ingredients.Egg;
    }

    Node? PictureOf(Ingredients kind) => kind switch
    {
        Ingredients.Oil => oil,
        Ingredients.Water => water,
        Ingredients.Flour => flour,
        Ingredients.Egg => egg,
        _ => null,
    };

    void ShowAll()
    {
        foreach (var kind in Enum.GetValues<Ingredients>()) PictureOf(kind)?.Show(Has(kind) && !isDoughCreated);
        bowlObject.Show(!isDoughCreated);
        instantiateObject.Node.Show(isDoughCreated);
    }
}
