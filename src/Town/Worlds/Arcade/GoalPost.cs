namespace Wuvi.Worlds.Arcade;

/// <summary>What the pucks are after.</summary>
[NeedsCollider]
public sealed class GoalPost : Component
{
    public Collider collider2D => Get<Collider>()!;
}
