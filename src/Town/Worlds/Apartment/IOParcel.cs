using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Apartment;

/// <summary>
/// A front door: some time after it has been shut the bell rings, and a parcel lies on the doorstep unless one is there already.
/// </summary>
public sealed class IOParcel : IOAnimatedDoor
{
    const int ShortestWait = 10, LongestWait = 14;

    /// <summary>What may be delivered: templates of a <see cref="NewGift"/>.</summary>
    public List<Template> giftbox = [];

    /// <summary>Where it is left.</summary>
    [Own] public DeliveredParcel giftpos = null!;

    /// <summary>Heard when it has come.</summary>
    [SoundKey] public string? doorbell;

    /// <summary>Whoever brings it: plays "ring" when the bell rings.</summary>
    [Own] public Animator? postman;

    /// <summary>The bell on the wall, which plays "rung" when it rings.</summary>
    public Link<Animator> bell;

    /// <summary>Shows on the shut door that something waits behind it.</summary>
    [Own] public Node? sign;

    TimedTask? cor, cor1;

    /// <summary>The seconds of the last wait.</summary>
    public int randomtime { get; private set; }

    /// <summary>The tap goes on to what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        return false;
    }

    /// <summary>Every shutting begins a wait, and whoever opens has seen for himself that nobody has come yet.</summary>
    protected override void ShowState()
    {
        base.ShowState();
        cor?.Stop();
        cor1?.Stop();
        if (currentState == 0) cor1 = Run(RingDoorBell());
    }

    public override void IUpdate()
    {
        base.IUpdate();
        sign?.Visible = currentState == 0 && giftpos.gift != null;
    }

    public Steps RingDoorBell()
    {
        yield return Wait.Frame;
        randomtime = Stage.Random.Next(ShortestWait, LongestWait + 1);
        yield return Wait.Seconds(randomtime);
        if (cor is { IsRunning: true } || giftpos.gift != null) yield break;
        cor = Run(PlaceGiftBox());
        iSystem.Audio.PlayOneShot(doorbell);
        postman?.Restart("ring");
        bell.Value?.Restart("rung");
        Log.Info("Bell rang");
    }

    public Steps PlaceGiftBox()
    {
        yield return Wait.Frame;
        giftpos.Take(this.Produce(giftbox.GetRandomElement(), giftpos.FreePlace));
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (giftbox.Count == 0 || giftbox.Exists(parcel => parcel.Get<NewGift>() == null))
            check.Mistake(nameof(giftbox), "name at least one NewGift, and nothing else");
        check.NeedsClip(nameof(postman), postman, "ring");
    }
}
