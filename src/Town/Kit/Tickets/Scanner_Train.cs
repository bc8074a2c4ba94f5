using Wuvi.Kit.Codes;

namespace Wuvi.Kit.Tickets;

/// <summary>Reads bank cards for an order machine. A good card pays for one ticket; at a false one it pulls a face.</summary>
public sealed class Scanner_Train : CardScanner
{
    const float SecondsToSmile = 2;

    /// <summary>Moves while it waits for a card.</summary>
    [Own] public Node idleanim = null!;

    /// <summary>The machine that it is for.</summary>
    public Link<IOFoodOrderMachine> _machine;

    /// <summary>The first shines while it waits, the second once it is paid.</summary>
    [Own] public Node[] lights = [];

    /// <summary>The face for a false card, and that for a good one.</summary>
    [Own] public Node[] smiley = [];

    /// <summary>Heard at a false card.</summary>
    [SoundKey] public string? failuresound;

    [Own] Payment payment = null!;
    TimedTask? answer;

    /// <summary>The display of its machine.</summary>
    public IODisplayPanel? slider => _machine.Value?.Node.GetBelow<IODisplayPanel>(includeInactive: true);

    bool IsAnswering => answer is { IsRunning: true };

    public override void Init()
    {
        (id, isStatic) = (ID.ATM_SCANNER, true);
        payment = Payment.For(_machine.Value, this);
        ShowFace(-1);
        MoneyRemoved();
    }

    /// <summary>It waits for a card whenever its machine is not paid, by card or otherwise.</summary>
    public override void IUpdate()
    {
        if (IsAnswering || idleanim.ActiveSelf == !payment.IsPaid) return;
        if (payment.IsPaid) ShowPaid();
        else MoneyRemoved();
    }

    /// <summary>A good card was held to it.</summary>
    public override void StateChanged(int state)
    {
        if (IsAnswering) return;
        if (!payment.CanPay)
        {
            payment.ShowWhatIsMissing();
            return;
        }
        payment.Accept();
        ShowPaid();
        iSystem.Audio.PlayOneShot(success_sound);
        answer = Run(Answer(1));
    }

    /// <summary>A false card was held to it. Its machine stays shut.</summary>
    public void Fake()
    {
        if (payment.IsPaid || IsAnswering) return;
        idleanim.Show(false);
        iSystem.Audio.PlayOneShot(failuresound);
        Node.SayNo("");
        answer = Run(Answer(0));
    }

    /// <summary>It waits for a card.</summary>
    public void MoneyRemoved()
    {
        idleanim.Show(true);
        ShowLight(0);
    }

    /// <summary>A tap shows that it waits for something.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle();
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (lights.Length != 2) check.Mistake(nameof(lights), "it has two lights");
        if (smiley.Length != 2) check.Mistake(nameof(smiley), "it has two faces");
    }

    void ShowPaid()
    {
        idleanim.Show(false);
        ShowLight(1);
    }

    void ShowLight(int lit) => lights.ShowOnly(lit);

    void ShowFace(int shown) => smiley.ShowOnly(shown);

    Steps Answer(int face)
    {
        ShowFace(face);
        yield return Wait.Seconds(SecondsToSmile);
        ShowFace(-1);
        payment.Open();
    }
}
