using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Daycare;

/// <summary>How far the choice at an <see cref="IEFoodMachine"/> has come.</summary>
public enum FoodMachineState { MainCategory = 1, SubCategory, FoodItem, FoodSpawn }

/// <summary>One entry of the first display.</summary>
[Settings]
public sealed class FoodMainCategory
{
    /// <summary>What the display shows for it.</summary>
    public Sprite mainCategorySprite = null!;

    /// <summary>What the second display offers once this is chosen.</summary>
    public List<FoodSubCategory> _subCategories = [];

    public List<FoodSubCategory> SubCategories => _subCategories;
}

/// <summary>One entry of the second display.</summary>
[Settings]
public sealed class FoodSubCategory
{
    /// <summary>What the display shows for it.</summary>
    public Sprite subCategorySprite = null!;

    /// <summary>What the third display offers once this is chosen.</summary>
    public List<FoodItem> _foodItems = [];

    public List<FoodItem> FoodItems => _foodItems;
}

/// <summary>One food.</summary>
[Settings]
public sealed class FoodItem
{
    /// <summary>What the display shows for it.</summary>
    public Sprite foodItemSprite = null!;

    /// <summary>The food that the machine makes for this entry.</summary>
    public Template food = null!;

    public Sprite FoodItemSprite => foodItemSprite;
}

/// <summary>
/// Makes food for the little ones. Three rows of buttons lead from a kind of meal to a dish; then it cooks, and the food comes into its
/// window. Only when that is taken does it begin again. Its clips are "OnMachine" while it cooks and "WindowClose".
/// </summary>
public sealed class IEFoodMachine : IEntity, IStartsAnew
{
    const string Cooking = "OnMachine", Closing = "WindowClose";
    const float CookingSeconds = 2, Margin = 0.88f, PaleDisplay = 0.3f;

    /// <summary>The menu, three levels deep.</summary>
    public List<FoodMainCategory> FullMenu = [];

    /// <summary>The first row of buttons, which chooses the kind of meal.</summary>
    [Own] public FoodMachineButton mainCatPrevBtn = null!, mainCatNextBtn = null!, mainCatSelectBtn = null!;

    /// <summary>The second row of buttons, which chooses among the meals of that kind.</summary>
    [Own] public FoodMachineButton subCatPrevBtn = null!, subCatNextBtn = null!, subCatSelectBtn = null!;

    /// <summary>The third row, whose last button makes the food.</summary>
    [Own] public FoodMachineButton foodItemPrevBtn = null!, foodItemNextBtn = null!, foodItemSpawnBtn = null!;

    /// <summary>The three displays. What they show is fitted into the box of the node that they are under.</summary>
    [Own] public SpriteRenderer mainCatRenderer = null!, subCatRenderer = null!, foodItemRenderer = null!;

    /// <summary>Shown where nothing can be chosen yet.</summary>
    public Sprite emptyDisplaySprite = null!;

    /// <summary>Plays its clips; left out, the one on its own node.</summary>
    [Own] public Animator? _animator;

    /// <summary>Where the food is made, out of sight.</summary>
    [Own] public Node startPos = null!;

    /// <summary>The window into which the food comes.</summary>
    [Own] public OutputSlot foodSpawnPos = null!;

    /// <summary>Heard while it cooks.</summary>
    [SoundKey] public string? machineSound = "food machine final output success sound";

    /// <summary>Heard at an arrow, and at a choice.</summary>
    [SoundKey] public string? ButtonSound1 = "playbuttonclick", ButtonSound2 = "number click sound";

    /// <summary>Heard when the food comes.</summary>
    [SoundKey] public string? onSpawnFoodSFX = "magic poof sound 1";

    int mainCatCounter, subCatCounter, foodItemCounter;

    public FoodMachineState state { get; private set; } = FoodMachineState.MainCategory;

    [field: Own]
    FoodMachineButton[][] Rows => field ??=
    [
        [mainCatPrevBtn, mainCatNextBtn, mainCatSelectBtn],
        [subCatPrevBtn, subCatNextBtn, subCatSelectBtn],
        [foodItemPrevBtn, foodItemNextBtn, foodItemSpawnBtn],
    ];

    [field: Own]
    SpriteRenderer[] Displays => field ??= [mainCatRenderer, subCatRenderer, foodItemRenderer];

    FoodMainCategory MainCategory => FullMenu[mainCatCounter];

    FoodSubCategory SubCategory => MainCategory.SubCategories[subCatCounter];

    FoodItem Food => SubCategory.FoodItems[foodItemCounter];

    public override void Init()
    {
        id = ID.FOOD_MACHINE;
        _animator ??= Get<Animator>();
        InitializeButtons();
        UpdateVisuals();
        SetState(FoodMachineState.MainCategory, 0);
    }

    /// <summary>Only the row of that state can be used. The index is what its display begins with.</summary>
    public void SetState(FoodMachineState foodMachineState, int index = 0)
    {
        switch (foodMachineState)
        {
            case FoodMachineState.MainCategory:
                mainCatCounter = index;
                Show(subCatRenderer, emptyDisplaySprite);
                Show(foodItemRenderer, emptyDisplaySprite);
                break;
            case FoodMachineState.SubCategory:
                subCatCounter = index;
                Show(foodItemRenderer, emptyDisplaySprite);
                break;
            case FoodMachineState.FoodItem:
                foodItemCounter = index;
                break;
            case FoodMachineState.FoodSpawn:
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(foodMachineState), foodMachineState, null);
        }
        state = foodMachineState;
        foreach (var (row, buttons) in Rows.Index())
            foreach (var button in buttons) button.SetInteractable(row == (int)state - 1);
        // What led to the dish pales, for only one dish comes.
        int shown = Math.Min((int)state, Displays.Length) - 1;
        foreach (var (row, display) in Displays.Index()) display.tint = Tint.White.Faded(row == shown ? 1 : PaleDisplay);
    }

    /// <summary>Shows what is chosen on the display of the present level.</summary>
    public void UpdateVisuals()
    {
        switch (state)
        {
            case FoodMachineState.MainCategory: Show(mainCatRenderer, MainCategory.mainCategorySprite); break;
            case FoodMachineState.SubCategory: Show(subCatRenderer, SubCategory.subCategorySprite); break;
            case FoodMachineState.FoodItem: Show(foodItemRenderer, Food.FoodItemSprite); break;
        }
    }

    /// <summary>Takes what the display of that row shows, from 1 to 3. The displays may be buttons for it too.</summary>
    public void Choose(int row)
    {
        if (row != (int)state) ShowWhatIsNext();
        else if (state == FoodMachineState.MainCategory) Select(FoodMachineState.SubCategory);
        else if (state == FoodMachineState.SubCategory) Select(FoodMachineState.FoodItem);
        else if (foodSpawnPos.TryStart(Make(Food.food))) SetState(FoodMachineState.FoodSpawn);
    }

    /// <summary>For its face: it giggles, unless it is at work.</summary>
    public void Tickle()
    {
        if (state != FoodMachineState.FoodSpawn && _animator?.Has("tickled") == true) _animator.Restart("tickled");
    }

    /// <summary>For a button that is off: says which ones are on, or that the food wants to be taken.</summary>
    public void ShowWhatIsNext()
    {
        if (foodSpawnPos.Thing is { } waiting) waiting.ShowRefusal();
        else if (state != FoodMachineState.FoodSpawn)
            foreach (var button in Rows[(int)state - 1]) button.Node.SayNo();
        // The food is gone, and nobody has been told: a hand may have had it behind the curtain.
        else if (foodSpawnPos.IsFree) BeginAgain();
    }

    /// <summary>It cooks and does not eat, however often it is offered something. It shakes its head.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOMouthful;

    /// <summary>Food that waited in the window at the end of the last visit is still there.</summary>
    public override void OnChildAttached(IEntity child)
    {
        if (!iSystem.IsRestoring) return;
        SetState(FoodMachineState.FoodSpawn);
        _animator?.PlayToEnd(Cooking);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        BeginAgain();
        if (child is IObject food) this.HopOutIfOnlyTapped(food);
    }

    protected override void Check(SettingsCheck check)
    {
        if (FullMenu.Count == 0
            || FullMenu.Exists(main => main.SubCategories.Count == 0 || main.SubCategories.Exists(sub => sub.FoodItems.Count == 0)))
            check.Mistake(nameof(FullMenu), "every level of the menu needs at least one entry");
        foreach (var display in new[] { mainCatRenderer, subCatRenderer, foodItemRenderer })
            if (display.Node.Parent?.Get<Collider>() == null)
                check.Mistake(nameof(mainCatRenderer), "each display has to be under a node with a \"box\", which says how large it is");
        check.NeedsClip(nameof(_animator), _animator ?? Get<Animator>(), Cooking, Closing);
    }

    void InitializeButtons()
    {
        mainCatPrevBtn.Clicked += () => Browse(ref mainCatCounter, -1, FullMenu.Count);
        mainCatNextBtn.Clicked += () => Browse(ref mainCatCounter, 1, FullMenu.Count);
        subCatPrevBtn.Clicked += () => Browse(ref subCatCounter, -1, MainCategory.SubCategories.Count);
        subCatNextBtn.Clicked += () => Browse(ref subCatCounter, 1, MainCategory.SubCategories.Count);
        foodItemPrevBtn.Clicked += () => Browse(ref foodItemCounter, -1, SubCategory.FoodItems.Count);
        foodItemNextBtn.Clicked += () => Browse(ref foodItemCounter, 1, SubCategory.FoodItems.Count);
        mainCatSelectBtn.Clicked += () => Choose(1);
        subCatSelectBtn.Clicked += () => Choose(2);
        foodItemSpawnBtn.Clicked += () => Choose(3);
    }

    /// <summary>After the last comes the first.</summary>
    void Browse(ref int counter, int step, int count)
    {
        iSystem.Audio.PlayOneShot(ButtonSound1);
        counter = (counter + step).InRound(count);
        UpdateVisuals();
    }

    void Select(FoodMachineState next)
    {
        iSystem.Audio.PlayOneShot(ButtonSound2);
        SetState(next);
        UpdateVisuals();
    }

    Steps Make(Template template)
    {
        _animator?.Restart(Cooking);
        iSystem.Audio.PlayOneShot(machineSound);
        yield return Wait.Seconds(CookingSeconds);
        var (food, window) = (foodSpawnPos.Give(template), foodSpawnPos.Node.Position);
        food.Position = startPos.Position.SetZ(food.Position.Z);
        food.MoveTo(window.SetZ(food.Position.Z));
        iSystem.Audio.PlayOneShot(onSpawnFoodSFX);
    }

    void BeginAgain()
    {
        _animator?.Play(Closing);
        SetState(FoodMachineState.MainCategory, mainCatCounter);
        UpdateVisuals();
    }

    /// <summary>As large as the display allows, but never larger than life, and in its middle.</summary>
    static void Show(SpriteRenderer display, Sprite picture)
    {
        var (frame, ink) = (display.Node.Parent!.Get<Collider>()!.shape.Bounds, picture.Bounds);
        float scale = Math.Min(1, Margin * Math.Min(frame.Size.X / ink.Size.X, frame.Size.Y / ink.Size.Y));
        display.sprite = picture;
        display.Node.LocalScale = new(scale);
        display.Node.LocalPosition = new(frame.Centre - scale * ink.Centre, display.Node.LocalPosition.Z);
    }
}
