using System.Runtime.InteropServices;

namespace Wuvi.Engine.Host;

/// <summary>Loading a scene needs several times the memory that playing it does; this gives the rest back to the system.</summary>
public static class Memory
{
    const int TrimThreshold = -1, MapThreshold = -3, LargeBlock = 128 << 10;
    const long WorthACollection = 48 << 20, SwollenHeap = 40 << 20, NearTheBudget = 275 << 20;

    static readonly bool HasGnuLibrary = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out _);

    static long allocatedAtLastCollection;

    /// <summary>Left to itself, the GNU C library keeps every freed texture for later. To be called first of all.</summary>
    public static void ReturnLargeBlocksAtOnce()
    {
        if (!HasGnuLibrary) return;
        _ = SetAllocatorOption(MapThreshold, LargeBlock);
        _ = SetAllocatorOption(TrimThreshold, 2 * LargeBlock);
    }

    /// <summary>Takes about as long as a picture: for moments when nothing moves.</summary>
    public static void Collect()
    {
        if (HasGnuLibrary) _ = ReturnFreePages(0);
        if (GC.GetTotalAllocatedBytes() - allocatedAtLastCollection < WorthACollection) return;
        ShrinkHeap();
        allocatedAtLastCollection = GC.GetTotalAllocatedBytes();
    }

    /// <summary>Before more is needed. It takes its time only when memory is short, as after a large room with many sounds.</summary>
    internal static void MakeRoom()
    {
        if (GC.GetGCMemoryInfo().TotalCommittedBytes > SwollenHeap && Environment.WorkingSet > NearTheBudget) ShrinkHeap();
    }

    static void ShrinkHeap() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    static extern int SetAllocatorOption(int option, int value);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    static extern int ReturnFreePages(nuint spare);
}
