using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>An oven of bricks, open in front. It burns wood, and bakes any number of fruits at a time.</summary>
public sealed class IOBrickOven : IOTapTarget
{
    const float BakingSeconds = 5;

    /// <summary>The height of its hearth.</summary>
    [Place] public float localY;

    /// <summary>How deep the fruits lie in it.</summary>
    public float localZ = -0.1f;

    /// <summary>Rises when wood is put in.</summary>
    [Own] public Particles? smokeParticle;

    /// <summary>Heard while a fruit is in it.</summary>
    [SoundKey] public string? sizzleSound;

    /// <summary>The fruits in it, the newest last.</summary>
    public readonly Links<IOFruits> child = new();

    readonly Dictionary<int, TimedTask> baking = [];

    public override bool IsHolder => true;

    public override bool IsAtRest => base.IsAtRest && baking.Count == 0;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.BRICK_OVEN;
    }

    public override bool Suits(IObject thing) => thing is IOFruits or IOWoodLog;

    /// <summary>What comes back to its place behind the oven was not put in.</summary>
    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>It says no to all other food.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IFood or IOWoodLog;

    protected override void Receive(IObject thing)
    {
        if (thing is not IOFruits fruit)
        {
            Burn((IOWoodLog)thing);
            return;
        }
        var landing = fruit.ReachesBelow(Top) ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction();
        Admit(fruit);
        fruit.LocalRotationLerped = 0;
        fruit.MoveTo(SeatOf(fruit, fruit.Beside(this, others: child)), landing, isLocal: true);
        Holding.Spread([.. child], localZ);
        if (child.Count == 1) iSystem.Audio.PlayInLoop(OwnSound(sizzleSound ?? ""), SoundManager.BelowTheTune);
    }

    /// <summary>Each lies where it lay, however full the hearth is, and what was baking goes on.</summary>
    public override void PutBack(IObject thing)
    {
        if (thing is not IOFruits fruit) return;
        Admit(fruit);
        (fruit.LocalPosition, fruit.LocalRotation) = (SeatOf(fruit, fruit.XWithin(Left, Right)), 0);
        Holding.Spread([.. child], localZ);
    }

    /// <summary>Taken out early it stays raw.</summary>
    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is not IOFruits fruit || !child.Remove(fruit)) return;
        if (baking.Remove(fruit.GetInstanceID(), out var task)) task.Stop();
        if (child.Count == 0) iSystem.Audio.StopInLoopSound();
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    void Burn(IOWoodLog log)
    {
        smokeParticle?.Burst(10);
        Get<Animator>()?.RestartIfItHas("blaze");
        log.DumpGoal = MainCollider.Bounds.Centre;
        log.OnDump();
    }

    void Admit(IOFruits fruit)
    {
        fruit.SetParent(this);
        child.Add(fruit);
        if (!fruit.IsBaked) baking[fruit.GetInstanceID()] = Run(Bake(fruit, fruit.GetInstanceID()));
    }

    Steps Bake(Link<IOFruits> fruit, int number)
    {
        yield return Wait.Seconds(BakingSeconds);
        baking.Remove(number);
        fruit.Value?.IsBaked = true;
        fruit.Value?.Squash(-1);
    }

    Vector3 SeatOf(IObject fruit, float x) =>
        new(Node.ToLocal(Position with { X = x }).X, localY - fruit.MainCollider.shape.Bounds.Bottom, localZ);
}
