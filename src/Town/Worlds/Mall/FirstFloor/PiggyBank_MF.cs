using Wuvi.Kit.Machines;
using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// A piggy bank. Five coins fill it, and then a <see cref="Hammer_MF"/> breaks it open, and the coins are there again. Each visit finds it
/// whole and empty.
/// </summary>
public sealed class PiggyBank_MF : IOTapTarget, IStartsAnew
{
    const int CoinsToBeFull = 5, MostCoins = 6;
    const float SecondsInSlot = 1, SecondsToSpill = 0.35f, SecondsToBlink = 0.18f;
    const int Blinks = 3;
    const string Whole = "Pig_Idle", Filled = "Pig 1_Tap 1", Broken = "Pig 1_Tap 2";

    /// <summary>Shows it whole, full and broken.</summary>
    [Own] public Animator breakPigAnim = null!;

    /// <summary>The slot, and a place inside.</summary>
    [Own] public Node placePos = null!, tarPos = null!;

    /// <summary>One appears for each coin, until it is full.</summary>
    [Own] public List<Node> marks = [];

    /// <summary>What lies among the shards, once for each coin that went in.</summary>
    public Template coin = null!;

    /// <summary>Heard for each coin, and when it is tapped.</summary>
    [SoundKey] public string? coinSound, goldenPigSound;

    int offered;
    TimedTask? asking;

    /// <summary>The coins that went in.</summary>
    public Links<IOGameCoin> coins { get; } = new();

    public bool full { get; private set; }

    public bool IsBroken { get; private set; }

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.COINSLOT, true);
        breakPigAnim.Play(Whole);
        ShowMarks(0);
    }

    public override bool Suits(IObject thing) => thing is IOGameCoin;

    /// <summary>Coins that are still on their way into it count too.</summary>
    public override bool Accepts(IObject thing) => thing.IsThere() && !IsBroken && offered < MostCoins;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(goldenPigSound);
        Squash(2);
        return true;
    }

    protected override void Receive(IObject thing)
    {
        var fed = (IOGameCoin)thing;
        offered++;
        iSystem.Audio.PlayOneShot(coinSound);
        fed.BecomePicture();
        fed.SetParent(this, placePos);
        fed.ToggleAllColliders(false);
        fed.MoveTo(default, isLocal: true);
        Run(Swallow(fed));
    }

    /// <summary>What does not come to stand on its table comes down before that.</summary>
    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    /// <summary>It grunts at a mallet of another kind, which cannot break it.</summary>
    protected override void SendAway(IObject thing)
    {
        if (thing.id == ID.HAMMERS)
        {
            breakPigAnim.Play(Whole);
            iSystem.Audio.PlayOneShot(goldenPigSound);
        }
        base.SendAway(thing);
    }

    /// <summary>For the hammer. Only a full one breaks.</summary>
    public void Break()
    {
        breakPigAnim.Play(Broken);
        if (IsBroken) return;
        IsBroken = true;
        this.Invoke(Spill, SecondsToSpill);
    }

    /// <summary>For the hammer, which it is not ready for: it grunts, and the marks that are still missing blink.</summary>
    public void AskForMore()
    {
        if (full || IsBroken || asking is { IsRunning: true }) return;
        iSystem.Audio.PlayOneShot(goldenPigSound);
        asking = Run(Blink());
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(breakPigAnim), breakPigAnim, Whole, Filled, Broken);
    }

    Steps Swallow(Link<IOGameCoin> fed)
    {
        yield return Wait.Seconds(SecondsInSlot);
        if (fed.Value is not { } swallowed) yield break;
        swallowed.MoveTo(Node.ToLocal(tarPos.Position), isLocal: true);
        coins.Add(swallowed);
        swallowed.Node.SetActive(false);
        ShowMarks(coins.Count);
        if (coins.Count != CoinsToBeFull || full) yield break;
        breakPigAnim.Play(Filled);
        full = true;
    }

    /// <summary>All that it was fed, also the one that is still in its slot.</summary>
    void Spill()
    {
        placePos.SetActive(false);
        for (int i = 0; i < offered; i++)
        {
            var spilled = this.ProduceFresh(coin, tarPos.Position - Vector3.UnitZ);
            this.LetFallBefore(spilled);
        }
    }

    Steps Blink()
    {
        for (int i = 0; i < Blinks; i++)
        {
            ShowMarks(marks.Count);
            yield return Wait.Seconds(SecondsToBlink);
            ShowMarks(coins.Count);
            yield return Wait.Seconds(SecondsToBlink);
        }
    }

    void ShowMarks(int count) => marks.ShowFirst(count);
}
