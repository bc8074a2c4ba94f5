using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>
/// A spray can that takes the colour of the pot that was tapped last. It hangs on its hook: it needs a <see cref="LoosePart"/>.
/// </summary>
public sealed class IOColorSpray() : PaintTool(ID.APPLYCOLOR, ID.AIRPLANE, ID.CHARACTER_HAND), IKeepsItsState
{
    const float Eagerness = 3, NearlyFull = 0.01f, SecondsToEmpty = 0.12f;

    /// <summary>The paint in it, which rises from the third mark to the second.</summary>
    [Own] public Node maskTransform = null!, starts = null!, ends = null!;

    /// <summary>Whatever else moves as it sprays, in the clips "anim0" and "anim1".</summary>
    [Own] public List<Animator> animator = [];

    /// <summary>Heard while it sprays.</summary>
    [SoundKey] public string? coloringSound;

    [Own] SpriteRenderer sp = null!;
    TimedTask? moving;
    bool runsOut;

    protected override string? WorkSound => coloringSound;

    public override void Init()
    {
        base.Init();
        sp = maskTransform.Get<SpriteRenderer>()!;
        RemoveColor();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        PlayAnotherAnim(isHovering ? 1 : 0);
    }

    /// <summary>For a pot: what is in the can runs out, and it fills with the new colour.</summary>
    public void ColorChangeTo(Tint paint, IOColor pot)
    {
        foreach (var other in iSystem.Node.All<IOColor>())
            if (other != pot && other.iOColorSpray.Value == this) other.StateChange();
        (colour, runsOut) = (paint, true);
        if (moving is not { IsRunning: true }) moving = Run(MovedMask());
    }

    public void RemoveColor() => SetColour(Tint.White);

    public void PlayAnotherAnim(int state)
    {
        foreach (var part in animator) part.Play(state == 0 ? "anim0" : "anim1");
    }

    public Steps MovedMask()
    {
        try
        {
            while (runsOut || starts.LocalPosition.Y - maskTransform.LocalPosition.Y > NearlyFull)
            {
                yield return Wait.Frame;
                if (runsOut) RunOut();
                else MoveMask(Eagerness * Stage.TickSeconds);
            }
        }
        finally
        {
            runsOut = false;
            SetColour(colour);
            MoveMask(1);
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithColour(colour);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        SetColour(node.Colour(colour));
    }

    void RunOut()
    {
        float way = (starts.LocalPosition.Y - ends.LocalPosition.Y) * Stage.TickSeconds / SecondsToEmpty;
        maskTransform.LocalPosition -= way * Vector3.UnitY;
        if (maskTransform.LocalPosition.Y > ends.LocalPosition.Y) return;
        runsOut = false;
        SetColour(colour);
    }

    void MoveMask(float part) => maskTransform.LocalPosition =
        Vector3.Lerp(maskTransform.LocalPosition, starts.LocalPosition, part).SetZ(maskTransform.LocalPosition.Z);

    void SetColour(Tint paint) => sp.tint = colour = paint;
}
