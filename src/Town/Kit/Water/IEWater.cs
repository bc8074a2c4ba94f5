namespace Wuvi.Kit.Water;

/// <summary>A ground that is water: what is let go in or above its box falls in with a splash, and floats or sinks.</summary>
public class IEWater : IEGround, IWater
{
    const float Gravity = 20, SinkingPerTick = 0.025f, BobHeight = 0.1f, SinkerBobHeight = 0.02f, FloaterSplashChance = 0.65f;
    const float ReleaseSplashChance = 0.05f;
    const int DropsPerSplash = 10;

    /// <summary>So much of a floater is above the water.</summary>
    const float LeastSeen = 0.38f;

    /// <summary>The gap between two that float side by side, and how much farther one floats to have it.</summary>
    const float Gap = 0.05f, WorthOfGap = 1.5f;

    /// <summary>How far above a board in the water a thing is still meant for it.</summary>
    const float AboveTable = 0.6f;

    /// <summary>The height of the surface's far edge. What is lifted above it is out.</summary>
    [Place] public float waterLine;

    /// <summary>How far below that edge floaters lie.</summary>
    [Span] public float floatDepth = 0.75f;

    /// <summary>How far above the box's lower edge sinkers lie.</summary>
    [Span] public float sinkHeight = 1;

    /// <summary>What is let go in it rises or sinks again. Otherwise it is a surface seen from above, on which things stay put.</summary>
    public bool isSeenFromTheSide;

    /// <summary>The colour of what is under water.</summary>
    public Tint waterColor = new(0.74f, 0.9f, 1);

    /// <summary>A hidden sprite with its wave below it; every floater gets a copy.</summary>
    [Own] public Node foam = null!;

    /// <summary>The rings and the drops of a splash.</summary>
    [Own] public Particles ripple = null!, splash = null!;

    /// <summary>Heard when something falls in.</summary>
    [SoundKey] public string? dropinwatersound = "water splash";

    /// <summary>All that is in it fits between two layers of its drawing, unless content says otherwise.</summary>
    public IEWater() => depth = Units.LayerDepth * 0.75f;

    public event Action<IObject>? OnEnteredWater;

    public float WaterLine => Node.ToWorld(new(0, waterLine, 0)).Y;

    float FloatLevel => WaterLine - floatDepth;

    public override bool Accepts(IObject thing) => thing.MainCollider.Bounds.Centre.X is var middle && middle >= Left && middle <= Right
        && thing.Width <= Width && thing.WaterHeightOffset > WaterLine && !IsOverTable(thing, middle);

    /// <summary>Somebody whose legs dangle before a tub is meant to go in, unless they are down on the floor.</summary>
    public override float LowestFootOf(IObject thing) => thing.IsCharacter ? Math.Min(Bottom, OwnFloor.Top) : Bottom;

    public override Line? LineFor(IObject thing) =>
        Line.ByDepth(thing, Math.Clamp(thing.Bottom, Bottom, Top), DepthAt(thing, FallenY(thing)), Node.HeldObjects()) with
        {
            Places = x => new(x, FallenY(thing)),
            // It floats on until it is well seen.
            IsChosen = false,
        };

    /// <summary>Beside all that float there.</summary>
    public override float NearestX(IObject thing, float wished) => PlaceFor(thing, FallenY(thing), wished);

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.MoveAlong(FallFromAbove(thing));
    }

    /// <summary>What it refuses for any other reason was on its way past.</summary>
    public override bool SeemsToTake(IObject thing) => thing.Width > Width && !thing.ReachesBelow(Bottom);

    public override bool OnHandleInteracteeFromTop(IObject interactee, Vector2 raycastPoint) => OnHandleInteractee(interactee);

    public override void OnChildRemoved(IEntity child)
    {
        (child as IObject)?.SetDefaultMaterial();
        base.OnChildRemoved(child);
    }

    public float LineOn(IObject thing) =>
        isSeenFromTheSide ? FloatLevel : thing.canSink ? WaterLine : Math.Min(FloatLineOf(thing), WaterLine);

    public bool Drag(IObject thing)
    {
        GiveWaterDepth(thing);
        if (!IsAbove(thing)) return !IsBeside(thing);
        SplashWaterAtPosition(SplashPlaceOf(thing), 1);
        iSystem.Audio.PlayOneShot(dropinwatersound, 0.5f);
        return false;
    }

    public void Release(IObject thing)
    {
        SplashWaterAtPosition(SplashPlaceOf(thing), ReleaseSplashChance);
        // A finger may have caught it before it had fallen in.
        if (thing.waterData.Line == null) AddWaterVisuals(thing);
        thing.MoveAlong(DriftTo(thing, isSeenFromTheSide || IsAbove(thing) || IsBeside(thing) ? RestingY(thing) : thing.Position.Y));
    }

    public void SplashWaterAtPosition(Vector2 position, float probability)
    {
        ripple.Emit(position);
        if (Stage.Random.NextSingle() >= probability) return;
        for (int drop = 0; drop < DropsPerSplash; drop++) splash.Emit(position);
    }

    /// <summary>Who was in it yesterday is simply there, without a splash.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        if (isSeenFromTheSide || IsAbove(thing) || IsBeside(thing))
            thing.Position = new(thing.XWithin(Left, Right), RestingY(thing), thing.Position.Z);
        GiveWaterDepth(thing);
        AddWaterVisuals(thing);
        Float(thing);
    }

    /// <summary>On the shore, with the water only behind it.</summary>
    bool IsOverTable(IObject thing, float middle) => thing is { IsCarried: true } and not IInhabitant && thing.EntitiesBelow(middle)
        .Any(board => board is IEGroundSurface { IsHolder: true } and not IEGround && board.Node.Position.Z < Node.Position.Z - 1
            && thing.Bottom < board.Top + AboveTable && thing.CanBeGivenTo(board));

    static float FloatLineOf(IObject thing) => thing.Position.Y + thing.WaterHeightOffset;

    static void Float(IObject thing) => thing.StartFloating(thing.canSink ? SinkerBobHeight : BobHeight);

    float StandingY(IObject thing) => thing.PositionAfterSettingBottom(Bottom + sinkHeight).Y;

    /// <summary>
    /// Whoever is too tall to float here stands on the bottom. What is flat lies on the water, or nobody would see it behind the foam.
    /// </summary>
    float SurfaceY(IObject thing) =>
        Math.Max(FloatLevel - Math.Min(thing.WaterHeightOffset, thing.FinalBox.Top - LeastSeen), StandingY(thing));

    float RestingY(IObject thing) => thing.canSink ? StandingY(thing) : SurfaceY(thing);

    float FallenY(IObject thing) => thing.canSink || isSeenFromTheSide ? RestingY(thing) : Math.Min(thing.Position.Y, SurfaceY(thing));

    bool IsAbove(IObject thing) => thing.Position.Y > SurfaceY(thing) + floatDepth;

    bool IsBeside(IObject thing) =>
        thing.Left < Left - Collider.Slack || thing.Right > Right + Collider.Slack || thing.ReachesBelow(Bottom);

    /// <summary>
    /// Where it was let go, or as near as can be: nothing floats right before or behind another or a boat, where one could not be seen.
    /// </summary>
    /// <param name="y">The height at which it comes to rest.</param>
    /// <param name="wished">Left out, as near to its own x as it can be.</param>
    float PlaceFor(IObject thing, float y, float? wished = null)
    {
        float right = RightEndFor(thing, y), x = thing.XWithin(Left, right, wished: wished);
        var (box, middle, size) = (thing.FinalBox, new Vector2(x, y) + thing.FinalBox.Centre, thing.FinalBox.Size);
        var beside = iSystem.Objects.OfType<DrivenBoat>().Concat(Node.HeldObjects())
            .Where(other => other != thing && Math.Abs(other.MiddleAtRest.Y - middle.Y) < Math.Max(other.Height, size.Y) / 2).ToList();
        // People want to see each other's faces.
        if (!beside.Exists(other => IsNear(other, x,
            Math.Max(other.Width, size.X) * (thing.IsCharacter && other.IsCharacter ? 0.9f : 0.5f)))) return x;
        // Right beside one of them; or, where that is much farther, partly before or behind some.
        float narrow = Math.Min(thing.Beside(this, x, beside), right - box.Right);
        var wide = from other in beside
                   from way in (float[])[-1, 1]
                   select other.MiddleAtRest.X + way * (Apart(other) + Gap) - box.Centre.X;
        return wide.Where(place => place > Left - box.Left && place < right - box.Right
                && !beside.Exists(other => IsNear(other, place, Apart(other))))
            .Append(narrow).MinBy(place => Math.Abs(place - x) + (place == narrow ? WorthOfGap : 0));

        bool IsNear(IObject other, float place, float way) => Math.Abs(other.MiddleAtRest.X - place - box.Centre.X) < way;
        float Apart(IObject other) => (other.Width + size.X) / 2;
    }

    /// <summary>Nothing small floats behind the drawer's handle where the view ends, unless all of the water is there.</summary>
    float RightEndFor(IObject thing, float y)
    {
        float right = OwnFloor.RightLimitFor(thing, new(thing.XWithin(Left, Right), y, 0));
        return right - Left < thing.Width ? Right : Math.Min(right, Right);
    }

    Vector2 SplashPlaceOf(IObject thing) => new(thing.MainCollider.Bounds.Centre.X, thing.canSink ? FloatLevel : LineOn(thing));

    /// <summary>The lower, the nearer; and sinkers lie behind all that floats.</summary>
    float DepthAt(IObject thing, float y) => Node.Position.Z
        - depth * (RemapValueClamped(Bottom, WaterLine, 0.5f, 0, y + thing.WaterHeightOffset) + (thing.canSink ? 0 : 0.5f));

    void GiveWaterDepth(IObject thing) => thing.Node.Position = thing.Position.SetZ(DepthAt(thing, thing.Position.Y));

    void AddWaterVisuals(IObject thing) =>
        thing.SetWaterMaterial(waterColor, thing.canSink ? null : Copier.Instantiate(foam, Node, thing.Position));

    Steps FallFromAbove(IObject thing)
    {
        float x = PlaceFor(thing, FallenY(thing));
        thing.ToggleAllColliders(false);
        try
        {
            for (float velocity = 0; thing.Position.Y > SurfaceY(thing) + Collider.Slack;)
            {
                yield return Wait.Frame;
                velocity -= Gravity * Stage.TickSeconds;
                float y = Math.Max(thing.Position.Y + velocity * Stage.TickSeconds, SurfaceY(thing));
                thing.Position = new(float.Lerp(thing.Position.X, x, 0.2f), y, thing.Position.Z);
                // Behind the near rim before it gets there.
                if (thing.Bottom < WaterLine) GiveWaterDepth(thing);
            }
        }
        finally
        {
            thing.ToggleAllColliders(true);
        }
        GiveWaterDepth(thing);
        AddWaterVisuals(thing);
        OnEnteredWater?.Invoke(thing);
        SplashWaterAtPosition(SplashPlaceOf(thing), thing.canSink ? 1 : FloaterSplashChance);
        iSystem.Audio.PlayOneShot(dropinwatersound);
        thing.Squash();
        yield return Wait.For(DriftTo(thing, thing.canSink || isSeenFromTheSide || IsBeside(thing) ? RestingY(thing) : thing.Position.Y));
        // In a small tub somebody else may have to make room.
        var crowded = Node.HeldObjects().Find(other => other is { IsSelected: false, IsMoving: false, waterData.Line: not null }
            && PlaceFor(other, other.Position.Y) != other.Position.X);
        crowded?.MoveAlong(DriftTo(crowded, crowded.Position.Y));
    }

    Steps DriftTo(IObject thing, float y)
    {
        Vector2 from = thing.Position.AsVector2(), to = new(PlaceFor(thing, y), y);
        if (Vector2.Distance(from, to) > Collider.Slack)
            yield return Wait.For(IObject.Tween(SinkingPerTick, progress =>
            {
                thing.Position = new(from.Lerp(to, progress, Easing.EaseInSine), thing.Position.Z);
                GiveWaterDepth(thing);
            }));
        Float(thing);
    }
}
