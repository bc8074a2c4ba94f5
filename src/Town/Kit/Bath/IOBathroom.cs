using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Bath;

/// <summary>A cabin for one person, in which the water runs by itself.</summary>
public sealed class IOBathroom : IOTapTarget
{
    /// <summary>Where the feet go; a third number is the depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>The water that runs while somebody is in the cabin.</summary>
    [Own] public Particles? shower;

    /// <summary>Heard while the water runs.</summary>
    [Own] public AudioSource? audioSource;

    Link<IObject> child;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.BATHROOM;
        shower?.playing = false;
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => child.Value == null;

    /// <summary>It says no to babies and animals too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter || thing.WantsToJoinIn(this);

    protected override void Receive(IObject interactee)
    {
        interactee.SetParent(this);
        child = interactee;
        var standing = Node.ToLocal(interactee.PositionAfterSettingBottom(Node.ToWorld(restPoint).Y));
        interactee.MoveTo(restPoint with { Y = standing.Y }, isLocal: true);
    }

    public override void OnChildAttached(IEntity child)
    {
        shower?.playing = true;
        audioSource?.Play();
        base.OnChildAttached(child);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (child.Value == leaver) child = null;
        shower?.playing = false;
        audioSource?.Stop();
        base.OnChildRemoved(leaver);
    }
}
