namespace Wuvi.Kit.Gadgets;

/// <summary>Lamps that blink in state 1.</summary>
public class IOBlinking_Lights : IOSimpleTap
{
    /// <summary>What shows their states.</summary>
    public Animator? anim => animator;
}
