namespace Wuvi.Kit.Machines;

/// <summary>Gives eleven things, and is full again at the next visit.</summary>
public class IOFoodBasket : IOInstantiate
{
    const int Portions = 11;

    /// <summary>The picture of its food, which sinks as it is given out.</summary>
    [Own] public Node? heap;

    /// <summary>How far that has sunk when the basket is empty.</summary>
    [Span] public float heapHeight;

    /// <summary>How many portions it has given out during this visit.</summary>
    public int count { get; private set; }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (count >= Portions)
        {
            ShowRefusal();
            return null;
        }
        count++;
        // Something stays in sight for as long as there is something to take.
        heap?.Flourish.Move.Y = -heapHeight * (count == Portions ? 1 : 0.6f * count / Portions);
        return base.OnPointerDown(point, pointerId);
    }
}
