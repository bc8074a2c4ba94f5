namespace Wuvi.Kit.Shopping;

/// <summary>Several full shelves, of which one stands in the shop. Two buttons fetch the next and the one before.</summary>
public sealed class ShelfChangeController : IOTapTarget
{
    const int SparksAtOnce = 18;

    /// <summary>The shelves, each drawn at the place where it waits; the first stands in the shop.</summary>
    [Own] public List<Node> ShelfList = [];

    /// <summary>The sparks of a change.</summary>
    [Own] public Particles? animationObject;

    /// <summary>Heard at a change.</summary>
    [SoundKey] public string? changeSound;

    Vector3 ShelfPosition;

    public int CurrentShelfIndex { get; private set; }

    public override void Init()
    {
        base.Init();
        if (ShelfList.Count == 0) Complain("it has no shelves", nameof(ShelfList));
        else ShelfPosition = ShelfList[0].LocalPosition;
    }

    /// <summary>What belongs on the others has to find its place before they shut.</summary>
    public override void OnRoomReady() => HideTheOthers();

    /// <summary>The shelf that comes and the one that goes change places.</summary>
    public void UpdateShelf(bool left)
    {
        if (ShelfList.Count < 2) return;
        animationObject?.Burst(SparksAtOnce);
        iSystem.Audio.PlayOneShot(changeSound);
        Show((CurrentShelfIndex + (left ? ShelfList.Count - 1 : 1)) % ShelfList.Count);
        HideTheOthers();
        Squash(-2);
    }

    [Saved("shelf")]
    int Shown
    {
        get => CurrentShelfIndex;
        set
        {
            if (value > 0 && value < ShelfList.Count) Show(value);
        }
    }

    void Show(int next)
    {
        var (coming, going) = (ShelfList[next], ShelfList[CurrentShelfIndex]);
        if (coming == going) return;
        (going.LocalPosition, coming.LocalPosition) = (coming.LocalPosition, ShelfPosition);
        CurrentShelfIndex = next;
    }

    void HideTheOthers()
    {
        foreach (var (index, shelf) in ShelfList.Index()) shelf.GetOrAddComponent<WaitingShelf>().Wait(index != CurrentShelfIndex);
    }

    /// <summary>Beside each shelf: while it waits it is not seen, and no finger and no drop finds what is on it.</summary>
    sealed class WaitingShelf : Component, IShuts
    {
        public bool IsShut { get; private set; }

        public void Wait(bool waits)
        {
            (IsShut, Node.Visible) = (waits, !waits);
            var compartment = Node.GetOrAddComponent<Compartment>();
            compartment.Door = this;
            compartment.SetOpen(!waits);
            foreach (var board in Node.GetAllBelow<IEGroundSurface>())
                if (board.Node.GetAbove<IObject>() is ShelfChangeController) board.IsResting = waits;
        }
    }
}
