namespace Wuvi.Kit.Plants;

/// <summary>A plant that grows for as long as it is watered, and bears something in the end.</summary>
public interface IGrowable
{
    /// <summary>It has grown at least once since it came.</summary>
    bool GrowthStarted { get; }

    /// <summary>It bears what can be picked.</summary>
    bool GrowthCompleted { get; }

    /// <summary>What hangs on it; nothing before it is fully grown. A root comes out of the ground with this.</summary>
    List<IObject> GetEatableOutput();

    /// <summary>One tick of water.</summary>
    void Grow();
}

/// <summary>Whatever grows when it is watered: a patch with its plant, a tuft of grass.</summary>
public interface IGrowingField : IMortal
{
    /// <summary>It has been dug and takes a plant.</summary>
    bool IsFieldReady { get; }

    /// <summary>What grows on it has nothing left to grow.</summary>
    bool IsPlantReady { get; }

    /// <summary>One tick of digging. True once, when that has made it ready.</summary>
    bool PrepareField();

    /// <summary>One tick of water. True when nothing is left to grow.</summary>
    bool CultivateGrowable();

    /// <summary>Bare ground again.</summary>
    void ResetField();
}
