namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>
/// The ladle. Over a pot, cup or glass it tips; held in soup for a while it takes some, and held over a cup it pours that out.
/// </summary>
public class IOCutlery_Princess : IORotatingObj_Princess
{
    const float PouringSeconds = 0.5f, TicksUntilLevel = 12, TippedRot = -70;

    /// <summary>Its degrees against the clock while it lies on a table or on the floor.</summary>
    public float lyingRot;

    /// <summary>Seconds in the soup until it is full.</summary>
    public float dipSeconds = 1.5f;

    Tint liquidColor;
    TimedTask? filling, removing;
    bool tilted;
    float ticksWithoutVessel;

    /// <summary>Where it lay when it was picked up.</summary>
    Vector3? lay;

    public override void Init()
    {
        base.Init();
        id = ID.CUTLERY;
        onReleaseFilter.AddInteractors(ID.COOKING_POT);
    }

    public override void OnSelected()
    {
        lay = Turn == lyingRot ? Position : null;
        base.OnSelected();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected)
        {
            LieDown();
            return;
        }
        var vessels = GetCastedInteractors().Concat(UnderFinger())
            .Where(entity => entity is IECookingVessel_Princess or CastleVessel { Parent: not IEStand_Princess }).ToList();
        if (vessels.Count == 0)
        {
            if (tilted && ++ticksWithoutVessel >= TicksUntilLevel) SetObjectRotation();
            return;
        }
        ticksWithoutVessel = 0;
        if (!tilted) SetRotation();
        foreach (var vessel in vessels)
            if (vessel is IECookingVessel_Princess pot) Start(ref filling, OnFill(pot));
            else if (vessel is IOCup_Princess cup && !IsEmpty(liquidColor) && !cup.isFilled()) Start(ref removing, OnEmpty(cup));
    }

    /// <summary>Tips.</summary>
    public void SetRotation()
    {
        tilted = true;
        Turn = TippedRot;
    }

    /// <summary>Turns it as it is carried. What is in it is what it pours from now on.</summary>
    public override void SetObjectRotation()
    {
        liquidColor = filler?.tint ?? default;
        (tilted, ticksWithoutVessel) = (false, 0);
        base.SetObjectRotation();
    }

    /// <summary>Takes the soup's colour, if it stays in the pot for long enough.</summary>
    public Steps OnFill(Link<IECookingVessel_Princess> pot)
    {
        for (float left = dipSeconds; left > 0; left -= Stage.TickSeconds)
        {
            yield return Wait.Frame;
            if (!IsSelected || pot.Value is not { } soup || !IsOver(soup)) yield break;
        }
        if (pot.Value is not { } full || filler?.tint == full.GetLiquidColor()) yield break;
        filler?.tint = liquidColor = full.GetLiquidColor();
        PlaySound("juicer vessel");
        Squash(1.5f);
    }

    /// <summary>Empties itself at once, and that vessel fills a moment later.</summary>
    public Steps OnEmpty(Link<IORotatingObj_Princess> target)
    {
        if (target.Value?.isFilled() != false) yield break;
        var colour = liquidColor;
        filler?.tint = default;
        PlaySound("juice pouring");
        yield return Wait.Seconds(PouringSeconds);
        if (target.Value is { Parent: not IEStand_Princess } vessel) vessel.FillLiquid(colour, PouringSeconds);
        yield return Wait.Seconds(PouringSeconds);
    }

    /// <summary>For clips' events.</summary>
    public void OnEmptyInCup(IOCup_Princess cup) => Run(OnEmpty(cup));

    public void OnEmptyInGlass(IOGlassObject_Princess glass) => Run(OnEmpty(glass));

    public static bool IsEmpty(Tint colour) => colour == default;

    public static bool Overlapping(Bounds box1, Bounds box2) => box1.Overlaps(box2);

    /// <summary>On a table or on the floor it topples over.</summary>
    void LieDown()
    {
        if (Turn == lyingRot || IsMoving || IsAway || Parent is not (null or IEGroundSurface) || Parent is IEStand_Princess or IWater)
            return;
        float foot = Bottom;
        Turn = lyingRot;
        // Only touched, it is back in its place, and would sink into the floor a little with each tap.
        if (lay is not { } place || Vector3.Distance(place, Position) > Collider.Slack)
        {
            if (Parent != null) Position = PositionAfterSettingBottom(foot);
            // Lying, it is wider, and may reach out of the picture or vanish behind the drawer's handle.
            else OwnFloor.LetFall(this, foot);
        }
        Squash();
    }

    bool IsOver(IECookingVessel_Princess pot) => Overlapping(MainCollider.Bounds, pot.MainCollider.Bounds) || UnderFinger().Contains(pot);

    void Start(ref TimedTask? task, Steps steps)
    {
        if (task is not { IsRunning: true }) task = Run(steps);
    }
}
