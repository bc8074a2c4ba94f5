using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>Takes one coin for the next game, and none while there is one in it or a game is running.</summary>
public sealed class CoinSlotMinigame_MTF : IOTapTarget, IStartsAnew
{
    /// <summary>The game that a coin pays for.</summary>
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
