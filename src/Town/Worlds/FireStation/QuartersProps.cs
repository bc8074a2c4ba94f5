using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.FireStation;

/// <summary>A pack of noodles. With a bowl it makes a meal.</summary>
public sealed class IONoodle : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.NOODLE;
        onReleaseFilter.AddInteractors(ID.FOOD_BOWL);
    }

    /// <summary>A bowl that it meets before whoever takes it notes that, while it falls on as anything does.</summary>
    public override void OnReleased()
    {
        List<IEntity> met = StaysWhereItWas || iSystem.IsRestoring ? [] : [.. GetCastedInteractors()];
        base.OnReleased();
        met.TakeWhile(entity => entity != Parent).OfType<IOBowl>().FirstOrDefault()?.Soak(this);
    }
}

/// <summary>
/// A bowl. A moment after noodles were dropped on it, a meal stands in place of both, and they come back for the next one. With the bowl
/// comes what else was in it.
/// </summary>
public sealed class IOBowl : IOSimple
{
    const float SecondsToSoak = 1;

    /// <summary>Holds whatever is no noodles.</summary>
    [Own] public BowlInside inside = null!;

    /// <summary>The noodles that it makes.</summary>
    public Template Noodle = null!;

    TimedTask? making;

    public bool IsMaking => making is { IsRunning: true };

    public override bool SavesItsParts => true;

    public override void Init()
    {
        base.Init();
        id = ID.FOOD_BOWL;
        onReleaseFilter.AddInteractors(ID.NOODLE);
        inside.SetISystem(iSystem);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (node != null) node["children"] = inside.ToJSONSafely().Entry("children")?.DeepClone() ?? new JsonArray();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        inside.FromJSON(node);
        base.FromJSON(node);
    }

    /// <summary>Noodles have been let go over it.</summary>
    public void Soak(IONoodle noodles)
    {
        if (IsAway || IsMaking) return;
        Log.Info("Noodle");
        making = Run(MakeNoodle(noodles));
    }

    /// <summary>Not when the child has taken one of them away again.</summary>
    Steps MakeNoodle(Link<IONoodle> noodles)
    {
        var holder = Parent;
        yield return Wait.Seconds(SecondsToSoak);
        if (noodles.Value is not { IsSelected: false, IsAway: false, Parent: not CharacterHand } pack || IsSelected || Parent != holder)
            yield break;
        this.Produce(Noodle, pack.Position).OnReleased();
        Log.Info("noodles made");
        pack.OnDump();
        OnDump();
    }
}

/// <summary>What a bowl holds. Noodles fall on, for they become a meal, which stands where the bowl was and not in it.</summary>
public sealed class BowlInside : IOBasket
{
    public override bool Suits(IObject thing) => thing is not IONoodle && base.Suits(thing);

    public override bool Accepts(IObject thing) =>
        Node.GetAbove<IOBowl>() is not { IsMaking: true } and not { IsAway: true } && base.Accepts(thing);
}

/// <summary>A basket that hangs over a worktop. What is let go below it, and only touches it, is meant for that.</summary>
public sealed class HangingBasket : IOBasket
{
    public override bool IsReachedBy(IObject thing) => !thing.ReachesBelow(Bottom) && base.IsReachedBy(thing);
}

/// <summary>A potion. Held to a mouth, it gives the hair its colour.</summary>
public sealed class OnHoverChangeHairColor : IOSimple
{
    /// <summary>The colour that the hair takes.</summary>
    public Tint color = Tint.White;

    /// <summary>The clip that the person plays.</summary>
    public string animationNameToPlay = "";

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHoverEnter(interactor);
        Log.Info("hovered over mouth");
        mouth.ChangeColorAndExpression(color, animationNameToPlay);
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is CharacterMouth || base.OnHover(interactor);
}

/// <summary>
/// A skateboard that rolls on a little when it is let go on the floor, with whoever stands on it, and when somebody has jumped onto it.
/// </summary>
public sealed class Skateboard : IOSkateBoard
{
    const float StepPerSecond = 0.3f, SecondsToTrick = 0.3f, SecondsOfTrick = 1;

    /// <summary>How far it rolls on.</summary>
    [Span] public float way = 1;

    /// <summary>Clips of which its rider plays one on the way. With any, it rolls back before it leaves the view.</summary>
    public List<string> tricks = [];

    public override void OnReleased()
    {
        bool isLetGo = HeldAt != null;
        base.OnReleased();
        if (isLetGo && Parent == null) Run(RollOn());
    }

    /// <summary>A tap on the rider is a little jump, and so sets it going as well.</summary>
    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        if (thing.HeldAt != null && Parent == null) Run(RollOn());
    }

    Steps RollOn()
    {
        yield return Wait.Until(() => !IsMoving);
        var ground = OwnFloor;
        if (IsSelected || Parent != null || Bottom > ground.Top + Collider.Slack) yield break;
        var goal = Position + way * Vector3.UnitX;
        bool leavesView = goal.X + FinalBox.Right > iSystem.CameraPosition.X + iSystem.cameraSize.X / 2 - IEMainGround.HandleCorner;
        if (leavesView && tricks.Count > 0) goal.X = Position.X - way;
        goal.X = Math.Min(goal.X, ground.RightLimitFor(this, goal) - FinalBox.Right);
        MoveTo(goal, new LerpFunction(tricks.Count > 0 ? Easing.EaseOutQuad : Easing.Linear, StepPerSecond * Stage.TickSeconds));
        if (tricks.Count > 0) yield return Wait.Seconds(SecondsToTrick);
        if (tricks.Count > 0 && IsMoving && Rider is CharacterBehaviour { IsMoving: false } rider)
            rider.SetCharacterAnimation(tricks.GetRandomElement(), SecondsOfTrick);
        yield return Wait.Until(() => !IsMoving);
        // It may have rolled behind a car.
        if (!IsSelected && Parent == null) ground.StepOutOfHiding(this);
    }
}
