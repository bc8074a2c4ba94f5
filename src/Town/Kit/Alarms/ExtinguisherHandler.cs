/*
 * Narrows a basket to extinguishers, by id in the release filter and by type in Suits.
 */
namespace Wuvi.Kit.Alarms;

/// <summary>An extinguisher's place on the wall.</summary>
public sealed class ExtinguisherHandler : IOBasket
{
    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        // Follows base.Init, which therefore cannot overwrite these changes.
        onReleaseFilter.RemoveInteractors(ID.SIMPLE, ID.BASKET);
        onReleaseFilter.AddInteractors(ID.EXTINGUSIHER);
    }

    public override bool Suits(IObject thing) => thing is FireExtinguisher;
}
