namespace Wuvi.Worlds.Garden;

/// <summary>A basket in a <see cref="HiddenCompartment"/>.</summary>
public sealed class HiddenBasket : IOBasket
{
    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        Node.GetAbove<HiddenCompartment>()?.Cover(thing.Node);
    }
}
