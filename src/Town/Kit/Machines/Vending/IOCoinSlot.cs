namespace Wuvi.Kit.Machines.Vending;

/// <summary>What begins as soon as its slot has a coin, without a tap.</summary>
public interface IStartsWithCoin : IMortal
{
    /// <summary>The steps that begin, which the slot runs.</summary>
    Steps RotatePowerBar();
}

/// <summary>
/// Takes one <see cref="IOGameCoin"/> and keeps it in sight until its machine calls <see cref="GameOver"/>. A coin that is in is spent:
/// nobody gets it out again, and the next visit finds the slot empty.
/// </summary>
public sealed class IOCoinSlot : IOTapTarget, IStartsAnew
{
    const float SecondsInReach = 0.01f;

    /// <summary>Where a coin is put, and where it slides to.</summary>
    [Place] public Vector2 startPos, endPos;

    /// <summary>Heard when a coin goes in.</summary>
    [SoundKey] public string? sound;

    /// <summary>Heard where there is no "sound".</summary>
    [SoundKey] public string insertingsound = "Arcade_insert coin in machine";

    /// <summary>A machine that the coin starts by itself.</summary>
    public Link<IStartsWithCoin> _hammer;

    /// <summary>Shown while there is a coin in it, such as a light at the button to press next.</summary>
    [Own] public Node? ready;

    Link<IOGameCoin> held;

    /// <summary>What is in it. Machines start only while there is one.</summary>
    public IOGameCoin? coin => held;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.COINSLOT, true);

    /// <summary>Other things share the coin's number.</summary>
    public override bool Suits(IObject thing) => thing is IOGameCoin;

    public override bool Accepts(IObject thing) => coin == null && thing is IOSimple { IsAway: false };

    protected override void Receive(IObject thing)
    {
        var inserted = (IOGameCoin)thing;
        inserted.BecomePicture();
        held = inserted;
        ready?.Visible = true;
        inserted.SetParent(this);
        inserted.LocalPosition = new(startPos, -Collider.Slack);
        iSystem.Audio.PlayOneShot(sound ?? insertingsound);
        inserted.MoveTo(new(endPos, -Collider.Slack), isLocal: true);
        Run(CoinHnadling());
        if (_hammer.Value is { } machine) Run(machine.RotatePowerBar());
    }

    /// <summary>No finger gets the coin any more.</summary>
    public Steps CoinHnadling()
    {
        LateExec(() =>
        {
            foreach (var part in coin?.Node.GetAllBelow<IObject>(includeInactive: true) ?? []) part.ToggleAllColliders(false);
        }, Wait.Seconds(SecondsInReach));
        yield return Wait.Frame;
    }

    /// <summary>What the coin has bought is over.</summary>
    public void GameOver()
    {
        coin?.Node.Destroy();
        held = null;
        ready?.Visible = false;
    }
}
