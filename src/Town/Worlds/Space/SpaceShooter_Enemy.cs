/*
 * Takes the hits on one ship of a gang: OnContact has the formation show the new health, and when
 * none is left reports the ship there and starts GoAway, which destroys the node half a second
 * later.
 */
namespace Wuvi.Worlds.Space;

/// <summary>One of the gang. When it has had enough it leaves, clean and content.</summary>
public sealed class SpaceShooter_Enemy : SpaceShooter_Ship
{
    const float SecondsToLeave = 0.5f;

    [Own] SpaceShooter_EnemyFormation formationController = null!;
    bool isLeaving;

    public override void Init(SpaceShooter_MiniGame game)
    {
        base.Init(game);
        formationController = Node.GetAbove<SpaceShooter_EnemyFormation>()!;
        bulletSpawnPosX = -BowX;
    }

    public override void OnContact(SpaceShooter_Bullet bullet)
    {
        if (bullet.Data.bulletType == BulletData.Type.Enemy) return;
        Suffer(bullet);
        formationController.OnShipHit();
        // Hits can still land during that half second; isLeaving keeps them from starting a second
        // farewell.
        if (Health > 0 || isLeaving) return;
        isLeaving = true;
        animator?.PlayIfItHas("clean");
        formationController.OnShipsDestroyed(this);
        Run(GoAway());
    }

    Steps GoAway()
    {
        yield return Wait.Seconds(SecondsToLeave);
        Leave();
        Node.Destroy();
    }
}
