namespace Wuvi.Kit.Stacks;

/// <summary>A bundle of notes.</summary>
public class IONoteBundle : IOStack;
