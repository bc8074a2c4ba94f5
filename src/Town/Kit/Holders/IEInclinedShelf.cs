namespace Wuvi.Kit.Holders;

/// <summary>A ramp: flat on its left, sloping down to its right. What is let go beyond its left end falls off.</summary>
public class IEInclinedShelf : IEGround
{
    /// <summary>The upper and the lower end of the slope.</summary>
    [Own] public Node p1 = null!, p2 = null!;

    /// <summary>Things to the left of this node fall.</summary>
    [Own] public Node limit = null!;

    /// <summary>They fall to this node's height.</summary>
    [Own] public Node dropPosition = null!;

    /// <summary>How far below the slope's line things rest.</summary>
    [Span] public float yDown;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.IsCharacter || interactee.ReachesBelow(Bottom)) return false;
        float x = interactee.Position.X;
        if (x < limit.Position.X)
        {
            interactee.DropTo(dropPosition.Position.Y, GetZOrder(dropPosition.Position.Y));
            return true;
        }
        interactee.SetParent(this);
        Vector3 top = p1.Position, foot = p2.Position;
        float bottom = RemapValueClamped(top.X, foot.X, top.Y, foot.Y, x) - yDown;
        if (interactee.Right <= top.X) bottom = top.Y;
        interactee.DropTo(bottom, GetZOrder(bottom));
        return true;
    }
}
