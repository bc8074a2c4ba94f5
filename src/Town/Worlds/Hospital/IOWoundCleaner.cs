/*
 * Wipes off whatever WorksOn lets through, as long as its node is still active; the hovering
 * itself is left to the base class.
 */
using Wuvi.Kit.Care;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Hospital;

/// <summary>Rubs germs and dirt off.</summary>
public sealed class IOWoundCleaner : IOHoverDrag
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.GERMS, ID.WOUNDDIRT);
    }

    /// <summary>What has gone makes room for the next.</summary>
    public override bool OnHover(IEntity interactor) => interactor.Node.ActiveSelf && base.OnHover(interactor);

    public override bool GoesTo(IEntity holder) => false;

    protected override void InitID() => (selfID, interactorID) = (ID.WOUNDCLEANER, ID.GERMS);

    /// <summary>
    /// The interactorID names only the germs, so dirt has to be let in here by type.
    /// </summary>
    protected override bool WorksOn(IEntity entity) => entity is IOGerms or IOWoundDirt;
}
