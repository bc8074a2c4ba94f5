using System.Globalization;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport;

/// <summary>A part that takes on, little by little, the colour with which it is painted.</summary>
public sealed class IOColourChange : IOTapTarget
{
    /// <summary>What is painted.</summary>
    [Own] public SpriteRenderer sp = null!;

    /// <summary>How much of the way to the new colour a second brings.</summary>
    public float perSecond = 0.2f;

    /// <summary>The colours in which the next planes have it, in turn, after the one in which it is drawn.</summary>
    public List<Tint> nextColours = [];

    Tint cl;
    float incTime;

    public Tint Colour => sp.tint;

    public override void Init()
    {
        base.Init();
        id = ID.COLORABLE;
        ResetColour();
    }

    /// <summary>For a plane that comes out of the works: no two in a row look alike.</summary>
    public void Paint(int numberOfPlane)
    {
        if (numberOfPlane % (nextColours.Count + 1) is > 0 and var number) sp.tint = nextColours[number - 1];
        ResetColour();
    }

    /// <summary>The next colour comes over the one that it has now.</summary>
    public void ResetColour() => (cl, incTime) = (sp.tint, 0);

    public Steps ColourChange(Tint target)
    {
        while (true)
        {
            sp.tint = Tint.Lerp(cl, target with { A = cl.A }, Math.Min(1, incTime));
            if (incTime >= 1) yield break;
            incTime += perSecond * Stage.TickSeconds;
            yield return Wait.Frame;
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithColour(sp.tint);

    public override void FromJSON(JsonNode? node)
    {
        sp.tint = node.Colour(sp.tint);
        ResetColour();
    }
}

/// <summary>A colour as the painted things and their tools save it.</summary>
static class SavedColour
{
    public static JsonNode? WithColour(this JsonNode? node, Tint colour)
    {
        node?["R"] = colour.R.ToString(CultureInfo.InvariantCulture);
        node?["G"] = colour.G.ToString(CultureInfo.InvariantCulture);
        node?["B"] = colour.B.ToString(CultureInfo.InvariantCulture);
        return node;
    }

    /// <summary>Reads a saved colour, with the opacity that it has now; when none is saved, all is as it is now.</summary>
    public static Tint Colour(this JsonNode? node, Tint now) => node.Number("R") is { } red
        ? new(Math.Clamp(red, 0, 1), Math.Clamp(node.Number("G") ?? now.G, 0, 1), Math.Clamp(node.Number("B") ?? now.B, 0, 1), now.A)
        : now;
}

/// <summary>Paints one part after the other.</summary>
public abstract class PaintTool(int kind, params int[] takers) : HoverTool(kind, [.. takers, ID.COLORABLE])
{
    /// <summary>What it paints with.</summary>
    public Tint colour = Tint.White;

    /// <summary>The cloud of paint.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>Painted parts lie on each other: the foremost one before its nozzle is meant.</summary>
    IOColourChange? Aimed
    {
        get
        {
            var reach = InteracteeCollider.Bounds;
            var middle = Bounds.Around(reach.Centre, reach.Size / 2);
            return GetCastedInteractors().OfType<IOColourChange>().Where(part => part.MainCollider.Bounds.Overlaps(middle))
                .MinBy(part => part.Position.Z);
        }
    }

    public override bool OnHoverEnter(IEntity interactor) => !IsBesideAim(interactor) && base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => !IsBesideAim(interactor) && base.OnHover(interactor);

    protected override bool WorksOn(IObject thing) => thing is IOColourChange;

    protected override Steps WorkOn(IObject thing)
    {
        var part = (IOColourChange)thing;
        part.ResetColour();
        particleEffect?.tint = colour;
        particleEffect?.playing = true;
        try
        {
            yield return Wait.For(part.ColourChange(colour));
            // The can goes on for as long as it is held there.
            yield return Wait.Until(() => false);
        }
        finally
        {
            particleEffect?.playing = false;
        }
    }

    bool IsBesideAim(IEntity entity) => entity is IOColourChange && Aimed is { } aimed && aimed != entity;
}

/// <summary>
/// A spray can that takes the colour of the pot that was tapped last. It hangs on its hook: it needs a <see cref="LoosePart"/>.
/// </summary>
public sealed class IOColorSpray() : PaintTool(ID.APPLYCOLOR, ID.AIRPLANE, ID.CHARACTER_HAND), IKeepsItsState
{
    const float Eagerness = 3, NearlyFull = 0.01f;

    /// <summary>The paint in it, which rises from the third mark to the second.</summary>
    [Own] public Node maskTransform = null!, starts = null!, ends = null!;

    /// <summary>Whatever else moves as it sprays, in the clips "anim0" and "anim1".</summary>
    [Own] public List<Animator> animator = [];

    /// <summary>Heard while it sprays.</summary>
    [SoundKey] public string? coloringSound;

    [Own] SpriteRenderer sp = null!;
    TimedTask? moving;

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

    /// <summary>For a pot: the can is emptied, and fills with the new colour.</summary>
    public void ColorChangeTo(Tint paint, IOColor pot)
    {
        foreach (var other in iSystem.Node.All<IOColor>())
            if (other != pot && other.iOColorSpray.Value == this) other.StateChange();
        SetColour(paint);
        maskTransform.LocalPosition = ends.LocalPosition.SetZ(maskTransform.LocalPosition.Z);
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
            while (starts.LocalPosition.Y - maskTransform.LocalPosition.Y > NearlyFull)
            {
                yield return Wait.Frame;
                MoveMask(Eagerness * Stage.TickSeconds);
            }
        }
        finally
        {
            MoveMask(1);
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithColour(colour);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        SetColour(node.Colour(colour));
    }

    void MoveMask(float part) => maskTransform.LocalPosition =
        Vector3.Lerp(maskTransform.LocalPosition, starts.LocalPosition, part).SetZ(maskTransform.LocalPosition.Z);

    void SetColour(Tint paint) => sp.tint = colour = paint;
}

/// <summary>
/// A pot of paint. A tap fills the spray can from it, a second one empties that. Who pulls at it has the full can in the hand.
/// </summary>
public sealed class IOColor : IOTapTarget
{
    const float LeastPull = 0.3f;

    /// <summary>What is in it.</summary>
    public Tint colour = Tint.White;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>The can that it fills.</summary>
    [SetByScene] public Link<IOColorSpray> iOColorSpray;

    /// <summary>Shown on the pot whose colour is in the can.</summary>
    [Own] public Node clrSprite = null!;

    /// <summary>A new room begins with its colour in the can.</summary>
    public bool isFirst;

    Vector2 pressedAt;
    bool fillsCan;

    /// <summary>1 while it is that pot.</summary>
    public int states { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.COLOR;
        Choose(0);
        fillsCan = isFirst;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!fillsCan || iSystem.IsRestoring) return;
        fillsCan = false;
        iOColorSpray.Value?.ColorChangeTo(colour, this);
        Choose(1);
    }

    /// <summary>A finger that pulls at it must not slide the room.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        pressedAt = point;
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (Vector2.Distance(point, pressedAt) < LeastPull || iOColorSpray.Value is not { IsSelected: false } can) return this;
        if (states == 0) OnTap(point, pointerId);
        can.Node.Position += new Vector3(point - can.MainCollider.Bounds.Centre, 0);
        return can.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId) => this;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (iOColorSpray.Value is not { } can) return false;
        iSystem.Audio.PlayOneShot(tapSound);
        Squash();
        if (states == 1) can.RemoveColor();
        else can.ColorChangeTo(colour, this);
        Choose(1 - states);
        return true;
    }

    /// <summary>Another pot has been chosen.</summary>
    public void StateChange() => Choose(0);

    [Saved("state", AsText = true)]
    int SavedState
    {
        get => states;
        set
        {
            fillsCan = false;
            Choose(value == 1 ? 1 : 0);
        }
    }

    void Choose(int state)
    {
        states = state;
        clrSprite.Show(state == 1);
    }
}

/// <summary>A bottle of paint with a colour and a sound of its own.</summary>
public sealed class IOColorBottle() : PaintTool(ID.COLORBOTTLE, IFilter.Everyday)
{
    /// <summary>Heard while it sprays.</summary>
    public AudioObject coloringSound = new();

    protected override string? WorkSound => coloringSound.Key;

    protected override void StartSound(AudioSource source) => coloringSound.PlayOn(source, iSystem.Audio);
}

/// <summary>Paints in one colour, without a sound.</summary>
public sealed class IOSetColour() : PaintTool(ID.APPLYCOLOR)
{
    protected override string? WorkSound => null;
}
