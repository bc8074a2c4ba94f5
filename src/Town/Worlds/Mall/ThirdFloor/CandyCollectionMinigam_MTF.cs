namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>
/// Sweets fall one by one, and a basket is moved under them, for twenty to thirty seconds. Each miss costs one of four lives, and each
/// life that is left at the end is a sweet to eat.
/// </summary>
public sealed class CandyCollectionMinigam_MTF : IOTapTarget
{
    const int Lives = 4;
    const float ShortestGame = 20, LongestGame = 30, SecondsBetweenSweets = 3, SecondsBetweenRewards = 0.3f;

    /// <summary>Where the sweets begin to fall, by chance.</summary>
    [Own] public List<Node> spwnPoses = [];

    /// <summary>Where a reward comes out, and over which place of its tray it goes.</summary>
    [Own] public List<Node> candySpawn = [];

    /// <summary>One picture for each life.</summary>
    [Own] public List<Node> candyImage = [];

    /// <summary>What is only seen during a game.</summary>
    [Own] public List<Node> deactivateOnStart = [];

    /// <summary>What falls is a copy of this. It is never seen itself.</summary>
    [Own] public MinigameCandy_MTF candy = null!;

    /// <summary>The real sweets, in turn. What falls looks like them.</summary>
    public List<Template> rewards = [];

    /// <summary>Shows the seconds played.</summary>
    [Own] public Label uiTimerText = null!;

    /// <summary>Heard with each reward.</summary>
    [SoundKey] public string? rewardSound;

    TimedTask? counting;

    /// <summary>The rewards that are yet to come out, from this one up to that.</summary>
    (int From, int To) owed;

    /// <summary>The lives that are left.</summary>
    public int maxCandy { get; set; }

    /// <summary>How long this game lasts.</summary>
    public float maxTimeForGame { get; private set; }

    /// <summary>The whole seconds played.</summary>
    public float timer { get; private set; }

    public bool gameStart { get; private set; }

    public override bool IsAtRest => owed.From == owed.To && base.IsAtRest;

    public override void Init()
    {
        isStatic = true;
        candy.Node.SetActive(false);
        ShowGame(false);
    }

    /// <summary>Nothing is left of the last game, in the basket or above it. While a game runs, no other begins.</summary>
    public void GameStart()
    {
        if (gameStart) return;
        foreach (var old in candy.busket.Node.GetAllBelow<MinigameCandy_MTF>().Concat(Node.GetAllBelow<MinigameCandy_MTF>()))
            old.Node.Destroy();
        (maxCandy, timer, gameStart) = (Lives, 0, true);
        maxTimeForGame = Stage.RandomBetween(ShortestGame, LongestGame);
        uiTimerText.Number = 0;
        counting = Run(Counting());
        Run(Life());
        Run(Spawn());
        ShowGame(true);
    }

    /// <summary>Once a second, until the time is up.</summary>
    public Steps Counting()
    {
        while (timer < maxTimeForGame)
        {
            yield return Wait.Seconds(1);
            uiTimerText.Number = ++timer;
        }
        End();
        if (maxCandy > 0) Run(Reward(maxCandy));
    }

    /// <summary>Shows the lives, and ends the game when none is left.</summary>
    public Steps Life()
    {
        while (gameStart)
        {
            candyImage.ShowFirst(maxCandy);
            if (maxCandy <= 0) End();
            yield return Wait.Frame;
        }
    }

    public Steps Spawn()
    {
        while (gameStart)
        {
            var falling = Copier.Instantiate(candy.Node, Node, spwnPoses.GetRandomElement().Position).Get<MinigameCandy_MTF>()!;
            if (rewards.GetRandomElement().Get<IOSimple>()?.GetSprite() is { } look) falling.Get<SpriteRenderer>()?.sprite = look;
            falling.Node.SetActive(true);
            falling.Movement();
            yield return Wait.Seconds(SecondsBetweenSweets);
        }
    }

    public Steps Reward(int count)
    {
        for (owed = (0, count); owed.From < owed.To;)
        {
            var sweet = this.GiveInto(candySpawn[1], rewards[owed.From++ % rewards.Count], from: candySpawn[0]);
            sweet.Squash(-3);
            iSystem.Audio.PlayOneShot(rewardSound);
            yield return Wait.Seconds(SecondsBetweenRewards);
        }
    }

    public override JsonNode ToJSON(JsonNode? node = null) =>
        base.ToJSON(node).WithOwed(this, Enumerable.Range(owed.From, owed.To - owed.From).Select(place => place % rewards.Count));

    public override void FromJSON(JsonNode? node) => this.GiveOwed(node, candySpawn[1], rewards);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (spwnPoses.Count == 0) check.Mistake(nameof(spwnPoses), "nothing can fall: name at least one place");
        if (rewards.Count == 0) check.Mistake(nameof(rewards), "there is nothing to win: name at least one sweet");
    }

    void End()
    {
        gameStart = false;
        counting?.Stop();
        ShowGame(false);
    }

    void ShowGame(bool shown)
    {
        foreach (var part in deactivateOnStart) part.Show(shown);
    }
}
