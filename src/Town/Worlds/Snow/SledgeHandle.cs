using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Snow;

/// <summary>The rope's handle. It flies back to its sledge when it is let go, unless somebody takes it into a hand.</summary>
public sealed class SledgeHandle : ICordedObject
{
    protected override Collider? Area => null;
}
