using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Clinic;

/// <summary>
/// The tooth mouse. It answers a knock, and collects milk teeth: for each that is laid at its door it says thank you, and gives something.
/// </summary>
public sealed class ToothMouse : IOSimpleTap
{
    const string Thanks = "thanks";

    /// <summary>What it gives for a tooth.</summary>
    public Template gift = null!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.OBJECTSWICHER, true);
    }

    public override bool Suits(IObject thing) => thing is IOTeeth;

    /// <summary>It says no to false teeth.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    public override bool Accepts(IObject thing) => thing.HeldAt != null;

    protected override void Receive(IObject thing) => Collect((IOTeeth)thing);

    public void Collect(IOTeeth tooth)
    {
        tooth.DumpGoal = MainCollider.Bounds.Centre;
        iSystem.Trash.Dump(tooth);
        animator?.Restart(Thanks);
        this.LetFallBefore(this.Produce(gift, new(MainCollider.Bounds.Centre, Position.Z)));
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(gift), Get<Animator>(), Thanks);
    }
}
