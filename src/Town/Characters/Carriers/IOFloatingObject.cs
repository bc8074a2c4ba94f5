namespace Wuvi.Characters.Carriers;

/// <summary>Carries one person, of whom only the happy head shows. It plays "anim1" meanwhile, else "anim0".</summary>
public sealed class IOFloatingObject : IObject
{
    /// <summary>Where the rider's chin goes; a third number is its depth.</summary>
    [Place] public Vector3 restPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>How large its rider is drawn; 1 is their own size.</summary>
    public float scaleLimit = 1;

    Link<CharacterBehaviour> child1;

    Animator animator => Get<Animator>()!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.FLOATING;
        animator.Play("anim0");
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour { id: ID.CHARACTER };

    public override bool Accepts(IObject thing) => child1.Value == null;

    /// <summary>It says no to whatever is not somebody grown, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject thing)
    {
        var rider = (CharacterBehaviour)thing;
        // With her arms it would be out of sight, and out of reach until she gets off.
        foreach (var hand in rider.Hands) hand.RemoveItemFromHand();
        rider.SetParent(this);
        child1 = rider;
        rider.ShrinkInto(restPoint, "head", scaleLimit);
        rider.State.SetAnimation("happy_pose");
        rider.ToggleHands(false, false);
        animator.Play("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child1.Value is not { } rider || rider != child) return;
        child1 = null;
        rider.GrowBack(rider.LocalScale);
        rider.State.OnReset();
        rider.ToggleHands(true, true);
        animator.Play("anim0");
    }
}
