using Wuvi.Characters;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Space;

/// <summary>What a ship squirts or blows.</summary>
[Settings]
public sealed class BulletData
{
    public enum Type { Player, Enemy }

    /// <summary>The side that shoots it, to which it does nothing.</summary>
    public Type bulletType;

    /// <summary>Seconds between two of them.</summary>
    public float bulletInterval = 0.6f;

    /// <summary>Its picture.</summary>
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

    /// <summary>What it squirts.</summary>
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

/// <summary>The child's ship, which follows the finger up and down.</summary>
public sealed class SpaceShooter_Player : SpaceShooter_Ship, IUpdates, ISteered
{
    const float StartsLeftBy = 5.5f;

    /// <summary>Shows how much it can still take.</summary>
    [Own] public Label healthText = null!;

    /// <summary>Pictures of how much it can still take, which vanish from the last one on.</summary>
    [Own] public List<Node> hearts = [];

    /// <summary>Shows how to steer, until somebody does.</summary>
    [Own] public Node? hint;

    /// <summary>Where the pilot's chin is.</summary>
    [Own] public Node? cockpit;

    /// <summary>How large the pilot's head is in the cockpit.</summary>
    public float pilotSize = 0.4f;

    /// <summary>How fast it follows: the part of the rest of its way that it would go in a second.</summary>
    public float speed = 8;

    bool isPointerDown;
    float targetY;

    Bounds Area => Controller.Collider.Bounds;

    public override void Init(SpaceShooter_MiniGame game)
    {
        base.Init(game);
        bulletSpawnPosX = BowX;
        ShowHealth(" : ");
    }

    /// <summary>A picture of the head, with all that is worn on it.</summary>
    public void ShowPilot(CharacterBehaviour pilot)
    {
        if (cockpit == null) return;
        var neck = pilot.Rig["head"].Node.Position;
        var picture = new Node("pilot", cockpit) { LocalScale = new(pilotSize), IsGroup = true };
        foreach (var joint in pilot.Rig.Joints)
        {
            if (joint.Bone.Part != "head") continue;
            foreach (var part in SpriteRenderer.DrawnBelow(joint.Node))
            {
                var place = part.Node.Position - neck + Vector3.UnitZ * joint.Node.Pose.Depth;
                var copy = new Node(part.Name, picture) { LocalPosition = place, LocalScale = part.Node.Scale, LocalTurn = part.Node.Turn };
                copy.Add(new SpriteRenderer
                {
                    sprite = part.sprite,
                    tint = part.tint,
                    order = part.order,
                    Pattern = part.Pattern,
                    IsPatternTinted = part.IsPatternTinted,
                });
            }
        }
    }

    public void OnGameReset()
    {
        isPointerDown = false;
        Node.Position = new(Area.Centre - Vector2.UnitX * StartsLeftBy, Node.Position.Z);
        Health = totalHealth;
        ShowHealth(" : ");
    }

    public void OnPointerDown(Vector2 point)
    {
        isPointerDown = true;
        hint?.Show(false);
        OnDrag(point);
    }

    public void OnDrag(Vector2 point) => targetY = Math.Clamp(point.Y, Area.Bottom, Area.Top);

    public void OnPointerUp() => isPointerDown = false;

    public void Update()
    {
        if (!isPointerDown || Controller.IsGameOver) return;
        var here = Node.Position;
        Node.Position = here.SetY(float.Lerp(here.Y, targetY, Math.Clamp(Stage.TickSeconds * speed, 0, 1)));
    }

    public override void OnContact(SpaceShooter_Bullet bullet)
    {
        if (bullet.Data.bulletType == BulletData.Type.Player) return;
        Suffer(bullet);
        ShowHealth(" - ");
        if (Health <= 0) Controller.OnShipsDestroyed(isPlayer: true);
    }

    void ShowHealth(string sign)
    {
        healthText.text = $"Player{sign}{Health}/{totalHealth}";
        SpaceShooter_MiniGame.ShowHealth(hearts, Health, totalHealth);
    }
}
