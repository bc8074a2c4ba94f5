using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// The serving belt. A ticket that is let go over it is taken in by the clip "Ticket", and a second later the dish that it names rides out
/// on a plate. Each dish rides as far as there is room, so that a dinner for four stands in a row; the next four hop onto the shelf above.
/// </summary>
public sealed class IEFoodCreator : IEntity
{
    const float CookingSeconds = 1, SecondsToLook = 0.5f, DropHeight = 0.5f, Gap = 0.06f, HopSeconds = 0.5f, HopHeight = 0.3f;

    /// <summary>Where plates appear, and under which they ride.</summary>
    [Own] public Node conveyorBeltTransform = null!;

    /// <summary>Plays "Ticket", which ends with "DestroyTicket".</summary>
    [Own] public Animator ticketAnimator = null!;

    /// <summary>Holds the ticket that is being taken in.</summary>
    [Own] public Node ticketParent = null!;

    /// <summary>Steam, when a dish comes.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>The plate on which each dish is served.</summary>
    public Template plate = null!;

    /// <summary>The dishes, in the order of the menu.</summary>
    public List<Template> foodItems = [];

    /// <summary>The top of the belt, on which dishes wait until they are taken.</summary>
    [Own] public IEGroundSurface belt = null!;

    /// <summary>The warm shelf above it, for when the belt is full.</summary>
    [Own] public IEGroundSurface shelf = null!;

    /// <summary>Plays "no" when it wants no ticket.</summary>
    [Own] public Animator pout = null!;

    /// <summary>Heard when it takes a ticket; left out, a scanner.</summary>
    [SoundKey] public string? tokenSound = "barcode scanner";

    /// <summary>Heard while the belt runs; left out, a belt.</summary>
    [SoundKey] public string? conveyorSound = "airportscene_converyor belt";

    [Own] Animator _rollerAnimator = null!;
    Link<IOFoodTicket> ticket;
    Link<IOPlateSimple> _plate;
    TimedTask? serving;

    public override Aim Aim => Aim.At;

    /// <summary>Also while a dish hops onto the shelf, for until it is there nobody knows whether there is room for another one.</summary>
    bool IsBusy => serving is { IsRunning: true } || _rollerAnimator is { CurrentClip: "roller", HasEnded: false }
        || _plate.Value is { IsMoving: true, Parent: null };

    public override void Init()
    {
        id = ID.FOOD_CREATOR;
        onReleaseFilter.AddInteractors(ID.FOOD_TICKET);
        _rollerAnimator = Get<Animator>()!;
    }

    public override void OnRoomReady() => this.InvokeContinuous(TakeFromBelt, SecondsToLook, -1);

    public override bool Suits(IObject thing) => thing is IOFoodTicket;

    /// <summary>One ticket at a time, only for what is on the menu, and none while there is no room for another dish.</summary>
    public override bool Accepts(IObject thing) =>
        !IsBusy && thing is IOFoodTicket { index: >= 0 and var dish } && dish < foodItems.Count && HasRoomForMore();

    protected override void Receive(IObject thing)
    {
        var paper = (IOFoodTicket)thing;
        FetchEmptyPlates();
        ticket = paper;
        paper.SetParent(this, ticketParent);
        (paper.LocalScale, paper.LocalRotation, paper.LocalPosition) = (Vector2.One, 0, Vector3.Zero);
        paper.ToggleAllColliders(false);
        ticketAnimator.Restart("Ticket");
        serving = Run(MoveConveyor());
        PlayTokenSound();
    }

    /// <summary>With its mouth shut.</summary>
    public override void ShowRefusal()
    {
        base.ShowRefusal();
        pout.Restart("no");
    }

    public Steps MoveConveyor()
    {
        int dish = ticket.Value!.index;
        yield return Wait.Seconds(CookingSeconds);
        poofEffect?.Burst(6);
        PlayConveyorSound();
        var served = InstantiateObject<IOPlateSimple>(plate, conveyorBeltTransform.Position, 0, conveyorBeltTransform);
        _plate = served;
        var food = InstantiateObject<IOEatableItem>(foodItems[dish], served.Position + DropHeight * Vector3.UnitY, 0,
            conveyorBeltTransform);
        served.OnHandleInteractee(food);
        _rollerAnimator.Restart("roller");
        var ride = LerpFunction.GetLerpFunction(Easing.EaseInOutQuad, Stage.TickSeconds / _rollerAnimator.Length);
        served.MoveTo(served.Position.SetX(EndOfRide(served)), ride);
    }

    /// <summary>A copy that belongs to the belt.</summary>
    public T InstantiateObject<T>(Template template, Vector3 position, float rotation, Node parent) where T : IObject
    {
        var copy = (T)this.Produce(template, position);
        copy.LocalRotation = rotation;
        copy.SetParent(this, parent);
        return copy;
    }

    /// <summary>For the end of the clip "roller". A plate that somebody has taken on its way has left already.</summary>
    public void OnAnimEnd()
    {
        if (_plate.Value is { } served && served.Parent == this)
        {
            served.SetParent(null);
            if (HasRoomFor(served)) served.OnReleased();
            else if (PlaceOnShelf(served.Width, shelf.Node.HeldObjects()) is { } x) HopOntoShelf(served, x);
            else this.LetFallBefore(served);
        }
        iSystem.Audio.Stop();
    }

    /// <summary>For the clip "Ticket".</summary>
    public void DestroyTicket() => ticket.Value?.DestroySceneObject();

    public void PlayTokenSound() => iSystem.Audio.PlayOneShot(tokenSound);

    public void PlayConveyorSound() => iSystem.Audio.PlayOneShot(conveyorSound);

    protected override void Check(SettingsCheck check)
    {
        if (plate.Get<IOPlateSimple>() == null) check.Mistake(nameof(plate), "it has to be an IOPlateSimple");
        if (foodItems.Exists(dish => dish.Get<IOEatableItem>() == null))
            check.Mistake(nameof(foodItems), "every dish has to be an IOEatableItem");
        check.NeedsClip(nameof(ticketAnimator), ticketAnimator, "Ticket");
        check.NeedsClip(nameof(pout), pout, "no");
        if (Get<Animator>() is { } player) check.NeedsClip(nameof(belt), player, "roller");
        else check.Mistake(nameof(belt), "it needs \"clips\" with a \"roller\"");
    }

    /// <summary>Small fingers take the food and leave its plate, and those would fill the belt. They hop back into the oven.</summary>
    void FetchEmptyPlates()
    {
        foreach (var left in belt.Node.HeldObjects().Concat(shelf.Node.HeldObjects()).Where(IsEmptyPlate).Cast<IOPlateSimple>())
        {
            left.DumpGoal = conveyorBeltTransform.Position.AsVector2();
            iSystem.Trash.Dump(left);
        }
    }

    static bool IsEmptyPlate(IObject thing) => thing is IOPlateSimple { isSpawned: true, IsSelected: false, Child.Count: 0 };

    /// <summary>A child may as well lay the ticket onto the belt. There it waits for its turn, and for room.</summary>
    void TakeFromBelt()
    {
        foreach (var order in belt.Node.All<IOFoodTicket>())
            if (order.Parent == belt && !order.IsMoving) OnHandleInteractee(order);
    }

    /// <summary>Up to the dish before it, or else to the end of the belt.</summary>
    float EndOfRide(IObject served) =>
        Math.Max(served.Position.X, Waiting(served).Select(other => other.Left).Prepend(belt.Right).Min() - served.Width / 2 - Gap);

    /// <summary>Once the orders and the empty plates are gone.</summary>
    bool HasRoomForMore()
    {
        float width = plate.Get<IOPlateSimple>()!.MainCollider.shape.Bounds.Size.X;
        var (onBelt, onShelf) = (belt.Node.HeldObjects(), shelf.Node.HeldObjects());
        onBelt.RemoveAll(thing => thing is IOFoodTicket || IsEmptyPlate(thing));
        onShelf.RemoveAll(IsEmptyPlate);
        return onBelt.TrueForAll(other => other.Left - width / 2 - Gap > belt.Left) || PlaceOnShelf(width, onShelf) != null;
    }

    /// <summary>The free place among the others that is farthest along, if there is one.</summary>
    float? PlaceOnShelf(float width, List<IObject> others)
    {
        var rightEnds = others.Select(other => other.Left - Gap).Prepend(shelf.Right);
        return rightEnds.Select(right => right - width / 2).Where(IsFree).Max(x => (float?)x);

        bool IsFree(float x) => x - width / 2 > shelf.Left - Gap
            && !others.Exists(other => other.Left < x + width / 2 && other.Right > x - width / 2);
    }

    void HopOntoShelf(IObject served, float x)
    {
        var hop = LerpFunction.GetLerpFunction(Easing.EaseInOutQuad, Stage.TickSeconds / HopSeconds);
        hop.OnFinish += arrived => shelf.OnHandleInteractee(arrived);
        served.MoveTo(served.PositionAfterSettingBottom(shelf.Top + HopHeight).SetX(x), hop);
    }

    bool HasRoomFor(IObject served) =>
        served.Position.X > belt.Left && !Waiting(served).Any(other => other.Left < served.Right && other.Right > served.Left);

    /// <summary>For an order on the belt there is no need to stop: it will be gone.</summary>
    IEnumerable<IObject> Waiting(IObject served) => belt.Node.HeldObjects().Where(other => other != served && other is not IOFoodTicket);
}
