namespace Wuvi.Kit.Liquids;

/// <summary>A thing that shows a liquid: its layer "filler" takes the colour of whatever pours into it. One pours at a time.</summary>
public class IOLiquidCarrier : IOSimple, IVessel
{
    /// <summary>The colour is there after one second, and follows the pourer for three more.</summary>
    const float FollowingSeconds = 4;

    Link<IEntity> pourer;
    TimedTask? colouring;
    bool isChangingColour;

    /// <summary>The liquid's layer; a kind that shows none has none.</summary>
    [field: Own]
    public SpriteRenderer? filler { get; private set; }

    /// <summary>Whoever is pouring. Meanwhile nobody else can.</summary>
    public ILiquidFiller? liquidFiller => pourer.Value as ILiquidFiller;

    public override bool IsAtRest => base.IsAtRest && !isChangingColour;

    /// <summary>One without a level only changes its colour, and does so again and again.</summary>
    public virtual bool IsFull => false;

    /// <summary>How full it will be when nothing pours any more.</summary>
    protected virtual float LevelToCome => filler?.fill ?? 0;

    public override void Init()
    {
        base.Init();
        filler = Node.Find("filler")?.Get<SpriteRenderer>();
        filler?.tint = default;
    }

    /// <summary>Has the pourer's colour, and rises if it has a level.</summary>
    public virtual void FillFrom(ILiquidFiller? source, float waitTime = 0) => FillLiquid(source, waitTime);

    /// <summary>Only the colour: it takes the pourer's after so many seconds, unless another one is pouring.</summary>
    public void FillLiquid(ILiquidFiller? liquidFiller, float waitTime)
    {
        if (liquidFiller == null || this.liquidFiller != null) return;
        pourer = liquidFiller.GetEntity();
        colouring = Run(TakeColour(waitTime));
    }

    /// <summary>What is poured just now is saved as if all of it were in already.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (filler == null || node == null) return node;
        var colour = liquidFiller?.GetLiquidColor() ?? filler.tint;
        node = node.WithLiquid(LevelToCome, colour);
        node["A"] = colour.A;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (filler != null && node.Liquid() is { } liquid) (filler.fill, filler.tint) = liquid;
    }

    /// <summary>It has the whole colour at once, and no longer asks the pourer for it.</summary>
    public void FinishColouring() => colouring?.Stop();

    /// <summary>Nobody pours into it any more; its colour stays as it is now.</summary>
    protected void StopColouring()
    {
        pourer = null;
        colouring?.Stop();
    }

    Steps TakeColour(float delay)
    {
        isChangingColour = true;
        try
        {
            for (; delay > 0 && liquidFiller != null; delay -= Stage.TickSeconds) yield return Wait.Frame;
            for (float seconds = 0; seconds < FollowingSeconds; seconds += Stage.TickSeconds)
            {
                if (filler == null || liquidFiller is not { } source) yield break;
                var colour = source.GetLiquidColor();
                var from = filler.tint.A == 0 ? colour with { A = 0 } : filler.tint;
                filler.tint = Tint.Lerp(from, colour, Math.Min(seconds, 1));
                isChangingColour = seconds < 1;
                yield return Wait.Seconds(0.01f);
            }
        }
        finally
        {
            // Shut away in a cupboard halfway, it has the whole colour all the same.
            if (liquidFiller is { } last) filler?.tint = last.GetLiquidColor();
            (pourer, isChangingColour) = (null, false);
        }
    }
}
