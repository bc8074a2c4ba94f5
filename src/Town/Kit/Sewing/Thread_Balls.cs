namespace Wuvi.Kit.Sewing;

/// <summary>A ball of thread. The sewing machine makes a garment in its colour of it.</summary>
public class Thread_Balls : IOSimple
{
    /// <summary>The number of the garment that the sewing machine makes of it; 0 is the first.</summary>
    public int colornumber;

    public override void Init()
    {
        base.Init();
        id = ID.THREAD_BALLS;
        onReleaseFilter.AddInteractors(ID.SEWING_MACHINE);
    }
}
