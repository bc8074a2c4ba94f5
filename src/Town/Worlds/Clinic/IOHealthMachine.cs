namespace Wuvi.Worlds.Clinic;

/// <summary>
/// A machine that weighs and measures whoever stands on it. Then a little door flies open, behind which the needles swing.
/// </summary>
public sealed class IOHealthMachine : IOTapTarget, IStartsAnew
{
    /// <summary>Where the feet are; a third number is the depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>The door in front of the needles.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>The needles. They point upwards while nobody is there.</summary>
    [Own] public List<Node> scalePointer = [];

    /// <summary>Heard as the door opens, and as it shuts.</summary>
    [SoundKey] public string? doorOpenSound, doorCloseSound;

    Link<IObject> child;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.HEALTHMACHINE, true);

    /// <summary>Babies have scales of their own.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter;

    public override bool Accepts(IObject thing) => child.Value == null;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        iSystem.Audio.PlayOneShot(doorOpenSound);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        child = thing;
        thing.MoveTo(restPoint - thing.FinalBox.Bottom * Vector3.UnitY, isLocal: true);
        foreach (var pointer in scalePointer) pointer.LocalTurn = Stage.Random.Next(-90, 90);
        MoveDoor(1);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != this.child.Value) return;
        this.child = null;
        foreach (var pointer in scalePointer) pointer.LocalTurn = 0;
        MoveDoor(0);
        iSystem.Audio.PlayOneShot(doorCloseSound);
    }

    /// <summary>The child may have moved the blind already.</summary>
    void MoveDoor(int state)
    {
        if (door.currentState != state) door.ChangeTo(state);
    }
}
