using Wuvi.Characters;
using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Water;

/// <summary>
/// A pool seen from the front. What is let go in it falls in and bobs at the surface: most in the middle, hardly at the rim.
/// </summary>
public class IOSwimmingPool : IOTapTarget
{
    const float Gravity = 20, LeastSplash = 0.2f, LeastSeen = 0.4f;
    const int DropsPerSplash = 8;

    /// <summary>The height of the surface. Everybody lies in it as deep as they do in any water.</summary>
    [Place] public float localY;

    /// <summary>The depth of all that is in it: before the water, and behind the near rim.</summary>
    public float localZ;

    /// <summary>Whether people have no legs while they are in it.</summary>
    public bool disableLegs = true;

    /// <summary>Only people find room in it.</summary>
    public bool characterOnly;

    /// <summary>The colour of what is under water. A transparent one hides it, as in a small basin, below which it would come out.</summary>
    public Tint waterColor = new(0.74f, 0.9f, 1);

    /// <summary>A hidden sprite with its wave below it; everybody in the pool gets a copy.</summary>
    [Own] public Node foam = null!;

    /// <summary>The near rim. A finger on it means the water behind.</summary>
    [Own] public SpriteRenderer? front;

    /// <summary>The rings and the drops of a splash.</summary>
    [Own] public Particles ripple = null!, splash = null!;

    /// <summary>Heard when something falls in, and at a tap on the water.</summary>
    [SoundKey] public string? sound = "water splash";

    readonly Dictionary<int, TimedTask> swimmers = [];
    float amplitude, halfPoolWidth;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    /// <summary>How high somebody bobs in the middle, as a part of their own height.</summary>
    protected virtual float BobShare => 0.05f;

    float Surface => Node.ToWorld(new(0, localY, 0)).Y;

    public override void Init()
    {
        base.Init();
        id = ID.SWIMMINGPOOL;
        halfPoolWidth = MainCollider.shape.Size.X / 2;
    }

    public override bool Suits(IObject thing) => !characterOnly || thing.IsCharacter;

    /// <summary>It says no to a horse and, where only people find room, to their pets.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || thing.WantsToJoinIn(this);

    public override bool Accepts(IObject thing) => thing.FinalBox.Size.X <= Width + Collider.Slack;

    /// <summary>Whatever stands on the floor before it is not meant for it.</summary>
    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>
    /// Whether a thing is in reach: not if it juts out beside the pool. What is still turning or growing counts as it will be.
    /// </summary>
    public override bool IsReachedBy(IObject thing) => base.IsReachedBy(thing) && thing.XWithin(Left, Right) == thing.Position.X;

    public override float NearestX(IObject thing, float wished) => thing.XWithin(Left, Right, wished: wished);

    /// <summary>Side by side, pets before people. With no place left where nobody vanishes, the next one stays out.</summary>
    public override Line? LineFor(IObject thing) =>
        Line.BySize(thing, Surface, Node.Position.Z + localZ, Node) with { Places = x => new(x, FloatingHeight(thing)) };

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        amplitude = BobShare * thing.FinalBox.Size.Y;
        thing.MoveAlong(Settle(thing));
    }

    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    protected override void SendAway(IObject thing)
    {
        if (!this.LetFallBeside(thing)) base.SendAway(thing);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (disableLegs) Toggle(true, child);
        if (swimmers.Remove(child.GetInstanceID(), out var bobbing)) bobbing.Stop();
        (child as IObject)?.SetDefaultMaterial();
        (child as CharacterBehaviour)?.StopPerformingAt(this);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Splash(front?.HasInkAt(point) == false ? point : new(point.X, Math.Max(point.Y, Surface)), DropsPerSplash);
        return true;
    }

    /// <summary>Shows or hides the legs of a person.</summary>
    public void Toggle(bool toggle, IEntity child)
    {
        if (child is not CharacterBehaviour someone) return;
        someone.ToggleLegs(toggle, toggle);
        // Through clear water a skirt is seen all the same.
        someone.Rig["lowerBody"].IsHidden = false;
    }

    public void StartFloating(IObject interactee)
    {
        if (swimmers.Remove(interactee.GetInstanceID(), out var earlier)) earlier.Stop();
        swimmers[interactee.GetInstanceID()] = Run(Float(interactee));
    }

    /// <summary>Falls to the surface and bobs there. That is picture only, or it would be somewhere else at every visit.</summary>
    public Steps Float(IObject interactee)
    {
        Link<IObject> swimmer = interactee;
        float buoyancy = 1 - Math.Abs(interactee.LocalPosition.X) / halfPoolWidth;
        float height = interactee.Node.Flourish.Move.Y, speed = 0;
        bool makesSplash = height > LeastSplash;
        // It goes under bit by bit, and has foam around it only once it floats.
        interactee.SetWaterMaterial(waterColor, null);
        while (height > 0 && swimmer.Value is { } falling)
        {
            speed += Gravity * Stage.TickSeconds;
            falling.Node.Flourish.Move.Y = height = Math.Max(0, height - speed * Stage.TickSeconds);
            falling.waterData.SetWaterHeight(Surface);
            yield return Wait.Frame;
        }
        if (swimmer.Value is not { } arrived) yield break;
        if (disableLegs) Toggle(false, arrived);
        arrived.SetWaterMaterial(waterColor, Copier.Instantiate(foam, Node, arrived.Position));
        if (makesSplash) Splash(new(arrived.MainCollider.Bounds.Centre.X, Surface), DropsPerSplash);
        for (float time = 0; swimmer.Value is { } bobbing; time += Stage.TickSeconds)
        {
            bobbing.Node.Flourish.Move.Y = MathF.Sin(time) * amplitude * buoyancy;
            bobbing.waterData.SetWaterHeight(Surface);
            yield return Wait.Frame;
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing =>
    {
        if (!OnHandleInteractee(thing)) thing.OnReleased();
    });

    protected void SetWaterColor(Tint colour)
    {
        waterColor = colour with { A = waterColor.A };
        foreach (var swimmer in Node.HeldObjects()) swimmer.waterData.SetWaterColor(waterColor);
    }

    /// <summary>It is at its place at once, and is only seen falling. A finger that takes it in that tick keeps it from bobbing.</summary>
    Steps Settle(IObject thing)
    {
        float height = thing.Position.Y;
        float x = NearestX(thing, thing.HeldAt == null ? thing.Position.X : thing.Along(this));
        thing.Position = thing.Position.SetX(x).SetY(FloatingHeight(thing));
        Node.SpreadSmallestFirst(localZ);
        thing.Node.Flourish.Move.Y = Math.Max(0, height - thing.Position.Y);
        yield return Wait.Frame;
        StartFloating(thing);
    }

    /// <summary>Half in the water. What is flat lies on it, or nobody would see it behind the rim.</summary>
    float FloatingHeight(IObject thing) => Surface - Math.Min(thing.WaterHeightOffset, thing.FinalBox.Top - LeastSeen);

    void Splash(Vector2 place, int drops)
    {
        ripple.Emit(place);
        while (drops-- > 0) splash.Emit(place);
        iSystem.Audio.PlayOneShot(sound, 0.5f);
    }
}
