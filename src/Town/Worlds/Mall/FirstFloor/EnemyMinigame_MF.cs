namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>A car that comes towards the child. It is gone when it has left the road, and when the race is over.</summary>
[NeedsCollider]
public sealed class EnemyMinigame_MF : Component, IUpdates
{
    /// <summary>What it may look like.</summary>
    public List<Sprite> enemySprites = [];

    /// <summary>Shows the look that it has.</summary>
    [Own] public SpriteRenderer thisSprite = null!;

    /// <summary>World units a second.</summary>
    public float speed = 4;

    [Own] MiniGameManager_MF? manager;

    public void Init(MiniGameManager_MF race)
    {
        manager = race;
        thisSprite.sprite = enemySprites.GetRandomElement();
    }

    public void Update()
    {
        if (manager == null) return;
        Node.Position -= Vector3.UnitX * speed * Stage.TickSeconds;
        if (!manager.IsRunning || Node.Position.X < manager.Collider.Bounds.Left) Node.Destroy();
        else if (Get<Collider>()!.Touches(manager.player.body)) manager.player.Crash();
    }
}
