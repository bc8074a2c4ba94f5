using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Mall;

/// <summary>Moves the basket to one side as long as a finger is on it.</summary>
public sealed class CandyMinigameController_MTF : IObject
{
    const float Speed = 5, LeftEnd = -1.31f, RightEnd = 1.33f;

    /// <summary>What carries the basket.</summary>
    [Own] public Node? stick;

    /// <summary>It is the left one.</summary>
    public bool left;

    /// <summary>A finger is on it.</summary>
    public bool pressed => IsSelected;

    public override void Init() => isStatic = true;

    public override void IUpdate()
    {
        if (pressed) Move();
        base.IUpdate();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        Squash(-2);
        iSystem.Audio.PlayOneShot("tap");
        return this;
    }

    /// <summary>One tick's way of the basket.</summary>
    public void Move()
    {
        if (stick != null) Slide(stick, left ? -1 : 1, Speed * Stage.TickSeconds);
    }

    internal static void Slide(Node stick, int direction, float most)
    {
        float x = stick.LocalPosition.X;
        if (direction < 0 ? x > LeftEnd : x < RightEnd) stick.LocalPosition = stick.LocalPosition.SetX(x + direction * most);
    }

    /// <summary>As far as one tick allows, towards a place in the world.</summary>
    internal static void SlideTowards(Node stick, float x)
    {
        float way = x - stick.Position.X;
        Slide(stick, Math.Sign(way), Math.Min(Math.Abs(way), Speed * Stage.TickSeconds));
    }
}

/// <summary>The basket, which can also be pulled along.</summary>
public sealed class CandyBasket : IObject
{
    /// <summary>What carries it.</summary>
    [Own] public Node stick = null!;

    public override void Init() => isStatic = true;

    public override void IUpdate()
    {
        if (IsSelected) CandyMinigameController_MTF.SlideTowards(stick, touchPoint.X);
        base.IUpdate();
    }
}

/// <summary>The start button of the game: it needs a coin in the slot.</summary>
public sealed class CandyMinigameSelect_MTF : IOTapTarget
{
    /// <summary>The game.</summary>
    [Own] public CandyCollectionMinigam_MTF manager = null!;

    /// <summary>Where its coin goes in.</summary>
    [Own] public CoinSlotMinigame_MTF coinslot = null!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        if (coinslot.coinattached)
        {
            iSystem.Audio.PlayOneShot("button");
            manager.GameStart();
            coinslot.Spend();
        }
        else if (!manager.gameStart) coinslot.ShowRefusal();
        return base.OnTap(point, pointerId);
    }
}

/// <summary>Takes one coin for the next game, and none while there is one in it or a game is running.</summary>
public sealed class CoinSlotMinigame_MTF : IOTapTarget, IStartsAnew
{
    /// <summary>The game.</summary>
    [Own] public CandyCollectionMinigam_MTF manager = null!;

    /// <summary>Where a coin goes in, and where it slides to.</summary>
    [Own] public Node placePos = null!, Tarpos = null!;

    /// <summary>A coin is in it that is not yet spent. Then it plays "anim1", during a game "busy", and otherwise "anim0".</summary>
    public bool coinattached { get; private set; }

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.COINSLOT;
    }

    public override bool Suits(IObject thing) => thing is IOGameCoin;

    public override bool Accepts(IObject thing) => thing.IsThere() && !coinattached && !manager.gameStart;

    protected override void Receive(IObject thing)
    {
        this.TakeCoin(thing, placePos, Tarpos);
        coinattached = true;
    }

    public override void IUpdate()
    {
        Get<Animator>()?.Play(coinattached ? "anim1" : manager.gameStart ? "busy" : "anim0");
        base.IUpdate();
    }

    internal void Spend() => coinattached = false;
}
