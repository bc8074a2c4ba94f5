namespace Wuvi.Worlds.Castle.Yard;

/// <summary>A candle: a tap lights it and puts it out. Alight, it lights other candles and the curtain, and fires the cannon.</summary>
public sealed class IOCandle : IOSimpleTap
{
    /// <summary>Heard when one candle lights another.</summary>
    [SoundKey] public string? candleonsound;

    public bool IsLit => currentState == 1;

    public override void Init()
    {
        base.Init();
        id = ID.CANDLE;
        onReleaseFilter.AddInteractors(ID.CANDLE, ID.Castle_Parada, ID.CANON);
    }

    /// <summary>Once each time that it comes over something.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        switch (interactor)
        {
            case IOCandle other:
                if (!IsLit && !other.IsLit) return false;
                if (IsLit && other.IsLit) return true;
                other.ChangeTo(1);
                ChangeTo(1);
                iSystem.Audio.PlayOneShot(candleonsound);
                return true;
            case IOCastleParda curtain:
                if (IsLit) curtain.PlayAnimation();
                return IsLit;
            case IOCanon cannon:
                if (IsLit) cannon.CanonTriggerTarget();
                else Node.Rattle();
                return true;
            default:
                return base.OnHoverEnter(interactor);
        }
    }

    /// <summary>Over the cannon or the curtain it still finds a candle that it can light, or that can light it.</summary>
    public override bool OnHover(IEntity interactor) =>
        base.OnHover(interactor) && !GetCastedInteractors().OfType<IOCandle>().Any(other => other.IsLit != IsLit);
}
