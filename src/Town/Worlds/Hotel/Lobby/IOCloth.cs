namespace Wuvi.Worlds.Hotel.Lobby;

/// <summary>A folded cloth for any <see cref="IOTableCloth"/>.</summary>
public sealed class IOCloth : IOSimple
{
    /// <summary>What is seen of it on top of a table.</summary>
    public Sprite topSprite = null!;

    /// <summary>What is seen of it at the front of a table.</summary>
    public Sprite bottomSprite = null!;

    public override void Init()
    {
        base.Init();
        id = ID.CLOTH;
        onReleaseFilter.AddInteractors(ID.TABLE_CLOTH);
    }

    /// <summary>Let go on a table's top, or on a plate that stands there, it is meant for the table.</summary>
    public override bool ActsOn(IEntity target) =>
        !iSystem.IsRestoring && target is not IOTableCloth && target.Node.GetAbove<IOTableCloth>() != null;

    protected override void ActOn(IEntity target) => target.Node.GetAbove<IOTableCloth>()!.OnHandleInteractee(this);
}
