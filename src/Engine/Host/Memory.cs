using System.Runtime.InteropServices;

namespace Wuvi.Engine.Host;

/// <summary>Loading a scene needs several times the memory that playing it does; this gives the rest back to the system.</summary>
public static class Memory
{
    const int TrimThreshold = -1, MapThreshold = -3, LargeBlock = 128 << 10;
    const long WorthACollection = 48 << 20;

    static long allocatedAtLastCollection;

    /// <summary>Left to itself, the GNU C library keeps every freed texture for later. To be called first of all.</summary>
    public static void ReturnLargeBlocksAtOnce()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out _)) return;
        _ = SetAllocatorOption(MapThreshold, LargeBlock);
        _ = SetAllocatorOption(TrimThreshold, 2 * LargeBlock);
    }

    /// <summary>Takes about as long as a picture: for moments when nothing moves.</summary>
    internal static void Collect()
    {
        if (GC.GetTotalAllocatedBytes() - allocatedAtLastCollection < WorthACollection) return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        allocatedAtLastCollection = GC.GetTotalAllocatedBytes();
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    static extern int SetAllocatorOption(int option, int value);
}
