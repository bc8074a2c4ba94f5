using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Restaurant;

/// <summary>A kettle that pours into the glass it is held over, once it has been there for a moment. It never runs dry.</summary>
public sealed class Kettle_Gk : IOSimple
{
    const float SecondsToFill = 1.5f, Leaning = -42, LeaningPerTick = 3;

    /// <summary>The colour of what it pours.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The layer that leans, with all that hangs under it.</summary>
    [Own] public Node pot = null!;

    /// <summary>The drops that fall from its spout.</summary>
    [Own] public Particles stream = null!;

    [Own] Animator anim = null!;
    Link<IOGlass> cup;
    TimedTask? filling;

    /// <summary>The glass that it is held over.</summary>
    public IOGlass? cupObj => cup;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>()!;
        onReleaseFilter.AddInteractors(ID.GLASS, ID.CUP);
    }

    /// <summary>Its picture leans, and the spout comes over the glass wherever the finger is.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (cupObj == null && pot.Flourish is { Turn: 0, Move: { X: 0, Y: 0 } }) return;
        bool leans = pot.LeanTowards(cupObj == null ? 0 : Leaning, LeaningPerTick) && cupObj != null;
        pot.GuideNeck(stream, cupObj?.fillerRenderer.PlaceAbove());
        stream.RunInto(leans ? cupObj!.fillerRenderer : null, liquidColor);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOGlass glass) return false;
        cup = glass;
        anim.Play("anim1");
        RunAnew(ref filling, Fill());
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        Log.Info($"{Name}ONHOVER{interactor.Name}");
        if (interactor is not IOGlass) return false;
        anim.Play("anim1");
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        anim.Play("anim0");
        filling?.Stop();
        cup = null;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) cup = null;
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>
    /// Once for each time that it is held over a glass. What it is only carried past keeps its drink, and that its colour.
    /// </summary>
    Steps Fill()
    {
        yield return Wait.Seconds(SecondsToFill);
        if (cupObj is not { } glass) yield break;
        glass.fillerRenderer.tint = liquidColor;
        glass.Run(glass.FillIt());
    }
}
