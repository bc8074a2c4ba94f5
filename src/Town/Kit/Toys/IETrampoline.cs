namespace Wuvi.Kit.Toys;

/// <summary>People and toys bounce on it for as long as they are left there.</summary>
public sealed class IETrampoline : BouncingMat;
