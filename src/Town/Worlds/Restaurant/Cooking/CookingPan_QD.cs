namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>A pot that takes up to six ingredients, whose turn the chosen dish decides.</summary>
public sealed class CookingPan_QD : CookingPan
{
    const int Soup = 2;

    /// <summary>The order in which the soup's ingredients come.</summary>
    static readonly int[] SoupSteps = [0, 2, 3, 5, 4];

    /// <summary>How its switch looks while the fire burns, and while it does not.</summary>
    [Own] public List<Node> switchObject = [];

    /// <summary>The dishes that can be chosen.</summary>
    [Own] public List<MainItemMinigame_QD> mainItems = [];

    /// <summary>Plays "anim1" while the fire burns, else "anim0".</summary>
    [Own] public Animator pan_Animation = null!;

    /// <summary>A light around the bell, for when the dish has all its ingredients.</summary>
    [Own] public Node? readyLight;

    TimedTask? switching;
    int soupCount;

    /// <summary>The chosen dish.</summary>
    public MainItemMinigame_QD? Selected => mainItems.FindLast(item => item.selected);

    protected override int MostFood => 6;

    protected override Node Switch => switchObject[1];

    public override void Init()
    {
        base.Init();
        pan_Animation.Play("anim0");
        Selected?.NextItem(0);
        switchObject.ShowOnly(1);
    }

    /// <summary>Takes an ingredient; then it is another one's turn.</summary>
    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        if (Selected is { } dish)
        {
            bool isSoup = dish.MainItem == Soup;
            if (isSoup) soupCount = Math.Min(soupCount + 1, SoupSteps.Length - 1);
            dish.NextItem(isSoup ? SoupSteps[soupCount] : foodSort);
            readyLight?.Show(foodSort >= (isSoup ? SoupSteps.Length : MostFood));
        }
        Log.Info($"{foodSort}");
    }

    public override void SwitchOff()
    {
        base.SwitchOff();
        (soupCount, eatableReadyItem) = (0, null);
        readyLight?.Show(false);
    }

    /// <summary>What is served is the chosen dish.</summary>
    public void Serve() => eatableReadyItem = Selected?.Get<SpriteRenderer>()?.sprite;

    protected override void ShowFire(bool burns)
    {
        pan_Animation.Play(burns ? "anim1" : "anim0");
        switching?.Stop();
        switching = iSystem.Run(burns ? AnimateSwitch(switchObject[1], switchObject[0]) : AnimateSwitch(switchObject[0], switchObject[1]));
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (switchObject.Count != 2) check.Mistake(nameof(switchObject), "it needs two: on, and off");
        if (mainItems.Count == 0) check.Mistake(nameof(mainItems), "there is no dish to choose");
        check.NeedsClip(nameof(pan_Animation), pan_Animation, "anim0", "anim1");
    }

    static Steps AnimateSwitch(Node first, Node second)
    {
        first.Show(false);
        yield return Wait.Seconds(0.1f);
        Log.Info("Animate");
        second.Show(true);
    }
}
