namespace Wuvi.Worlds.Beach;

/// <summary>The digger, which builds the sand castle.</summary>
public sealed class Sand_Digger() : SandTool(ID.SAND_DIGGER)
{
    /// <summary>The sand on it, seen while it does not dig.</summary>
    [Own] public Node sand = null!;

    /// <summary>The box that it never leaves.</summary>
    [Own] public Collider coll = null!;

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(coll.Bounds.Nearest(position));

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        sand.Show(true);
    }

    protected override bool Begin(SandCastle found)
    {
        bool begins = found.BeginDigging();
        if (begins) sand.Show(false);
        return begins;
    }

    protected override bool Work(SandCastle found) => found.Dig();

    protected override void End(SandCastle left) => left.EndDigging();
}
