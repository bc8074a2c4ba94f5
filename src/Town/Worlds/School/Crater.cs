using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>The crater of a little mountain: a glass or flask that is held over it is poured in, and the mountain boils over.</summary>
public sealed class Crater : IEntity, INoticesHover
{
    const float Passing = 0.25f, Tilted = 105, LeaningPerTick = 4, RightingPerTick = 8;

    [Own] IOSimpleTap mountain = null!;
    Link<IObject> vessel;

    public override void Init()
    {
        // Every vessel tries whether a tap has something to do with it.
        id = ID.WATER_TAP;
        mountain = Node.GetAbove<IOSimpleTap>()!;
    }

    public bool OnHoverInteractee(IObject thing)
    {
        if (vessel.Value != null || !Wants(thing)) return false;
        vessel = thing;
        thing.Run(thing is IOGlass glass ? Tip(glass) : AwaitFirstDrops((OpenVessel)thing));
        return true;
    }

    public bool Wants(IObject thing) =>
        thing is OpenVessel { IsCarrierEmpty: false } or IOGlass { fillerRenderer: { fill: > 0, tint.A: > 0 } };

    public void OnHoverInteracteeExit() => vessel = null;

    /// <summary>A glass does not lean by itself.</summary>
    Steps Tip(IOGlass glass)
    {
        yield return Wait.Seconds(Passing);
        try
        {
            while (vessel.Value == glass && !glass.Node.LeanTowards(Tilted, LeaningPerTick)) yield return Wait.Frame;
            if (vessel.Value == glass)
            {
                glass.Reset();
                BoilOver();
                yield return Wait.Seconds(Passing);
            }
            while (!glass.Node.LeanTowards(0, RightingPerTick)) yield return Wait.Frame;
        }
        finally
        {
            glass.Node.Flourish.Turn = 0;
        }
    }

    Steps AwaitFirstDrops(OpenVessel flask)
    {
        float level = flask.GetFilledValue;
        while (vessel.Value == flask && flask.GetFilledValue >= level) yield return Wait.Frame;
        if (flask.GetFilledValue < level) BoilOver();
    }

    void BoilOver() => mountain.OnTap(Node.Position.AsVector2(), EMPTY);
}
