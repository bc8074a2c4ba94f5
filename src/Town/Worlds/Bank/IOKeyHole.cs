namespace Wuvi.Worlds.Bank;

/// <summary>A hole that takes any key of the big locker; only the one with its number is right.</summary>
public sealed class IOKeyHole : IOTapTarget
{
    const float SecondsToTurn = 1, SecondsToJam = 0.4f, DegreesAskew = 28;

    /// <summary>The number of its key.</summary>
    public int keyHoleNumber;

    /// <summary>Where a key sits in it.</summary>
    [Place] public Vector2 keyPosition;

    /// <summary>The locker that it is on.</summary>
    [Own] public IOBigLocker locker = null!;

    Link<IOLockerKey> held;

    public IOLockerKey? key => held;

    public bool ISCorrectKey => key?.keyNumber == keyHoleNumber;

    public override void Init() => (id, isStatic) = (ID.KEYHOLE, true);

    public override bool Suits(IObject thing) => thing is IOLockerKey;

    public override bool Accepts(IObject thing) => key == null;

    public override bool SeemsToTake(IObject thing) => Suits(thing);

    protected override void Receive(IObject thing)
    {
        var inserted = (IOLockerKey)thing;
        inserted.SetParent(this);
        inserted.MoveTo(new(keyPosition, -Units.LayerDepth / 2), new(Easing.Linear, 3 * Stage.TickSeconds), isLocal: true);
        inserted.Hold(true);
        held = inserted;
        if (!ISCorrectKey) Jam(inserted);
        locker.LateExec(() => { if (ISCorrectKey) locker.CheckKeyHoles(); }, Wait.Seconds(SecondsToTurn));
    }

    /// <summary>A wrong key sticks in it askew, and shakes as soon as it is in.</summary>
    void Jam(IOLockerKey wrong)
    {
        wrong.Node.LocalTurn = DegreesAskew;
        locker.LateExec(() => { if (key == wrong) wrong.Node.SayNo(); }, Wait.Seconds(SecondsToJam));
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child != key) return;
        key!.Node.LocalTurn = 0;
        key.Hold(false);
        held = null;
    }
}
