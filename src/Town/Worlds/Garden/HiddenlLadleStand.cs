using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Garden;

/// <summary>A rack of tools in a <see cref="HiddenCompartment"/>.</summary>
public sealed class HiddenlLadleStand : IELadleStand
{
    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        Node.GetAbove<HiddenCompartment>()?.Cover(thing.Node);
    }
}
