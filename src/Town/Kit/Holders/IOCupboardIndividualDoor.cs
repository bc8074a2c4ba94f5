namespace Wuvi.Kit.Holders;

/// <summary>A small door in a cupboard: it opens at every tap, and shuts by itself.</summary>
public sealed class IOCupboardIndividualDoor : IOSimpleTap
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        // The cupboard around it may rest while its own door is shut.
        if (currentState == 0) Node.Parent?.Parent?.Get<IObject>()?.TouchCollider.Enabled = true;
        base.OnTap(point, pointerId);
        currentState = 0;
        return true;
    }

    /// <summary>Its clip begins anew at each tap, though it is the same each time.</summary>
    protected override void PlayState(string clip) => animator?.Restart(clip);
}
