namespace Wuvi.Kit.Media;

/// <summary>
/// Plays a disc while its tray is shut: a film on the nearest <see cref="ProjectorPlayer"/>, or lights over the whole view.
/// State 0 is the shut tray, 1 the open one. Both of its clips call <see cref="OnDVDPlaced"/> and <see cref="OnDVDInserted"/>.
/// </summary>
public class IODvdPlayer : IOSimpleTap
{
    const float SecondsBeforeLights = 1.5f, LightsDepth = -46.5f;

    /// <summary>Carries the disc, and moves with the tray.</summary>
    [Own] public Node content = null!;

    /// <summary>The light show: a clip "anim1", and a node "discoAlpha" with all that is seen and heard of it.</summary>
    public Template? lights;

    Link<IODvd> dvd;
    TimedTask? startingLights;
    [Own] Node? lightsInView;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    bool IsOpen => currentState == 1;

    /// <summary>The nearest, for an own room may have several.</summary>
    ProjectorPlayer? projector => iSystem.Node.GetAllBelow<ProjectorPlayer>()
        .MinBy(screen => Vector2.Distance(screen.Node.Position.AsVector2(), Position.AsVector2()));

    public override void Init()
    {
        base.Init();
        id = ID.DVDPLAYER;
    }

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        StopLights();
    }

    public override bool Suits(IObject thing) => thing is IODvd { IsBare: true };

    public override bool Accepts(IObject thing) => dvd.Value == null && IsOpen;

    /// <summary>It says no to all else that might go into it.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject thing) => Seat((IODvd)thing, atOnce: false);

    public override void PutBack(IObject thing) => Seat((IODvd)thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        if (child == dvd.Value) dvd = null;
        base.OnChildRemoved(child);
    }

    /// <summary>Only a disc outside can be taken.</summary>
    /// <param name="isOutside">The tray's state in which it is.</param>
    public void OnDVDPlaced(int isOutside) => dvd.Value?.ToggleAllColliders(isOutside == currentState);

    /// <summary>The tray has arrived.</summary>
    public void OnDVDInserted()
    {
        if (dvd.Value is not { } disc) return;
        if (disc.isDiscoDisk && IsOpen) StopLights();
        else if (disc.isDiscoDisk) startingLights = Run(StartDiscoLight());
        else if (IsOpen) projector?.StopVideo();
        else projector?.PlayVideo(disc.clipID);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(dvd.Value)!;
        if (dvd.Value != null && !IsOpen && (dvd.Value.isDiscoDisk || projector is { IsPlaying: true })) node["playing"] = true;
        return node;
    }

    /// <summary>The disc is back in the tray whether that is open or shut, and what was playing goes on.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry("child") is not { } item) return;
        iSystem.RestoreHeld(item, thing =>
        {
            if (thing is IODvd) PutBack(thing);
            else thing.OnReleased();
        });
        OnDVDPlaced(1);
        if (node.Flag("playing")) OnDVDInserted();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(lights), lights?.Get<Animator>(), "anim1");
    }

    void Seat(IODvd disc, bool atOnce)
    {
        disc.SetParent(this, content);
        disc.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce);
        dvd = disc;
    }

    Steps StartDiscoLight()
    {
        StopLights();
        if (lights == null) yield break;
        var view = iSystem.Camera.Node;
        lightsInView = lights.Instantiate(view, view.Position.SetZ(LightsDepth));
        var discoAlpha = lightsInView.FindDeepChild("discoAlpha");
        discoAlpha?.SetActive(false);
        lightsInView.Get<Animator>()?.Play("anim1");
        yield return Wait.Seconds(SecondsBeforeLights);
        discoAlpha?.SetActive(true);
    }

    void StopLights()
    {
        startingLights?.Stop();
        lightsInView?.Destroy();
        lightsInView = null;
    }
}
