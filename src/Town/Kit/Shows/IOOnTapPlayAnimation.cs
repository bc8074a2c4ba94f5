using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Shows;

/// <summary>
/// A prop that plays "anim1" at a tap. The clip's events drive the scene: they make a thing, show and hide others, and let the prop be
/// tapped again.
/// </summary>
public sealed class IOOnTapPlayAnimation : IObject
{
    const float SlotDelay = 0.01f;

    /// <summary>Plays "anim" and its number whenever a clip calls "SlotDisable" with that number.</summary>
    [Own] public Animator? seedanimator;

    /// <summary>What "SlotDisable" shows and hides. It is hidden at first.</summary>
    [Own] public List<Node> slot = [];

    /// <summary>Heard when it begins.</summary>
    [SoundKey] public string? duckSound;

    /// <summary>The thing that the clip's event "InstantiateGameobject" makes.</summary>
    public Template? gameObjectToInstantiate;

    /// <summary>Where "InstantiateGameobject" makes its thing.</summary>
    [Own] public Node? instantiatePos;

    [Own] Animator? animator;
    [Own] AudioSource? audiosource;

    public override void Init()
    {
        animator = Get<Animator>();
        audiosource = Node.GetBelow<AudioSource>(includeInactive: true);
        slot.ShowToChild(false);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlayAnimation();
        return true;
    }

    /// <summary>Begins afresh, also in the middle. No tap counts until the clip says so.</summary>
    public void PlayAnimation()
    {
        iSystem.Audio.PlayOneShot(duckSound);
        animator?.Restart("anim1");
        TouchCollider.Enabled = false;
    }

    public void EnableTouchcollider() => TouchCollider.Enabled = true;

    /// <summary>One lies there at a time: the next would hide the last.</summary>
    public void InstantiateGameobject()
    {
        if (gameObjectToInstantiate is not { } template || instantiatePos is not { } place) return;
        bool lies = iSystem.Objects.Exists(thing => thing.PrefabGuid == template.Guid
            && Vector2.Distance(thing.Position.AsVector2(), place.Position.AsVector2()) < thing.Width);
        if (!lies) this.Produce(template, place.Position).OnReleased();
    }

    /// <summary>0 hides the slot's things and lets the prop be tapped; any other number shows them and does not.</summary>
    public void SlotDisable(int n)
    {
        seedanimator?.Play($"anim{n}");
        this.Invoke(() => ShowSlot(n != 0), SlotDelay);
    }

    public void Ducksound() => audiosource?.Play();

    public void DestroyGameobject() => DestroySceneObject();

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        var events = Get<Animator>()?.clips.Clips.GetValueOrDefault("anim1")?.Events ?? [];
        if (!events.Any(one => one.Operation is nameof(EnableTouchcollider) or nameof(DestroyGameobject)
            || one is { Operation: nameof(SlotDisable), Argument: "0" }))
            check.Mistake("anim1", $"it can be tapped only once: \"anim1\" needs an event \"{nameof(EnableTouchcollider)}\" near its end");
    }

    void ShowSlot(bool shown)
    {
        slot.ShowToChild(shown);
        TouchCollider.Enabled = !shown;
    }
}

public static class Surprises
{
    /// <summary>Shows hidden parts and lets them be touched, or hides them again.</summary>
    public static void ShowToChild(this List<Node> parts, bool shown)
    {
        foreach (var part in parts)
        {
            part.Show(shown);
            part.Get<Animator>()?.PlayIfItHas("idle");
            part.Get<IObject>()?.TouchCollider.Enabled = shown;
        }
    }
}
