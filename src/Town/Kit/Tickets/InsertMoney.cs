using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Tickets;

/// <summary>A slot for notes at an order machine. A note pays for one ticket.</summary>
public sealed class InsertMoney : IOTapTarget, IStartsAnew
{
    const float SecondsToSwallow = 1;

    /// <summary>The machine that it is for.</summary>
    public Link<IOFoodOrderMachine> machine;

    /// <summary>Where the note sits while "anim1" draws it in.</summary>
    [Own] public Node parentobject = null!;

    /// <summary>Moves while it waits for a note.</summary>
    [Own] public Node idleanim = null!;

    /// <summary>Heard when a note goes in.</summary>
    [SoundKey] public string? moneyinsertion_sound;

    [Own] Animator? anim;
    [Own] Payment payment = null!;

    /// <summary>The display of its machine.</summary>
    public IODisplayPanel? display => machine.Value?.Node.GetBelow<IODisplayPanel>(includeInactive: true);

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        (id, anim) = (ID.INSERT_MONEY, Get<Animator>());
        payment = Payment.For(machine.Value, this);
    }

    public override void IUpdate()
    {
        if (idleanim.ActiveSelf == payment.IsPaid) idleanim.Show(!payment.IsPaid);
    }

    public override bool Suits(IObject thing) => thing is IOMoney;

    /// <summary>Whether it has a use for a note.</summary>
    public bool WantsMoney => payment.CanPay;

    public override void ShowRefusal()
    {
        base.ShowRefusal();
        payment.ShowWhatIsMissing();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle();
        return true;
    }

    /// <summary>A note has been put in. It counts at once, so that no restart can cheat the child of it.</summary>
    public void ProcessMoney(IOMoney note)
    {
        payment.Accept();
        note.BecomePicture();
        anim?.Restart("anim1");
        iSystem.Audio.PlayOneShot(moneyinsertion_sound);
        Link<IOMoney> swallowed = note;
        Run(Swallow());

        Steps Swallow()
        {
            yield return Wait.Seconds(SecondsToSwallow);
            swallowed.Value?.DestroySceneObject();
            anim?.Play("anim0");
            payment.Open();
        }
    }
}
