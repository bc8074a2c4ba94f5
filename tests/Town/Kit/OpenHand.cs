/*
 * Takes whatever it is given and makes it its own child.
 */
namespace Wuvi.Tests.Play.Kit;

public sealed class OpenHand : IEntity
{
    public override void Init() => id = ID.CHARACTER_HAND;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => thing.SetParent(this);
}
