using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>The child's car. The finger that went down in its box, which may be as large as the road, leads it up and down.</summary>
public sealed class CarMInigame_MF : SteeringArea, ISteered, IUpdates
{
    const float StartsLeftBy = 3, WaitsLeftBy = 4.5f;

    /// <summary>What others must not touch; fingers may go down beside it.</summary>
    [Own] public Collider body = null!;

    /// <summary>How fast it follows: the part of the rest of its way that it would go in a second.</summary>
    public float speed = 8;

    /// <summary>Heard at the start, and all through the race.</summary>
    [SoundKey] public string? carEngingeEffect, carRaceHorn, carRaceMusic;

    /// <summary>Heard when it has touched another.</summary>
    [SoundKey] public string? cardestroyEffect, GameOver;

    [Own] MiniGameManager_MF? manager;
    [Own] Collider? controllerCollider;
    float targetY;

    /// <summary>The last race was lost.</summary>
    public bool collided { get; private set; }

    public bool isPointerDown { get; private set; }

    public Vector3 Position
    {
        get => Node.Position;
        set => Node.Position = value;
    }

    protected override ISteered? Steered => manager == null ? null : this;

    public void init(MiniGameManager_MF race)
    {
        (manager, controllerCollider, collided) = (race, race.Collider, false);
        LetGo();
        PlaceLeftBy(StartsLeftBy);
        Get<Animator>()?.PlayIfItHas("idle");
        var cabinet = race.minigame.Value!;
        cabinet.PlaySoundOneTime(carEngingeEffect);
        cabinet.PlaySoundOneTime(carRaceHorn);
        cabinet.PlaySoundOnLoop(carRaceMusic);
    }

    public void OnGameReset() => PlaceLeftBy(WaitsLeftBy);

    public void OnPointerDown(Vector2 point)
    {
        isPointerDown = true;
        OnDrag(point);
    }

    public void OnDrag(Vector2 point)
    {
        if (controllerCollider?.Bounds is { } road) targetY = Math.Clamp(point.Y, road.Bottom, road.Top) - road.Centre.Y;
    }

    public void OnPointerUp() => isPointerDown = false;

    public void Update()
    {
        if (!isPointerDown || controllerCollider == null) return;
        float y = controllerCollider.Bounds.Centre.Y + targetY;
        Position = Vector3.Lerp(Position, Position.SetY(y), Math.Clamp(Stage.TickSeconds * speed, 0, 1));
    }

    internal void Crash()
    {
        if (manager is not { } race) return;
        (manager, collided) = (null, true);
        LetGo();
        race.Lose();
        PlaceLeftBy(StartsLeftBy);
        Get<Animator>()?.PlayIfItHas("lost");
        var cabinet = race.minigame.Value!;
        cabinet.PlaySoundOneTime(cardestroyEffect);
        cabinet.StopSoundOnLoop();
        cabinet.PlaySoundOneTime(GameOver);
    }

    void LetGo()
    {
        isPointerDown = false;
        ForgetFinger();
    }

    void PlaceLeftBy(float way)
    {
        if (controllerCollider?.Bounds.Centre is { } centre) Position = new(centre.X - way, centre.Y, Position.Z);
    }
}
