namespace Wuvi.Kit.Media;

/// <summary>
/// A projector: a disc that is put in starts its slides, and a tap stops and starts them. The disc can be taken while it is off, state 0.
/// Tapped without one it plays "wants", if it has that clip.
/// </summary>
public sealed class IOProjector_Presentation : IOSimpleTap
{
    const float SecondsToSettle = 0.5f, SecondsToWarmUp = 1.2f, SecondsToCool = 0.1f;

    /// <summary>The slides, one node for each number of a disc.</summary>
    [Own] public List<Node> ppt = [];

    /// <summary>Where the disc sits.</summary>
    [Own] public Node positioning = null!;

    /// <summary>Plays "anim1" while it shows something, else "anim0". Left out, nothing moves.</summary>
    [Own] public Animator? anim;

    Link<IO_CD> dvd1;
    TimedTask? showing;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.DVDPLAYER, true);
        onReleaseFilter.AddInteractors(ID.DVD);
        ShowSlides(null);
    }

    public override bool Suits(IObject thing) => thing is IO_CD;

    public override bool Accepts(IObject thing) => dvd1.Value == null && currentState == 0;

    /// <summary>It says no to a film.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IODvd;

    protected override void Receive(IObject thing)
    {
        var disc = (IO_CD)thing;
        if (disc.CurrentState == 0) disc.SwitchTo(1);
        Seat(disc, atOnce: false);
        StepOn();
        Begin(Play());
    }

    public override void PutBack(IObject thing) => Seat((IO_CD)thing, atOnce: true);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (dvd1.Value == null)
        {
            Node.SayNo();
            Get<Animator>()?.PlayIfItHas("wants");
            return true;
        }
        Log.Info("Return True");
        base.OnTap(point, pointerId);
        Begin(currentState == 1 ? Play() : Close());
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child == dvd1.Value) dvd1 = null;
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(dvd1.Value)!;

    /// <summary>What was showing goes on. Without its disc it is off.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry("child") is { } item)
            iSystem.RestoreHeld(item, thing =>
            {
                if (Suits(thing)) PutBack(thing);
                else thing.OnReleased();
            });
        if (dvd1.Value == null) ChangeTo(0);
        if (currentState != 1) return;
        anim?.Play("anim1");
        ShowSlides(dvd1.Value);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (ppt.Count == 0) check.Mistake(nameof(ppt), "it has nothing to show");
        check.NeedsClip(nameof(anim), anim, "anim0", "anim1");
    }

    /// <summary>Several quick taps leave one of them running.</summary>
    void Begin(Steps task) => RunAnew(ref showing, task);

    /// <summary>From now on no finger gets the disc, or the projector would run without one and take no other.</summary>
    Steps Play()
    {
        dvd1.Value?.ToggleAllColliders(false);
        yield return Wait.Seconds(SecondsToSettle);
        anim?.Play("anim1");
        yield return Wait.Seconds(SecondsToWarmUp);
        ShowSlides(dvd1.Value);
    }

    Steps Close()
    {
        ShowDisc(true);
        yield return Wait.Seconds(SecondsToCool);
        ShowSlides(null);
        anim?.Play("anim0");
    }

    void Seat(IO_CD disc, bool atOnce)
    {
        dvd1 = disc;
        disc.SetParent(this, positioning);
        disc.GlideOnto(new(0, 0, -1), atOnce);
    }

    /// <summary>While its slides are shown the disc is inside, and no finger gets it.</summary>
    void ShowSlides(IO_CD? disc)
    {
        ppt.ShowOnly(disc?.cdno ?? -1);
        if (disc != null) ShowDisc(false);
    }

    void ShowDisc(bool isShown)
    {
        if (dvd1.Value is not { } disc) return;
        disc.Node.Visible = isShown;
        disc.ToggleAllColliders(isShown);
    }
}
