using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Hall;

/// <summary>A treasure that never runs out: each press pulls a coin out of it, and when its hidden door opens, ten coins rain.</summary>
public sealed class CastleCoinDropOnTap : IOInstantiate
{
    const int CoinsInShower = 10;
    const float SecondsBetween = 0.5f;

    /// <summary>The coin of which the treasure is made.</summary>
    public Template? coins;

    /// <summary>Sparks that fly while it rains coins.</summary>
    [Own] public Particles? particalsystem;

    /// <summary>The hidden door whose opening starts the shower.</summary>
    public Link<IOSewerDoor> sewerdoor;

    /// <summary>The shower of this visit has come.</summary>
    public bool iscoindrop { get; private set; }

    public override void Init()
    {
        if (coins != null) Items = [coins];
        base.Init();
        iscoindrop = false;
        particalsystem?.playing = false;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (iscoindrop || sewerdoor.Value is not { CurrentState: 1 }) return;
        iscoindrop = true;
        DropCoins();
    }

    public void DropCoins() => Run(CoinsDrop(CoinsInShower));

    /// <summary>It rains at every visit, so those that still lie about on the floor make room for these.</summary>
    public Steps CoinsDrop(int count)
    {
        if (coins is not { } template) yield break;
        particalsystem?.playing = true;
        for (int coin = 0; coin < count; coin++)
        {
            yield return Wait.Seconds(SecondsBetween);
            var fresh = this.ProduceFreshFood(template, Position, most: count);
            this.LetFallBefore(fresh);
        }
        particalsystem?.playing = false;
    }
}
