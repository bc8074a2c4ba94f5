using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Bath;

/// <summary>The floor of a shower cabin: its door closes behind whoever steps in, and the water runs until that one has left.</summary>
public sealed class Shower_Apartment : SmokeChamber
{
    const float Pouring = 600, Dripping = 100, LongestTap = 0.25f;

    /// <summary>The cabin's door or curtain.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>The water that runs while somebody is in the cabin.</summary>
    [Own] public Particles ps = null!;

    /// <summary>Heard while it runs.</summary>
    public AudioObject gamesound = new();

    [Own] AudioSource audioSc = null!;
    Link<IObject> child;
    TimedTask? cor;

    public override void Init()
    {
        base.Init();
        audioSc = Node.Add<AudioSource>();
        ps.ReserveFor(Pouring);
    }

    public override bool Accepts(IObject thing) => child.Value == null && base.Accepts(thing);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        MoveDoor(0);
    }

    public override void OnChildAttached(IEntity arrival)
    {
        base.OnChildAttached(arrival);
        child = arrival as IObject;
        cor?.Stop();
        (ps.rate, ps.playing) = (Pouring, true);
        gamesound.PlayOn(audioSc, iSystem.Audio);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (child.Value != leaver) return;
        child = null;
        cor = Run(StopingPS());
    }

    /// <summary>It thins out, and stops. For one who was only tapped, and is back already, the door does not open.</summary>
    Steps StopingPS()
    {
        ps.rate = Dripping;
        yield return Wait.Seconds(LongestTap);
        if (!iSystem.IsRestoring) MoveDoor(1);
        yield return Wait.Seconds(1 - LongestTap);
        ps.playing = false;
        smoke?.Show(false);
        audioSc.Stop();
    }

    void MoveDoor(int state)
    {
        if (door.CurrentState == state) return;
        door.SwitchTo(state);
    }
}
