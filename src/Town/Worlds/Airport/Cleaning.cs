using System.Globalization;
using Wuvi.Kit.Clothing;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport;

/// <summary>A stain that is rubbed away little by little.</summary>
public sealed class DirtySpot : IOTapTarget
{
    const float AsGoodAsGone = 0.1f;
    const string AlphaKey = "A";

    /// <summary>As many as are saved, or it would look a little different at the next visit.</summary>
    const int Decimals = 4;

    /// <summary>How much of it a second of rubbing takes away.</summary>
    public float perSecond = 0.2f;

    [Own] SpriteRenderer sp = null!;

    /// <summary>How much of it is left, from 1 to 0: what is seen is what counts.</summary>
    public float dirtAlpha
    {
        get => sp.tint.A;
        private set => sp.tint = sp.tint with { A = MathF.Round(value, Decimals) };
    }

    public override void Init()
    {
        base.Init();
        (id, sp) = (ID.STAIN, Get<SpriteRenderer>()!);
    }

    public Steps FadeOut()
    {
        while (dirtAlpha > 0)
        {
            float less = dirtAlpha - perSecond * Stage.TickSeconds;
            dirtAlpha = less > AsGoodAsGone ? less : 0;
            if (dirtAlpha == 0) PlaySound("shine");
            yield return Wait.Frame;
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[AlphaKey] = dirtAlpha.ToString("0.0000", CultureInfo.InvariantCulture);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Number(AlphaKey) is { } alpha) dirtAlpha = Math.Clamp(alpha, 0, 1);
    }
}

/// <summary>Rubs stains away, until there is none left where it is held.</summary>
public abstract class StainTool(int kind, params int[] takers) : HoverTool(kind, [.. takers, ID.STAIN])
{
    const float SecondsInVain = 1.2f;

    float rubbedInVain;

    /// <summary>Dust takes water: over that it says no, once each time that it is carried, and the spray shows itself.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected || isHovering) rubbedInVain = 0;
        else if (rubbedInVain < SecondsInVain && iSystem.Node.First<IOAirplane>() is { } plane
            && plane.IsDustyAt(MainCollider.Bounds.Centre))
        {
            rubbedInVain += Stage.TickSeconds;
            if (rubbedInVain < SecondsInVain) return;
            Node.SayNo();
            iSystem.Node.First<IOWaterSpray>()?.Beckon();
        }
    }

    protected override bool WorksOn(IObject thing) => thing is DirtySpot { dirtAlpha: > 0 };

    protected override Steps WorkOn(IObject thing) => ((DirtySpot)thing).FadeOut();
}

/// <summary>A sponge. It drips for as long as it is carried.</summary>
public class IOSpounge() : StainTool(ID.SPOUNGE, [.. IFilter.Everyday, ID.BUCKET])
{
    /// <summary>The drops that fall from it; a dry one has none.</summary>
    [Own] public Particles? liquid;

    /// <summary>Heard while it rubs.</summary>
    [SoundKey] public string? rubbingSound;

    protected override string? WorkSound => rubbingSound;

    public override void IUpdate()
    {
        base.IUpdate();
        liquid?.playing = IsSelected;
    }
}

/// <summary>A cloth that is unfolded while it is held.</summary>
public sealed class IODustCloth : IOSpounge
{
    /// <summary>Its two looks. Where each has a box, that is where the cloth can be touched.</summary>
    [Own] public Node open = null!, close = null!;

    public override void Init()
    {
        base.Init();
        CloseTowel();
    }

    public override void OnSelected()
    {
        OpenTowel();
        base.OnSelected();
    }

    public override void OnReleased()
    {
        CloseTowel();
        base.OnReleased();
    }

    public void OpenTowel() => this.ShowLook(open, inPlaceOf: close, MainCollider.shape);

    public void CloseTowel() => this.ShowLook(close, inPlaceOf: open, MainCollider.shape);
}

/// <summary>A wiper. It works in silence.</summary>
public sealed class IOCleaner() : StainTool(ID.WIPE)
{
    protected override string? WorkSound => null;
}
