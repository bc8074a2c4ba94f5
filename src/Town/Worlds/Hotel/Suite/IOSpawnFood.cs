using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel.Suite;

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

    /// <summary>The drone that may bring the box.</summary>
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
