namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>
/// The lock of a door. Until its key comes the door cannot be touched, and whoever is behind it knocks back. Once unlocked it stays so.
/// </summary>
public sealed class HiddenDoor_MGF : IOTapTarget, IPuzzleLock
{
    const float SlidingSeconds = 3, SlidingSpeed = 5;

    /// <summary>The door that is locked until the key comes.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>Plays "anim1" as it is unlocked. Left out, the one on its own node.</summary>
    [Own] public Animator? anim;

    /// <summary>A picture of what is wanted here, seen from the moment in which the key is found.</summary>
    [Own] public Node ThoughtBubble = null!;

    /// <summary>The sign that slides out when the door is unlocked.</summary>
    [Own] public Node WuviSign = null!;

    /// <summary>Where the sign slides from, and where to.</summary>
    [Place] public Vector3 initPos, tarPos;

    /// <summary>Heard as it is unlocked, and when somebody knocks at the locked door.</summary>
    [SoundKey] public string? openDoorSound, knockSound;

    public bool IsUnlocked { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.HIDDEN_SHELF;
        anim ??= Get<Animator>();
        door.CurrentState = 0;
        WuviSign.Show(false);
        ThoughtBubble.Show(false);
    }

    /// <summary>The door's own parts come to the scene after this.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (door.TouchCollider.Enabled != IsUnlocked) door.ToggleAllColliders(IsUnlocked);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(knockSound);
        anim?.RestartIfItHas("knock");
        return true;
    }

    public override bool Suits(IObject thing) => thing.id == ID.MYSTERY_KEY || thing.Node.GetBelow<HiddenKey_MGF>() != null;

    public override bool Accepts(IObject thing) => true;

    /// <summary>It says no to whatever else is held against the door.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsHeldAgainst(this);

    protected override void Receive(IObject thing)
    {
        thing.SetParent(null);
        thing.DestroySceneObject();
        Unlock();
        door.ChangeTo(1);
        iSystem.Audio.PlayOneShot(openDoorSound);
        anim?.Play("anim1");
    }

    void IPuzzleLock.Solve()
    {
        Unlock();
        door.ChangeTo(1);
    }

    /// <summary>The sign comes out and shows what belongs here.</summary>
    public Steps SlideDoor()
    {
        var (start, end) = (OfSign(initPos), OfSign(tarPos));
        WuviSign.LocalPosition = start;
        WuviSign.Show(true);
        ThoughtBubble.Show(true);
        for (float left = SlidingSeconds; left > 0; left -= Stage.TickSeconds)
        {
            WuviSign.LocalPosition = Vector3.Lerp(WuviSign.LocalPosition, end, Stage.TickSeconds * SlidingSpeed);
            yield return Wait.Frame;
        }
        WuviSign.LocalPosition = end;

        Vector3 OfSign(Vector3 place) => WuviSign.Parent!.ToLocal(Node.ToWorld(place)).SetZ(place.Z);
    }

    /// <summary>It needs no place: it is always where the scene has it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithName(this).WithSavedMembers(this);

    [Saved("unlocked", OnlyIfSet = true)]
    bool Unlocked
    {
        get => IsUnlocked;
        set
        {
            if (!value) return;
            Unlock();
            anim?.PlayToEnd("anim1");
        }
    }

    void Unlock()
    {
        IsUnlocked = true;
        ThoughtBubble.Show(false);
        // From now on fingers and drops mean the door.
        ToggleAllColliders(false);
        door.ToggleAllColliders(true);
    }
}
