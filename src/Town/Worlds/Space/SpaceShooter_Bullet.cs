/*
 * Moves one shot along X, tick by tick, until it touches a ship of the other side or leaves the
 * play area, then parks its node for reuse. Take fetches a parked node or makes a new one, but the
 * shot stands still until Init has set its side, picture and limits and started Fly. Fly asks
 * Target for a hit, hands the bullet to that ship's OnContact, and ends in CacheBullet either way.
 */
namespace Wuvi.Worlds.Space;

/// <summary>Foam or slime on its way. When it has hit or missed it waits among the spares for the next shot.</summary>
[NeedsCollider]
public sealed class SpaceShooter_Bullet : Component
{
    const float FlashSeconds = 0.2f, BeforeShip = 0.5f;

    /// <summary>In world units a second.</summary>
    public float bulletSpeed = 8;

    [Own] SpaceShooter_MiniGame controller = null!;
    int dir = 1;
    float xMin, xMax;

    public BulletData Data { get; private set; } = new();

    Bounds Box => Get<Collider>()!.Bounds;

    /// <summary>A spare one if there is any, now flying there.</summary>
    public static SpaceShooter_Bullet Take(SpaceShooter_MiniGame game, Vector3 place)
    {
        if (game.OutOfUseBullets.Children is not [var spare, ..])
            return game.bullet.Instantiate(game.InUseBullets, place).Get<SpaceShooter_Bullet>()!;
        // Moved out of the spares at once, so that the next Take cannot hand out the same node.
        spare.SetParent(game.InUseBullets);
        (spare.Position, spare.Turn) = (place, 0);
        spare.SetActive(true);
        return spare.Get<SpaceShooter_Bullet>()!;
    }

    public void Init(SpaceShooter_MiniGame game, BulletData data)
    {
        (controller, Data) = (game, data);
        Node.GetBelow<SpriteRenderer>()!.sprite = data.bulletSprite;
        dir = data.bulletType == BulletData.Type.Enemy ? -1 : 1;
        (xMin, xMax) = (game.Collider.Bounds.Left, game.Collider.Bounds.Right);
        Run(Fly());
    }

    public void CacheBullet()
    {
        Node.SetActive(false);
        Node.SetParent(controller.OutOfUseBullets);
    }

    Steps Fly()
    {
        while (true)
        {
            Node.Position += Vector3.UnitX * bulletSpeed * Stage.TickSeconds * dir;
            float x = Node.Position.X;
            // Checks just the edge it flies towards, so a shot that starts beyond the opposite
            // edge still comes in.
            if (dir > 0 ? x > xMax : x < xMin) break;
            if (Target() is { } ship)
            {
                // Runs on the game's node, because the bullet's own is switched off at the end of
                // Fly while the splash still has its 0.2 seconds to go.
                controller.Node.Run(Flash(ship));
                ship.OnContact(this);
                break;
            }
            yield return Wait.Frame;
        }
        CacheBullet();
    }

    /// <summary>Whoever of the other side it touches.</summary>
    SpaceShooter_Ship? Target()
    {
        var box = Box;
        if (dir < 0) return controller.player.Collider.Bounds.Overlaps(box) ? controller.player : null;
        if (controller.currentEnemyFormation is not { IsDestroyed: false } gang) return null;
        // The first overlapping ship is taken, so one shot harms one ship even where two overlap.
        foreach (var ship in gang.Node.All<SpaceShooter_Enemy>())
            if (ship.Collider.Bounds.Overlaps(box)) return ship;
        return null;
    }

    /// <summary>It sticks to the ship for a moment.</summary>
    Steps Flash(SpaceShooter_Ship ship)
    {
        var splash = new Node("splash", ship.Node);
        splash.Position = Node.Position.SetZ(ship.Node.Position.Z - BeforeShip);
        splash.Add(new SpriteRenderer { sprite = Data.bulletBlastSprite });
        yield return Wait.Seconds(FlashSeconds);
        splash.Destroy();
    }
}
