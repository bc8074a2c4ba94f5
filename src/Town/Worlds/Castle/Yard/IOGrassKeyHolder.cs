using Wuvi.Kit.Plants;
using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>A tuft of grass with a ticket in it, which nobody gets until the grass is cut.</summary>
public sealed class IOGrassKeyHolder : IOTapTarget, IGrassToCut, IShuts, IPuzzleLock, IStartsAnew
{
    const float SecondsToFind = 1.2f;

    /// <summary>The ticket that is hidden in the grass.</summary>
    [Own] public IOTicket ticketKey = null!;

    public bool IsShut => !ticketKey.Enabled;

    [field: Own]
    Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.KEYHOLDER;
        ticketKey.Enabled = false;
    }

    /// <summary>It rustles, for there is something in it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsShut) Node.SayNo();
        return IsShut;
    }

    public void CutGrass() => Run(Fall());

    void IPuzzleLock.Solve() => CutGrass();

    Steps Fall()
    {
        animator.Restart("anim1");
        yield return Wait.Seconds(SecondsToFind);
        if (!IsShut) yield break;
        ticketKey.Enabled = true;
        // The tool that has found it would lie down on it.
        this.LetFallBefore(ticketKey);
    }
}
