using System.Globalization;

namespace Wuvi.Worlds.Airport.Hangar;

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
