using Wuvi.Characters;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Space;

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
