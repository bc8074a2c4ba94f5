using Wuvi.Kit.Holders;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Monsters.Kitchen;

/// <summary>
/// A ladle. Held in a pot for a moment it takes some of the soup, and held over a cup it pours that out. On its rack it hangs upright and
/// empty.
/// </summary>
public sealed class IOLadle : IOLiquidCarrier, ILiquidFiller, HoldableLadle
{
    const float SecondsNeeded = 0.5f, SecondsUntilItRuns = 0.2f, TiltOverVessel = 20, TiltOverRack = 90, TiltingPerTick = 4;

    /// <summary>The ladle's bowl, which must be in a pot or over a cup.</summary>
    [Own] public Collider spoonCollider = null!;

    /// <summary>The soup that runs over its edge into a cup.</summary>
    [Own] public Particles stream = null!;

    Link<IEntity> target;
    Link<IOGlass> filled;
    float secondsThere;

    /// <summary>The colour of the soup that it scooped last, which is what it pours. What a bottle adds only shows.</summary>
    public Tint liquidColor { get; private set; }

    bool HoldsSoup => filler!.tint.A > 0 && liquidColor.A > 0;

    public override void Init()
    {
        base.Init();
        id = ID.LADLE;
        onReleaseFilter.AddInteractors(ID.LADLE_STAND);
        spoonCollider.Enabled = false;
        stream.playing = false;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected) return;
        var below = this.EntitiesUnder(spoonCollider).Where(IsForLadles).ToList();
        // A full cup beside the one that is meant does not count.
        WorkOn(below.FirstOrDefault() is IOGlass { isFilled: true }
            ? below.OfType<IOGlass>().MinBy(cup => cup.isFilled) : below.FirstOrDefault());
    }

    public override void OnSelected()
    {
        base.OnSelected();
        this.HoldLevel();
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        bool isMine = pointerId == draggingPointerId;
        var released = base.OnPointerUp(point, pointerId);
        if (isMine) Rest();
        return released;
    }

    /// <summary>The rack turns it upright, so whatever is in it runs out.</summary>
    public void SetStartRotation()
    {
        Empty();
        Carry(default);
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        liquidColor = filler!.tint;
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquidColor;

    static bool IsForLadles(IEntity entity) => entity is IOGlass or IELadleStand || IsPot(entity);

    static bool IsPot(IEntity entity) => entity is ILiquidFiller && entity.id is ID.COLDRON or ID.COOKING_POT;

    /// <summary>One tick over that, or over nothing. All its layers hang under the soup's, and lean and move with that.</summary>
    void WorkOn(IEntity? below)
    {
        float tilt = below switch { null => 0, IELadleStand => TiltOverRack, _ => TiltOverVessel };
        filler!.Node.LeanTowards(tilt, TiltingPerTick);
        var drink = (below as IOGlass)?.filler;
        filler.Node.GuideNeck(stream, drink?.PlaceAbove());
        stream.RunInto(HoldsSoup && secondsThere > SecondsUntilItRuns ? drink : null, liquidColor);
        secondsThere = below != null && below == target.Value ? secondsThere + Stage.TickSeconds : 0;
        target = below;
        if (secondsThere < SecondsNeeded) return;
        secondsThere = 0;
        if (below is IOGlass cup) OnEmpty(cup);
        else if (below is ILiquidFiller pot) OnFill(pot);
    }

    /// <summary>It fills itself with what it has scooped, so that a pot which changes later does not change what is in it.</summary>
    void OnFill(ILiquidFiller pot)
    {
        var soup = pot.GetLiquidColor();
        if (soup == liquidColor && soup == (liquidFiller?.GetLiquidColor() ?? filler!.tint)) return;
        StopColouring();
        Carry(soup);
        FillLiquid(this, 0);
        iSystem.Audio.PlayOneShot("water splash");
    }

    void OnEmpty(IOGlass cup)
    {
        if (!HoldsSoup || (cup.liquidFiller is { } other && other != this)) return;
        Empty();
        cup.FillFrom(this);
        filled = cup;
        iSystem.Audio.PlayOneShot("water or juice pouring sound");
    }

    /// <summary>The cup takes its colour from here for some seconds, and must not take the next one as well.</summary>
    void Carry(Tint soup)
    {
        if (filled.Value is { } cup && cup.liquidFiller == this) cup.FinishColouring();
        filled = null;
        liquidColor = soup;
    }

    void Rest()
    {
        (target, secondsThere) = (null, 0);
        filler!.Node.Flourish = Pose.Rest;
        stream.playing = false;
    }

    void Empty()
    {
        StopColouring();
        filler!.tint = default;
    }
}

static class ToolHandling
{
    public const float Level = -90;

    /// <summary>Drawn as it hangs on its rack, a tool is carried, and lies, on its side.</summary>
    public static void HoldLevel(this IObject tool) => tool.LocalRotationLerped = Level;
}
