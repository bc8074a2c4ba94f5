using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Bank;

/// <summary>A big locker that opens when every hole on it holds the right key. A tap shuts it.</summary>
public sealed class IOBigLocker : IVault
{
    const float SecondsToShut = 1;

    /// <summary>The holes.</summary>
    [Own] public List<IOKeyHole> keyHoles = [];

    /// <summary>Heard as the door moves.</summary>
    [SoundKey] public string? openSound, closeSound;

    /// <summary>1 while it is open.</summary>
    public int states { get; private set; }

    protected override bool StandsOpen => states == 1;

    /// <summary>Shut, it tries its keys, and shows which are missing or wrong. Its wheel is stuck as long as there are any.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (states == 0)
        {
            CheckKeyHoles();
            if (states == 0) animator?.RestartIfItHas("stuck");
            foreach (var hole in keyHoles.Where(hole => !hole.ISCorrectKey)) hole.Node.SayNo();
            return true;
        }
        states = 0;
        animator?.Play("anim0");
        iSystem.Audio.PlayOneShot(closeSound);
        LateExec(() => ShowKeyHoles(states == 0), Wait.Seconds(SecondsToShut));
        return true;
    }

    /// <summary>Opens, if every key is right.</summary>
    public void CheckKeyHoles()
    {
        if (!keyHoles.Exists(hole => !hole.ISCorrectKey)) GameWin();
    }

    public override void GameWin()
    {
        if (states == 1) return;
        states = 1;
        animator?.Play("anim1");
        iSystem.Audio.PlayOneShot(openSound);
        ShowKeyHoles(false);
    }

    void ShowKeyHoles(bool isShown) => keyHoles.ForEach(hole => hole.Node.Show(isShown));
}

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

/// <summary>A key for the big locker.</summary>
public sealed class IOLockerKey : IOSimple
{
    /// <summary>Its picture in a hole; left out, the usual one.</summary>
    public Sprite? holdSprite;

    /// <summary>Where it can be touched while it is in a hole; left out, as everywhere.</summary>
    public Shape? holdCollider;

    /// <summary>The number of its hole.</summary>
    public int keyNumber;

    Sprite? normalSprite;

    public override void Init()
    {
        base.Init();
        id = ID.LOCKERKEY;
        onReleaseFilter.AddInteractors(ID.KEYHOLE);
        normalSprite = GetSprite();
    }

    internal void Hold(bool isHolded)
    {
        _renderer?.sprite = (isHolded ? holdSprite : null) ?? normalSprite;
        MoveTouchArea(isHolded ? holdCollider : null);
    }
}
