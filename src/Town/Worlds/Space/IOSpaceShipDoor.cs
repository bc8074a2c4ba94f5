using Wuvi.Characters;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Space;

/// <summary>
/// The dome of a spaceship. Shut over a pilot, the ship takes off and its flight comes into view; when that is over the ship lands, opens
/// again, and has another flight ready.
/// </summary>
public sealed class IOSpaceShipDoor : IOAnimatedDoor, IRunsUntilStopped
{
    const float BeforeSlide = 1.5f, SecondsToLand = 1;

    /// <summary>The template of a flight, a <see cref="SpaceShooter_MiniGame"/>.</summary>
    public Template spaceShooterMiniGame = null!;

    /// <summary>The panel that carries the flight into view.</summary>
    [SetByScene] public Link<GamePanel> miniGameParentTransform;

    /// <summary>How far above the view the flight waits, in world units.</summary>
    public float moveDistance = 12;

    /// <summary>The ship; plays "launch" and "land".</summary>
    [Own] public Animator? ship;

    TimedTask? sliding;
    bool isToFollowState, isLanding;

    /// <summary>The flight that is under way, or ready for the next pilot.</summary>
    public Link<SpaceShooter_MiniGame> miniGameRef { get; private set; }

    /// <summary>The next slide takes the flight away.</summary>
    public bool isMovingUp => Panel is { IsOpen: true };

    /// <summary>From the moment in which the dome is shut until the ship is back.</summary>
    public bool IsFlying { get; private set; }

    GamePanel? Panel => miniGameParentTransform.Value;

    /// <summary>Sits in the first of the slots; the others are for those who come along.</summary>
    CharacterBehaviour? Pilot => Slots is [var seat, ..] ? seat.GetBelow<CharacterBehaviour>() : null;

    public override void Init()
    {
        base.Init();
        if (Panel is not { } panel) return;
        panel.slidesFrom = Vector2.UnitY * moveDistance;
        miniGameRef = InstantiateMiniGame();
        panel.Closing += GiveUp;
        panel.Closed += Land;
    }

    public SpaceShooter_MiniGame InstantiateMiniGame()
    {
        var content = Panel!.Content;
        var game = spaceShooterMiniGame.Instantiate(content, content.Position).Get<SpaceShooter_MiniGame>()!;
        game.Node.LocalPosition = Vector3.Zero;
        game.GameOverCallBack += MoveGame;
        if (miniGameRef.Value is { } last) game.Formation = last.Formation;
        return game;
    }

    /// <summary>The ship follows its dome a tick later, for when that is restored the pilot is perhaps still to come.</summary>
    protected override void ShowState()
    {
        base.ShowState();
        isToFollowState = true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!isToFollowState) return;
        isToFollowState = false;
        if (currentState == 0 && !IsFlying && Panel != null && Pilot is { } pilot) TakeOff(pilot);
    }

    /// <summary>Brings the flight into view, or takes it away when the child has seen how it ended.</summary>
    public void MoveGame()
    {
        if (Panel is not { IsMoving: true }) sliding = Run(Slide());
    }

    /// <summary>Whoever is still waiting for the flight gets out again.</summary>
    void IRunsUntilStopped.Stop()
    {
        sliding?.Stop();
        if (IsFlying && !isMovingUp && Panel is { IsMoving: false }) Land();
    }

    /// <summary>It is open as soon as the flight is over, but is seen to open on the ground.</summary>
    protected override void PlayState(string clip)
    {
        if (isLanding) Run(ShowWhenLanded());
        else base.PlayState(clip);
    }

    void TakeOff(CharacterBehaviour pilot)
    {
        miniGameRef.Value!.Pilot = pilot;
        IsFlying = true;
        ToggleAllColliders(false);
        ship?.Restart("launch");
        MoveGame();
    }

    Steps Slide()
    {
        yield return Wait.Seconds(BeforeSlide);
        if (isMovingUp) Panel!.Close();
        else Panel!.Open();
    }

    /// <summary>The close button ends the flight, too.</summary>
    void GiveUp()
    {
        sliding?.Stop();
        if (miniGameRef.Value is { IsGameOver: false } game) game.IsGameOver = true;
    }

    void Land()
    {
        var last = miniGameRef.Value;
        miniGameRef = InstantiateMiniGame();
        last?.Node.Destroy();
        ToggleAllColliders(true);
        IsFlying = false;
        ship?.Restart("land");
        isLanding = true;
        ChangeTo(1);
        isLanding = false;
    }

    Steps ShowWhenLanded()
    {
        yield return Wait.Seconds(SecondsToLand);
        PlayState($"anim{currentState}");
    }
}
