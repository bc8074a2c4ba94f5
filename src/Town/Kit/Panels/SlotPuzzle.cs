namespace Wuvi.Kit.Panels;

/// <summary>
/// Beside a <see cref="GamePanel"/>: when every <see cref="IEPartSlot"/> on it is filled, it plays the clip "solved" and closes.
/// Once the panel has left, the parts go home and it plays "idle".
/// </summary>
public sealed class SlotPuzzle : Component
{
    /// <summary>Set off when the last part is in.</summary>
    public Call? whenSolved;

    [Own] List<IEPartSlot> slots = [];

    protected override void Awake()
    {
        slots = Node.GetAllBelow<IEPartSlot>(includeInactive: true);
        foreach (var slot in slots) slot.Filled += Judge;
        Get<GamePanel>()!.Closed += BeginAnew;
    }

    void Judge()
    {
        if (slots.Exists(slot => slot.Part.Value == null)) return;
        foreach (var slot in slots) slot.Part.Value!.TouchCollider.Enabled = false;
        var animator = Get<Animator>()!;
        animator.Restart("solved");
        this.Invoke(Get<GamePanel>()!.Close, animator.Length);
        whenSolved?.Invoke();
    }

    void BeginAnew()
    {
        Get<Animator>()!.Restart("idle");
        foreach (var part in Node.GetAllBelow<LoosePart>(includeInactive: true))
        {
            part.Get<IObject>()!.TouchCollider.Enabled = true;
            part.GoHome();
        }
    }
}
