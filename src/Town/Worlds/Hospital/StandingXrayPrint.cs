using Wuvi.Characters;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// Whoever is put before it is looked at from head to foot, and then a print comes out. Taken away earlier, there is none.
/// </summary>
public sealed class StandingXrayPrint : IOTapTarget
{
    static readonly float[] Beside = [-1.9f, 1.9f];

    /// <summary>How far its head travels.</summary>
    [Own] public Collider area = null!;

    /// <summary>Where the feet are; a third number is the depth.</summary>
    [Place] public Vector3 standingpos;

    /// <summary>Where the prints come out.</summary>
    [Own] public Node printRefPoint = null!;

    /// <summary>The prints, one of which is chosen.</summary>
    public List<Template> paper = [];

    /// <summary>Its head, which goes down and up.</summary>
    [Own] public Node scannerMachine = null!;

    /// <summary>Seen through the window in its head while somebody stands there; drawn for a full-grown person.</summary>
    [Own] public Node bones = null!;

    /// <summary>Those of the legs, and what merfolk have there.</summary>
    [Own] public Node legs = null!, tail = null!;

    /// <summary>Heard while it looks, and when a print comes.</summary>
    public AudioObject scanSound = new();

    [Own] AudioSource audioS = null!;
    Link<IObject> child;
    Vector3 initPos;
    TimedTask? scan;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        (id, isStatic, initPos) = (ID.XRAY, true, scannerMachine.LocalPosition);
        audioS = Node.Add<AudioSource>();
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => child.Value == null;

    /// <summary>It says no to a baby too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        scan = Run(ComeDown());
        PlayStartSound();
    }

    /// <summary>Whoever is found here at the beginning of a visit has been looked at.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        child = thing;
        float feet = thing.Position.Y - thing.Bottom;
        thing.MoveTo(standingpos + feet * Vector3.UnitY, isLocal: true);
        bones.Show(true);
        if (thing is not CharacterBehaviour person) return;
        bones.LocalScale = Vector2.Abs(person.LocalScale) * person.Rig.Height;
        legs.Show(!person.Rig.HasTail);
        tail.Show(person.Rig.HasTail);
    }

    public override bool Obstructs(IObject thing) => child.Value != null && thing.IsCharacter;

    /// <summary>Whoever comes while it is taken stands beside it, and hides nobody.</summary>
    protected override void SendAway(IObject thing)
    {
        float x = child.Value!.Position.X;
        OwnFloor.LetFall(thing, Beside.Select(way => new Vector2(x + way, Bottom)));
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child != this.child.Value) return;
        this.child = null;
        PlayStopSound();
        scan?.Stop();
        scannerMachine.LocalPosition = initPos;
        bones.Show(false);
    }

    public void PlayStartSound() => scanSound.PlayOn(audioS, iSystem.Audio);

    public void PlayStopSound() => audioS.Stop();

    public void PrintOut()
    {
        PlaySound("printer machine");
        this.Produce(paper.GetRandomElement(), printRefPoint.Position).OnReleased();
    }

    Steps ComeDown()
    {
        float start = scannerMachine.Position.Y;
        yield return Wait.For(MoveHead(area.Bounds.Bottom, seconds: 2));
        yield return Wait.Seconds(0.5f);
        yield return Wait.For(MoveHead(area.Bounds.Top, seconds: 1.3f));
        yield return Wait.Seconds(1);
        yield return Wait.For(MoveHead(start, seconds: 1));
        PlayStopSound();
        PrintOut();
    }

    Steps MoveHead(float height, float seconds)
    {
        float from = scannerMachine.Position.Y;
        return Tween(Stage.TickSeconds / seconds, progress =>
            scannerMachine.Position = scannerMachine.Position.SetY(float.Lerp(from, height, Easing.EaseInOutQuad(0, 1, progress))));
    }
}
