using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>What a target of the cannon does when it is hit.</summary>
public enum TargetType
{
    /// <summary>Fruit: plays "anim1".</summary>
    FRUITES = 0,

    /// <summary>A sword: falls down, and can be taken.</summary>
    SWARD = 1,

    /// <summary>A rat: minds nothing, and plays "anim1".</summary>
    RAT = 2,

    /// <summary>A little door: is gone, and shows what was behind it.</summary>
    DOOR = 3,
}

/// <summary>A target of the cannon. A tap chooses it, and all shots go there until the child chooses another.</summary>
public sealed class IOCanonBallTarget : IObject, IStartsAnew
{
    /// <summary>What it does when it is hit.</summary>
    public TargetType targetType;

    /// <summary>The cannon that shoots at it, which says so itself.</summary>
    [SetByCode] public Link<IOCanon> canon;

    /// <summary>The child has chosen it.</summary>
    public bool istargetselected { get; set; }

    /// <summary>A sword that has fallen down is a toy.</summary>
    bool hasFallen;

    public bool GetTargetSelected() => istargetselected;

    public override void Init()
    {
        (id, isStatic) = (ID.TARGET_ELEMENT, true);
        onReleaseFilter.AddInteractors(ID.CANON_BALL);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => hasFallen ? base.OnPointerDown(point, pointerId) : null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (hasFallen) return false;
        if (canon.Value is { } cannon)
        {
            foreach (var other in cannon.targetposition) other.istargetselected = false;
            istargetselected = true;
            if (cannon.iscarryball) cannon.CreatePath(Math.Max(cannon.targetposition.ToList().IndexOf(this), 0));
        }
        Squash();
        PlaySound("tap");
        return true;
    }

    /// <summary>The ball has landed on it.</summary>
    public void AfterShoot()
    {
        if (canon.Value is not { } cannon) return;
        switch (targetType)
        {
            case TargetType.FRUITES:
                Get<Animator>()?.Restart("anim1");
                iSystem.Audio.PlayOneShot(cannon.hitfruitsound);
                break;
            case TargetType.SWARD:
                FallDown();
                Leave(cannon);
                iSystem.Audio.PlayOneShot(cannon.hitswardsound);
                break;
            case TargetType.DOOR:
                Leave(cannon);
                iSystem.Audio.PlayOneShot(cannon.hitpaintingsound);
                break;
            default:
                Get<Animator>()?.Restart("anim1");
                PlaySound("mouse-squeak");
                break;
        }
    }

    /// <summary>
    /// To the ground, past its ledge. What falls is a copy, which belongs to this room: at the next visit the sword is on the wall again.
    /// </summary>
    void FallDown()
    {
        var sword = iSystem.Spawn(this, Position);
        sword.Node.Add<StrayPart>();
        (sword.hasFallen, sword.isStatic) = (true, false);
        sword.onReleaseFilter.AddInteractors(ID.WALL);
        sword.GetISystem()!.UnRegisterIEntity(sword);
        sword.GetISystem()!.RegisterIEntity(sword);
        OwnFloor.LetFall(sword, OwnFloor.Top);
    }

    void Leave(IOCanon cannon)
    {
        istargetselected = false;
        Node.Visible = TouchCollider.Enabled = false;
        cannon.Forget(this);
    }
}
