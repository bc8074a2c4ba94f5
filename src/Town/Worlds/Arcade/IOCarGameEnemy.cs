namespace Wuvi.Worlds.Arcade;

/// <summary>One of the cars that the child has to pass.</summary>
[NeedsCollider]
public sealed class IOCarGameEnemy : Component, IUpdates
{
    const float BeyondRoad = 1;

    /// <summary>What it may look like.</summary>
    public List<Sprite> enemySprites = [];

    /// <summary>Shows the look that it has.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    [Own] IOCar_MiniGame? controller;
    Bounds gameBounds;

    public void init(IOCar_MiniGame panel)
    {
        controller = panel;
        gameBounds = panel.Collider.Bounds;
        spriteRenderer.sprite = enemySprites[Stage.Random.Next(enemySprites.Count)];
    }

    public void Update()
    {
        if (controller is not { } road) return;
        if (road.isGameOver || Node.Position.X < gameBounds.Left - BeyondRoad) Node.Destroy();
        else if (road.IsPlaying && Get<Collider>()!.Bounds.Overlaps(road.player.Get<Collider>()!.Bounds)) road.Crash();
    }
}
