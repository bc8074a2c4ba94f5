namespace Wuvi.Worlds.Playground;

/// <summary>A poster: rolled up wherever it is carried and lies, and open on a board.</summary>
public sealed class Poster : IOSimple
{
    /// <summary>What is seen of it while it is rolled up.</summary>
    [Own] public Node rolledState = null!;

    /// <summary>The poster as it looks when it is open.</summary>
    [Own] public Node openState = null!;

    /// <summary>Where the open poster can be touched. The rolled one can be touched in its box.</summary>
    public Shape openCollider = null!;

    [Own] Collider rolledCollider = null!;

    public override void Init()
    {
        base.Init();
        id = ID.POSTER;
        onReleaseFilter.AddInteractors(ID.POSTERBOARD);
        Node.FetchComponentInChild("Rolled Touch Collider", out rolledCollider);
        rolledCollider.CopyFrom(TouchCollider);
        rolledCollider.Node.SetActive(false);
        Unroll(false);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (IsSelected || IsAway) return null;
        Unroll(false);
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>The open one may have been taken by a corner. What is carried off is the roll, and that comes to the finger.</summary>
    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        var taker = base.OnPointerDrag(point, pointerId);
        var roll = TouchCollider.shape.Bounds;
        // It may also have risen above the finger by now.
        if (taker != null) offset = new(Math.Clamp(offset.X, -roll.Right / 2, -roll.Left / 2), Math.Max(offset.Y, -roll.Top));
        return taker;
    }

    public void Unroll(bool open)
    {
        rolledState.Show(!open);
        openState.Show(open);
        if (open) TouchCollider.shape = InteracteeCollider.shape = openCollider;
        else
        {
            TouchCollider.CopyFrom(rolledCollider);
            InteracteeCollider.CopyFrom(rolledCollider);
        }
    }
}
