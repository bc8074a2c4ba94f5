namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>Carries one box below it. A box that is on its way when the child leaves has arrived when she comes back.</summary>
public sealed class DeliveryDrone : IOTapTarget
{
    /// <summary>Where the box hangs.</summary>
    [Own] public Node hook = null!;

    /// <summary>Plays "anim0" while it is parked, "anim1" while it flies and "hello" at a tap.</summary>
    [Own] public Animator animator = null!;

    public void Take(IObject box)
    {
        box.SetParent(this, hook);
        box.LocalPosition = new(0, box.Position.Y - box.Top, 0);
    }

    public void Fly(bool isFlying) => animator.Play(isFlying ? "anim1" : "anim0");

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (animator.CurrentClip != "anim1") animator.Restart("hello");
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this, hook);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, box =>
    {
        box.SetParent(null);
        OwnFloor.LetFall(box, OwnFloor.Top);
    });
}
