namespace Wuvi.Kit.Toys;

/// <summary>Two cushions of one number make a bigger one.</summary>
public class MergingCushion : IOSimpleTap
{
    /// <summary>Its number: two cushions of equal number join.</summary>
    public int cushionnumber;

    /// <summary>The bigger cushion that two with one number make.</summary>
    public Template? merged_Cushion;

    public override void Init()
    {
        base.Init();
        id = ID.CUSHION;
        onReleaseFilter.AddInteractors(ID.CUSHION);
    }

    /// <summary>Only a child joins them: one that comes back or falls onto another lies beside it.</summary>
    public override bool ActsOn(IEntity target) => merged_Cushion != null && HeldAt != null
        && target is MergingCushion other && other.cushionnumber == cushionnumber && other.IsAtHand();

    protected override void ActOn(IEntity target) =>
        Making.Make(merged_Cushion!.Get<IObject>()!, this, target, cushion => ((IObject)cushion).DestroySceneObject());
}
