namespace Wuvi.Worlds.Farm.Yard;

/// <summary>Beside each board: sends it round. While nothing on it can be seen, no finger and no drop finds it.</summary>
public sealed class VerticalScrollCheck : Component, IUpdates, IShuts
{
    const float TallestThing = 1.1f;

    /// <summary>The heights above the shelf's foot between which the board is.</summary>
    [Span] public float min, max;

    /// <summary>How far it is from one board to the next.</summary>
    [Span] public float dist;

    /// <summary>How many boards there are.</summary>
    public int count;

    [Own] IOScrollingShelf? shelf;

    public bool IsShut { get; private set; }

    public void Update()
    {
        if (shelf == null)
        {
            shelf = Node.GetAbove<IOScrollingShelf>()!;
            Shut(false);
        }
        float height = Node.Position.Y - shelf.Position.Y;
        if (height > max) Move(-dist * count);
        else if (height < min) Move(dist * count);
        var opening = shelf.Opening;
        bool isHidden = Node.Position.Y > opening.Top || Node.Position.Y < opening.Bottom - TallestThing;
        if (isHidden != IsShut) Shut(isHidden);
    }

    void Move(float up) => Node.LocalPosition += new Vector3(0, up, 0);

    void Shut(bool shut)
    {
        (IsShut, Node.Visible) = (shut, !shut);
        var compartment = Node.GetOrAddComponent<Compartment>();
        compartment.Door = this;
        compartment.SetOpen(!shut);
    }
}
