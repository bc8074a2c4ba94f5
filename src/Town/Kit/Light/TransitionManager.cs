namespace Wuvi.Kit.Light;

/// <summary>Closes the view while it moves nearer, and opens it again: for whoever changes the scene behind it.</summary>
public sealed class TransitionManager : Component
{
    /// <summary>The part of the view's size that is gone when it is closed.</summary>
    const float Zoom = 4.68f / 7.68f;

    const float Overhang = 1.1f;

    static readonly Tint Ink = new(0.26f, 0.16f, 0.25f);

    /// <summary>The scene whose view it is; left out, the one that it stands in.</summary>
    [Own, SetByCode] public InteractiveSystem interactiveSystem = null!;

    /// <summary>The part of the way that it goes in a tick.</summary>
    public float fadingSpeed = 0.05f;

    /// <summary>What covers the view; left out, one plain colour.</summary>
    [Own, SetByCode] public Renderer image = null!;

    /// <summary>Heard when it closes.</summary>
    [SoundKey] public string? transitionSound;

    float? openSize;

    public Steps FadeOut()
    {
        interactiveSystem.Audio.PlayOneShot(transitionSound);
        return Fade(closes: true);
    }

    public Steps FadeIn() => Fade(closes: false);

    protected override void Awake()
    {
        interactiveSystem ??= Node.GetAbove<InteractiveSystem>()!;
        image ??= NewCover();
        image.tint = image.tint.Faded(0);
    }

    Steps Fade(bool closes)
    {
        var camera = interactiveSystem.Camera;
        float full = openSize ??= camera.orthographicSize;
        for (float way = 0; way < 1;)
        {
            way = Math.Clamp(way + fadingSpeed, 0, 1);
            // What it hides may be a leap of the view.
            image.Node.Position = camera.Node.Position + Vector3.UnitZ;
            float shut = closes ? way : 1 - way;
            camera.orthographicSize = full * (1 - Zoom * shut);
            image.tint = image.tint with { A = shut };
            yield return Wait.Frame;
        }
        if (closes) yield break;
        (openSize, image.Node.LocalPosition) = (null, default);
    }

    PanelRenderer NewCover()
    {
        var sprite = Stage.Content.FindSprite("clothes/view-tint#body")!;
        var size = interactiveSystem.Node.GetBelow<Camera>(includeInactive: true)!.Size * Overhang;
        return new Node("cover", Node) { Shines = true }.Add(new PanelRenderer { sprite = sprite, size = size, tint = Ink });
    }
}
