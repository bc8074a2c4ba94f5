using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Arcade;

/// <summary>For twenty seconds crackers fall, to be caught in a basket. When the panel has left, the catch stands in a bucket.</summary>
public sealed class CrackerMiniGame : MiniGame, IHasNeeds
{
    const int PoolSize = 20;
    const float GameSeconds = 20, BelowTop = 1, PrizeSpread = 0.3f;

    /// <summary>The basket that catches the crackers.</summary>
    [Own] public Collector collector = null!;

    /// <summary>The template of a falling cracker.</summary>
    [Own] public Cracker_MiniGame objToSpawn = null!;

    /// <summary>The templates of what the child gets: a holder, and in it one of these for each catch.</summary>
    public Template bucket = null!, prize = null!;

    /// <summary>The crackers fall inside it.</summary>
    [Own] public Collider boxCollider = null!;

    /// <summary>The node under which the crackers hang, and at whose depth they fall.</summary>
    [Own] public Node content = null!;

    /// <summary>Shows the seconds that are left.</summary>
    [Own] public Label timerText = null!;

    /// <summary>Crackers that look out of the basket, one more for each catch.</summary>
    [Own] public List<Node> heap = [];

    /// <summary>The panel on which the game is played.</summary>
    [Own] public MiniGameController controller = null!;

    /// <summary>The place on the floor where the bucket appears.</summary>
    public Link<Node> bucketPos;

    [Own] readonly List<Cracker_MiniGame> crackersList = [];
    TimedTask? spawning;
    bool startTimer;
    float currentTime = GameSeconds;

    /// <summary>What the child has yet to get for this game.</summary>
    public int Caught => _currentScore;

    public Collider MiniGameCollider => boxCollider;

    public void AddTo(Needs needs) => needs.AddByGuid(Fanfare.TemplateGuid);

    public override void Update()
    {
        base.Update();
        if (startTimer && (currentTime = Math.Max(0, currentTime - Stage.TickSeconds)) == 0) IsGameOver = true;
        timerText.Number = (int)currentTime;
    }

    public override void GameOver()
    {
        base.GameOver();
        foreach (var cracker in crackersList) PutAway(cracker);
        spawning?.Stop();
    }

    public override void UpdateScore()
    {
        base.UpdateScore();
        heap.ShowFirst(_currentScore);
    }

    public void StartSpawningCrackers()
    {
        (startTimer, currentTime) = (true, GameSeconds);
        RunAnew(ref spawning, SpawnCrackers());
    }

    public void ResetMiniGame()
    {
        if (startTimer) IsGameOver = true;
        (startTimer, currentTime) = (false, GameSeconds);
        if (_currentScore > 0) GivePrize(_currentScore);
        _currentScore = 0;
        UpdateScore();
        collector.GoHome();
        _gameOverAnimator?.Play(GAME_RESET_ANIMATION_KEY);
        restartBtn?.Node.SetActive(false);
        playBtn?.Node.SetActive(true);
    }

    public void OnCrackerCollected(Cracker_MiniGame cracker)
    {
        PutAway(cracker);
        GainScore(1);
    }

    public void OnCrackerDropped(Cracker_MiniGame cracker) => PutAway(cracker);

    public IObject InstantiateIObject(Template template, Vector3 position) => collector.Produce(template, position);

    protected override void Start()
    {
        base.Start();
        SetUpGame();
        GameStartCallBack += StartSpawningCrackers;
        controller.OnGameEnded += ResetMiniGame;
        _inputSystem?.leftPressedCallback += () => collector.Steer(-1);
        _inputSystem?.rightPressedCallback += () => collector.Steer(+1);
    }

    static void PutAway(Cracker_MiniGame cracker)
    {
        cracker.Node.SetActive(false);
        cracker.ResetCracker();
    }

    void SetUpGame()
    {
        collector.SetMiniGame(this);
        while (crackersList.Count < PoolSize)
        {
            var cracker = Copier.Instantiate(objToSpawn.Node, content, content.Position).Get<Cracker_MiniGame>()!;
            cracker.SetISystem();
            cracker.SetBoundary(boxCollider);
            cracker.OnCollected += OnCrackerCollected;
            cracker.OnDropped += OnCrackerDropped;
            PutAway(cracker);
            crackersList.Add(cracker);
        }
    }

    Steps SpawnCrackers()
    {
        Log.Info($"bounds values are {boxCollider.Bounds.Centre} {boxCollider.Bounds.Size / 2}");
        for (int index = 1; ; index = (index + 1) % PoolSize)
        {
            yield return Wait.Seconds(1);
            var (box, cracker) = (boxCollider.Bounds, crackersList[index].Node);
            cracker.Position = new(Stage.RandomBetween(box.Left, box.Right), box.Top - BelowTop, content.Position.Z);
            cracker.SetActive(true);
        }
    }

    /// <summary>All in one tick, so that no save finds the bucket half full. In one game there are no more than fall in its time.</summary>
    public void GivePrize(int count)
    {
        count = Math.Min(count, (int)GameSeconds);
        var place = (bucketPos.Value ?? Node.Parent!).Position;
        var pail = MakeBucket(place);
        for (; count > 0; count--)
        {
            var cracker = InstantiateIObject(prize, pail.Position + new Vector3(Stage.RandomBetween(-1, 1), 1, 0) * PrizeSpread);
            ((IOSimple)cracker).IsFresh = true;
            if (!pail.OnHandleInteractee(cracker)) cracker.OnReleased();
        }
    }

    /// <summary>Beside the buckets of earlier games, which it would hide. Of those that nobody has touched the oldest makes room.</summary>
    IObject MakeBucket(Vector3 place)
    {
        var system = collector.GetISystem()!;
        collector.ClearOldest<CrackerBucket>(pail => pail.IsFresh);
        var ground = collector.OwnFloor;
        var made = InstantiateIObject(bucket, place);
        var earlier = system.Things.FindAll(thing => thing is CrackerBucket { Node.IsDoomed: false });
        made.Position = made.Position.SetX(made.Beside(ground, place.X, earlier));
        ground.OnHandleInteractee(made);
        Fanfare.Greet(made);
        made.Squash(-2.5f);
        return made;
    }
}
