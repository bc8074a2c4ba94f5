namespace Wuvi.Worlds.Hospital;

/// <summary>
/// The bed of the body scanner. Whoever is laid on it slides into the ring, and a panel shows what there is to do inside; afterwards the
/// bed comes out again.
/// </summary>
public sealed class IEMRIMachine : IEBed, IComesHome
{
    const string GoesIn = "Body Scanner_Character In", ComesOut = "Body Scanner_Character Out", Waits = "LowerTheBed";
    const float PartPerTick = 0.0125f;

    /// <summary>Plays "Body Scanner_Character In" and "Body Scanner_Character Out", and "LowerTheBed" while nobody lies there.</summary>
    [Own] public Animator animatorBed = null!;

    /// <summary>The game on the scanner's panel.</summary>
    public Link<MiniGame_MRI> mini;

    /// <summary>How far it slides into the ring.</summary>
    [Span] public Vector2 way;

    /// <summary>Heard as it goes in, and as it comes out.</summary>
    public AudioObject enterGame = new(), exitGame = new();

    [Own] AudioSource audioS = null!;
    Vector2 outside;
    TimedTask? sliding;

    /// <summary>Out of the ring: whoever is in there when the game ends is found on the bed.</summary>
    Vector3 IComesHome.WayHome => new(outside - Node.LocalPosition.AsVector2(), 0);

    public override void Init()
    {
        base.Init();
        (audioS, outside) = (Node.Add<AudioSource>(), Node.LocalPosition.AsVector2());
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        mini.Value?.StartMiniGame();
    }

    /// <summary>Whoever is found lying here at the beginning of a visit is left in peace.</summary>
    public override void PutBack(IObject thing) => base.Receive(thing);

    public override void OnChildRemoved(IEntity child)
    {
        bool wasOccupied = IsCharacterPresent();
        base.OnChildRemoved(child);
        if (!wasOccupied || IsCharacterPresent()) return;
        Slide(inwards: false, Waits);
        mini.Value?.EndMiniGame();
    }

    public void PlayEnterAnimation()
    {
        Slide(inwards: true, GoesIn);
        PlayInSound();
    }

    public void PlayExitAnimation()
    {
        Slide(inwards: false, ComesOut);
        PlayOutSound();
    }

    public void PlayInSound() => enterGame.PlayOn(audioS, iSystem.Audio);

    public void PlayOutSound() => exitGame.PlayOn(audioS, iSystem.Audio);

    void Slide(bool inwards, string clip)
    {
        animatorBed.Play(clip);
        sliding?.Stop();
        var (from, to) = (Node.LocalPosition.AsVector2(), inwards ? outside + way : outside);
        if (from == to) return;
        sliding = Run(IObject.Tween(PartPerTick, progress =>
            Node.LocalPosition = new(Vector2.Lerp(from, to, Easing.EaseInOutQuad(0, 1, progress)), Node.LocalPosition.Z)));
    }
}
