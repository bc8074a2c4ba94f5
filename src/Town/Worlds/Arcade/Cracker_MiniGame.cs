namespace Wuvi.Worlds.Arcade;

/// <summary>A cracker that falls through the game's box. It is no thing of the room, and no finger can take it.</summary>
public sealed class Cracker_MiniGame : IOTapTarget
{
    /// <summary>The least and the most of its speed upwards, in world units a second: both below 0.</summary>
    public Vector2 moveSpeedRange = new(-6, -3);

    float moveSpeed;
    bool isCollected;
    [Own] Collider box = null!;

    public event Action<Cracker_MiniGame>? OnCollected, OnDropped;

    /// <summary>It has come in through the basket's opening.</summary>
    public bool isFallingFromAbove { get; set; }

    public override void Init()
    {
        base.Init();
        (id, prefabGuid) = (ID.CRACKER, "");
        moveSpeed = Stage.RandomBetween(moveSpeedRange.X, moveSpeedRange.Y);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (isCollected || box == null) return;
        if (Position.Y < box.Bounds.Bottom) OnDropped?.Invoke(this);
        Node.Position += Vector3.UnitY * moveSpeed * Stage.TickSeconds;
    }

    public void SetBoundary(Collider boundary) => box = boundary;

    public void Collected()
    {
        isCollected = true;
        OnCollected?.Invoke(this);
    }

    public void ResetCracker() => isCollected = isFallingFromAbove = false;
}
