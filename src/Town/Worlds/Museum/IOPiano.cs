using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Museum;

/// <summary>A piano in the floor. A press on it brings a little finger, which the child slides along the keys.</summary>
public sealed class IOPiano : IOInstantiate;
