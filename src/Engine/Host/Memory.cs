using System.Runtime.InteropServices;

namespace Wuvi.Engine.Host;

/// <summary>
/// Loading a scene needs several times the memory that playing it does. This gives the rest back to the system, and sees to it
/// that neither this nor the collecting of garbage holds up a picture.
/// </summary>
public static class Memory
{
    const int TrimThreshold = -1, MapThreshold = -3, MostArenas = -8, LargeBlock = 128 << 10;

    /// <summary>Software graphics takes and frees about as much for each picture. Giving it back each time holds all threads up.</summary>
    const int NeededForAPicture = 1 << 20;

    const long WorthACollection = 48 << 20, SwollenHeap = 40 << 20, SwollenForTwoRooms = 20 << 20, NearTheBudget = 275 << 20;

    /// <summary>After 20 s without work, .NET ends the thread that collects beside the game.</summary>
    static readonly TimeSpan BeforeThatThreadEnds = TimeSpan.FromSeconds(15);

    static readonly bool HasGnuLibrary = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out _);

    static long allocatedAtLastCollection;

    /// <summary>To be called first of all.</summary>
    public static void SetUp()
    {
        if (HasGnuLibrary)
        {
            // Left to itself, it keeps every freed texture for later, and a store of its own for each thread.
            _ = SetAllocatorOption(MapThreshold, LargeBlock);
            _ = SetAllocatorOption(TrimThreshold, NeededForAPicture);
            _ = SetAllocatorOption(MostArenas, 1);
        }
        _ = KeepCollecting();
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
    /// <param name="forTwoRooms">The last room is still there when the next one comes, and a walk through the town takes the most.</param>
    internal static void MakeRoom(bool forTwoRooms = false)
    {
        long most = forTwoRooms ? SwollenForTwoRooms : SwollenHeap;
        if (GC.GetGCMemoryInfo().TotalCommittedBytes > most && Environment.WorkingSet > NearTheBudget) ShrinkHeap();
    }

    /// <summary>
    /// Without the thread that collects beside the game, a full collection is often made at once, and holds up a picture for some 30 ms.
    /// </summary>
    static async Task KeepCollecting()
    {
        while (true)
        {
            await Task.Delay(BeforeThatThreadEnds);
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Default, blocking: false);
        }
    }

    static void ShrinkHeap() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    static extern int SetAllocatorOption(int option, int value);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    static extern int ReturnFreePages(nuint spare);
}
