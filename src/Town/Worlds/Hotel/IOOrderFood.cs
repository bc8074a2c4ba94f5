using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel;

/// <summary>A telephone that rings when the room opens. A tap brings the menu, and the next one hangs up.</summary>
public sealed class IOOrderFood : IOSimpleTap
{
    /// <summary>The menu, with an <see cref="IOSpawnFood"/> on it.</summary>
    public Link<GamePanel> selectionScreen;

    /// <summary>Heard when it is hung up, and when it is lifted.</summary>
    [SoundKey] public string? ringingSound, phonePickSound;

    /// <summary>The ringing, as long as nobody lifts the receiver.</summary>
    public AudioObject phoneSound = new();

    /// <summary>"anim0" is the lifted receiver, and "anim1" the other one.</summary>
    public bool isAnimReverse;

    [Own] AudioSource audioSingle = null!;

    public bool isScreenVisible => selectionScreen.Value is { IsOpen: true };

    IOSpawnFood? Menu => selectionScreen.Value?.Content.GetBelow<IOSpawnFood>(includeInactive: true);

    public override void Init()
    {
        base.Init();
        id = ID.TELEPHONE;
        audioSingle = Node.Add<AudioSource>();
    }

    /// <summary>It rings as soon as there is somebody to hear it.</summary>
    public override void OnRoomReady() => Run(Ring());

    public override bool OnTap(Vector2 point, int pointerId)
    {
        audioSingle.Stop();
        if (selectionScreen.Value is not { } screen) return true;
        // The line is busy until the drone is back.
        if (Menu is { isDroneInTransit: true }) ShowRefusal();
        else if (isScreenVisible) screen.Close();
        else PickUp(screen);
        return true;
    }

    void PickUp(GamePanel screen)
    {
        if (!screen.stillTouchable.Contains(Node)) screen.stillTouchable.Add(Node);
        screen.growsFrom = Node;
        screen.Closing -= HangUp;
        screen.Closing += HangUp;
        screen.Open();
        Menu?.ChooseFirst();
        iSystem.Audio.StopInLoopSound();
        iSystem.Audio.PlayOneShot(phonePickSound);
        animator?.Play(isAnimReverse ? "anim0" : "anim1");
    }

    void HangUp()
    {
        animator?.Play(isAnimReverse ? "anim1" : "anim0");
        iSystem.Audio.PlayOneShot(ringingSound);
    }

    Steps Ring()
    {
        yield return Wait.Seconds(SoundManager.SilentStart + 0.5f);
        if (isScreenVisible) yield break;
        phoneSound.PlayOn(audioSingle, iSystem.Audio);
        animator?.PlayIfItHas("ringing");
    }
}

/// <summary>A dish on the menu.</summary>
public sealed class IOSelectedFood : IOSimpleTap, IStartsAnew
{
    /// <summary>The order that it is chosen for.</summary>
    [Own] public IOSpawnFood? spawnFood;

    /// <summary>What is brought.</summary>
    public Template? dish;

    /// <summary>Its number on the menu, from 0.</summary>
    public int tileNo;

    /// <summary>Its look while it is chosen, and while it is not.</summary>
    [Own] public Node selected = null!, unSelected = null!;

    public override void Init()
    {
        base.Init();
        id = ID.FOOD;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (spawnFood == null || dish == null) return false;
        spawnFood.dish = dish;
        spawnFood.ActivateSelectedTile(tileNo);
        Squash(-2);
        return true;
    }

    public void SetSelectedStatus(bool isSelected)
    {
        selected.Show(isSelected);
        unSelected.Show(!isSelected);
    }
}

/// <summary>The menu's order button. The dish comes in a box, which a drone brings, or which simply falls.</summary>
public sealed class IOSpawnFood : IOSimpleTap, IStartsAnew
{
    const float FlyingSpeed = 1.05f;

    /// <summary>What is brought next.</summary>
    public Template? dish;

    /// <summary>
    /// Where boxes appear and the view goes; where the drone is parked, and where it lets the box fall, which is further to the right.
    /// </summary>
    public Link<Node> SpawnPoint, starts, ends;

    /// <summary>Brings the box.</summary>
    public Link<DeliveryDrone> drone;

    /// <summary>Whether a drone brings the box; otherwise it falls.</summary>
    public bool isDroneDelivery;

    /// <summary>The wrapping: a <see cref="NewGift"/>.</summary>
    public List<Template> giftbox = [];

    /// <summary>Heard when the box falls, when a dish is chosen, and while the drone flies.</summary>
    [SoundKey] public string? deliverySound, selectionSound, droneSound;

    TimedTask? flight;

    public bool isDroneInTransit => flight is { IsRunning: true };

    GamePanel? Screen => Node.GetAbove<GamePanel>();

    List<IOSelectedFood> Tiles => (Screen?.Content ?? Node.Parent!).GetAllBelow<IOSelectedFood>(includeInactive: true);

    public override void Init()
    {
        base.Init();
        id = ID.FOOD_PANEL;
        if (drone.Value is { } carrier && starts.Value is { } place) carrier.Position = place.Position;
    }

    /// <summary>The order is given, and the menu makes way for what comes.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (dish == null || SpawnPoint.Value is not { } place) return false;
        Squash(-2.5f);
        if (!isDroneDelivery) DropBox(place);
        else if (!isDroneInTransit && drone.Value is { } carrier && MakeBox(place) is { } box)
        {
            carrier.Take(box);
            // On the drone's node, for all that is on the menu rests as soon as that is away.
            flight = carrier.Run(MakeDroneDelivery(box));
        }
        Screen?.Close();
        place.Run(ScrollTo(place.Position.X));
        return false;
    }

    public void ActivateSelectedTile(int tileNumber)
    {
        iSystem.Audio.PlayOneShot(selectionSound);
        foreach (var tile in Tiles) tile.SetSelectedStatus(tile.tileNo == tileNumber);
    }

    /// <summary>The menu opens with its first dish, and that is then what is brought.</summary>
    public void ChooseFirst()
    {
        dish = Tiles.Find(tile => tile.tileNo == 0)?.dish ?? dish;
        ActivateSelectedTile(0);
    }

    /// <summary>There with the box, which the child may take out of the air, and back without it.</summary>
    public Steps MakeDroneDelivery(NewGift box)
    {
        if (drone.Value is not { } carrier || starts.Value is not { } home || ends.Value is not { } goal) yield break;
        var cargo = new Link<NewGift>(box);
        // It only knows the way to the right. Parked beyond the place, it lets the box fall at once.
        bool hasWay = home.Position.X < goal.Position.X;
        try
        {
            iSystem.Audio.PlayInLoop(droneSound);
            carrier.Fly(true);
            carrier.Position = home.Position;
            if (hasWay) yield return Wait.For(carrier.Node.Approach(goal.Position.AsVector2(), FlyingSpeed));
            iSystem.Audio.StopInLoopSound();
            if (cargo.Value is { } load && load.Parent == carrier)
            {
                LetGo(load);
                iSystem.Audio.PlayOneShot(deliverySound);
            }
            yield return Wait.Seconds(0.05f);
            iSystem.Audio.PlayInLoop(droneSound);
            if (hasWay) yield return Wait.For(carrier.Node.Approach(home.Position.AsVector2(), FlyingSpeed));
        }
        finally
        {
            carrier.Position = home.Position;
            carrier.Fly(false);
            iSystem.Audio.StopInLoopSound();
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (giftbox.Count == 0 || giftbox.Exists(box => box.Get<NewGift>() == null))
            check.Mistake(nameof(giftbox), "it has to name a NewGift in which the dish comes");
    }

    void DropBox(Node place)
    {
        iSystem.Audio.PlayOneShot(deliverySound);
        if (MakeBox(place) is { } box) LetGo(box);
    }

    /// <summary>It falls onto whatever lies below; on the floor, beside the boxes that are there.</summary>
    static void LetGo(NewGift box)
    {
        box.SetParent(null);
        box.OnReleased();
        if (box is { Parent: null, IsAway: false }) box.LetFallBefore(box);
    }

    /// <summary>The dish is in the box itself, and so is saved with it.</summary>
    NewGift? MakeBox(Node place)
    {
        var box = (NewGift)this.ProduceFresh(giftbox[0], place.Position);
        box.Pack(this.Produce(dish!, place.Position));
        return box;
    }

    /// <summary>Once the menu is away, for as long as it is up the room is held still.</summary>
    Steps ScrollTo(float x)
    {
        var room = iSystem.scrollingListner;
        while (Screen is { IsMoving: true } or { IsOpen: true }) yield return Wait.Frame;
        room.GlideTo(x);
    }
}

/// <summary>Carries one box below it. A box that is on its way when the child leaves has arrived when she comes back.</summary>
public sealed class DeliveryDrone : IOTapTarget
{
    /// <summary>Where the box hangs.</summary>
    [Own] public Node hook = null!;

    /// <summary>Plays "anim0" while it is parked, "anim1" while it flies and "hello" at a tap.</summary>
    [Own] public Animator animator = null!;

    public void Take(IObject box)
    {
        box.SetParent(this, hook);
        box.LocalPosition = new(0, box.Position.Y - box.Top, 0);
    }

    public void Fly(bool isFlying) => animator.Play(isFlying ? "anim1" : "anim0");

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (animator.CurrentClip != "anim1") animator.Restart("hello");
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this, hook);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, box =>
    {
        box.SetParent(null);
        OwnFloor.LetFall(box, OwnFloor.Top);
    });
}
