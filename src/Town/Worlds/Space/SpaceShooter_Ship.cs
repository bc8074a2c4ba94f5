namespace Wuvi.Worlds.Space;

/// <summary>What a ship squirts or blows.</summary>
[Settings]
public sealed class BulletData
{
    public enum Type { Player, Enemy }

    /// <summary>The side that shoots it, to which it does nothing.</summary>
    public Type bulletType;

    /// <summary>How many seconds pass between two shots.</summary>
    public float bulletInterval = 0.6f;

    /// <summary>The picture of the foam or slime.</summary>
    public Sprite? bulletSprite;

    /// <summary>What is seen for a moment where it hits.</summary>
    public Sprite? bulletBlastSprite;

    /// <summary>How much health one hit takes.</summary>
    public float bulletDamage = 1;
}

/// <summary>Takes part in the flight, and squirts as long as that lasts.</summary>
[NeedsCollider]
public abstract class SpaceShooter_Ship : Component
{
    const float BeforeBow = 0.38f;

    /// <summary>What the ship squirts or blows.</summary>
    public BulletData bulletData = new();

    /// <summary>How much it can take.</summary>
    public float totalHealth = 3;

    /// <summary>Plays "hit", and "anim0" at rest.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when it squirts, and when it is hit.</summary>
    [SoundKey] public string? shotSound, hitSound;

    /// <summary>How far before its middle its bullets appear; below 0 is to the left.</summary>
    protected float bulletSpawnPosX;

    TimedTask? shooting;

    [field: Own] public SpaceShooter_MiniGame Controller { get; private set; } = null!;

    public Collider Collider => Get<Collider>()!;

    public float Health
    {
        get;
        protected set => field = Math.Clamp(value, 0, Math.Max(0, totalHealth));
    }

    protected float BowX => Collider.Bounds.Size.X / 2 + BeforeBow;

    public virtual void Init(SpaceShooter_MiniGame game)
    {
        Controller = game;
        game.GameStartCallBack += StartShooting;
        game.GameOverCallBack += StopShooting;
        Health = totalHealth;
    }

    public void StartShooting()
    {
        StopShooting();
        shooting = Run(Shoot());
    }

    public void StopShooting() => shooting?.Stop();

    /// <summary>Whoever is to be destroyed hears nothing of the game any more.</summary>
    public void Leave()
    {
        Controller.GameStartCallBack -= StartShooting;
        Controller.GameOverCallBack -= StopShooting;
    }

    /// <summary>A bullet touches it.</summary>
    public abstract void OnContact(SpaceShooter_Bullet bullet);

    protected void Suffer(SpaceShooter_Bullet bullet)
    {
        Health -= bullet.Data.bulletDamage;
        animator?.Restart("hit");
        Controller.PlaySound(hitSound);
    }

    Steps Shoot()
    {
        for (; ; )
        {
            var place = Node.Position + Vector3.UnitX * bulletSpawnPosX;
            SpaceShooter_Bullet.Take(Controller, place).Init(Controller, bulletData);
            Controller.PlaySound(shotSound);
            yield return Wait.Seconds(bulletData.bulletInterval);
        }
    }
}
