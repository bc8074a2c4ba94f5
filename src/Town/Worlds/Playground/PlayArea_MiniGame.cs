using Wuvi.Characters;
using Wuvi.Characters.States;

namespace Wuvi.Worlds.Playground;

/// <summary>
/// A place for one player with a ball. An arrow swings until a tap fixes the aim, a bar rises and falls until a tap fixes the power,
/// and off the ball goes. When it has come to rest, there is a new one.
/// </summary>
public sealed class PlayArea_MiniGame : IOTapTarget, IStartsAnew
{
    const float SecondsToAim = 0.5f, BallBeside = 2, PlayerBehindBall = 0.5f, NoWay = 1e-5f, ShotSeconds = 0.9f, WalkPerTick = 0.1f;
    const float SecondsOfCheer = 3, SecondsOfASave = 1, KeepersReach = 3;
    const int Confetti = 14;

    /// <summary>Its player looks and shoots to the left.</summary>
    public bool isPlayAreaLeftSide;

    /// <summary>The mark for the feet: seen while somebody is carried about who could play, and while somebody does.</summary>
    [Own] public SpriteRenderer footSpriteRenderer = null!;

    /// <summary>Filled from below as the power rises.</summary>
    [Own] public SpriteRenderer powerbar = null!;

    /// <summary>The space in which the ball flies.</summary>
    [Own] public Collider bounceAreaCollider = null!;

    /// <summary>The goal; a hoop has none.</summary>
    [Own] public Collider? goalCollider;

    /// <summary>The upper and the lower part of the hoop; a goal has none.</summary>
    [Own] public Collider? basketCollider01, baskeCollider02;

    /// <summary>The ball's depth.</summary>
    public float ballZ;

    /// <summary>The ball's way in the first tick, at no power and at full power.</summary>
    [Span] public float minForce = 10, maxForce = 30;

    /// <summary>The arrow, which turns about its own place. Its first child marks its tip.</summary>
    [Own] public Node aimTransform = null!;

    /// <summary>Thrown up, together with those below it, when the ball has scored.</summary>
    [Own] public Particles winParticleSystem = null!;

    /// <summary>The balls. The first one is played.</summary>
    [Own] public PlayArea_Ball[] playBall = [];

    /// <summary>Heard at a kick, at a throw and when the ball has scored.</summary>
    [SoundKey] public string? footBallHitSound, basketBallHitSound, winSound;

    /// <summary>What the player does at a shot.</summary>
    public string shotClip = "";

    /// <summary>Called when the ball has scored.</summary>
    public Call? calls;

    Link<CharacterBehaviour> character;
    Link<PlayArea_Ball> currentBall;
    float ballForce;
    bool aimFixed, powerFixed, isAiming;
    TimedTask? aiming;
    int ballTappedAt = -1;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    (float Min, float Max) Angles => currentBall.Value is PlayArea_BasketBall ? (50, 65) : isPlayAreaLeftSide ? (180, 135) : (0, 45);

    public override void Init()
    {
        (id, isStatic) = (ID.PLAYAREA, true);
        ToggleAimSetup(false);
        ShowMark(false);
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    /// <summary>Whoever plays has only been touched, and goes on.</summary>
    public override bool Accepts(IObject thing) => character.Value == null || thing == character.Value;

    /// <summary>It says no to the small ones too, who cannot play yet.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    /// <summary>Goal and hoop stand still.</summary>
    public override void ShowRefusal() => footSpriteRenderer.Node.SayNo();

    public override void IUpdate()
    {
        base.IUpdate();
        if (character.Value == null && iSystem.IsSomebodyCarried is { } isCarried) ShowMark(isCarried);
    }

    protected override void Receive(IObject thing)
    {
        var player = (CharacterBehaviour)thing;
        character = player;
        player.SetParent(this);
        if (isPlayAreaLeftSide) player.LocalScale = new Vector2(-1, 1) * player.OwnSize;
        var feet = Node.Position;
        var walk = new LerpFunction(Easing.EaseOutQuad, WalkPerTick) { OnFinish = currentBall.Value == null ? PlaceBallAtPos : null };
        player.MoveTo(player.PositionAfterSettingBottom(feet.Y).SetX(feet.X).SetZ(ballZ + PlayerBehindBall), walk);
        ShowMark(true);
    }

    /// <summary>A touch on the player is a tap on the area. Only whoever is really carried away ends the play.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child == character.Value) this.OnceGone(child, EndPlay);
    }

    /// <summary>
    /// Without a player, taps are for what stands there. An aim that nobody has seen yet is not fixed, and a tap on the ball counts once.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (character.Value == null) return false;
        if (!isAiming || powerFixed || ballTappedAt == iSystem.Stage.Frame) return true;
        if (!aimFixed) aimFixed = true;
        else if (currentBall.Value is { } ball) Shoot(ball);
        return true;
    }

    /// <summary>Gives the player who has arrived a ball: a basketball into the left hand, or else into the right one.</summary>
    public void PlaceBallAtPos(IObject arrived)
    {
        if (character.Value is not { } player || playBall.Length == 0) return;
        var at = Node.Position;
        var ball = iSystem.Spawn(playBall[0], at);
        currentBall = ball;
        // A part of this game, and none of the scene's things, in whosever hand it is.
        ball.SetGUID("");
        ball.LocalPosition = ball.PositionAfterSettingBottom(at.Y).SetX(at.X + (isPlayAreaLeftSide ? -BallBeside : BallBeside)).SetZ(ballZ);
        if (ball is PlayArea_BasketBall)
            _ = player.Hands.OrderByDescending(hand => hand.isLeftHand).Any(hand => hand.OnHandleInteractee(ball));
        if (ball.grip is { } grip) grip.OnLetGo += TapBall;
        ball.OnGoalSuccedded += PlayConfettiEffect;
        ball.OnStopped += SpawnNewBall;
        aiming = Run(AimAndGather());
    }

    public void SpawnNewBall()
    {
        StopAiming();
        if (character.Value is { } player) PlaceBallAtPos(player);
    }

    public void PlayConfettiEffect()
    {
        foreach (var colour in winParticleSystem.Node.GetAllBelow<Particles>()) colour.Burst(Confetti);
        iSystem.Audio.PlayOneShot(winSound);
        // The net or the board shakes as at a tap.
        Node.GetBelow<IOSimpleTap>()?.OnTap(default, 0);
        calls?.Invoke();
        foreach (var someone in iSystem.Node.All<CharacterBehaviour>())
            if (GuardsGoal(someone)) someone.SetCharacterAnimation("sad", SecondsOfCheer);
            else Cheer(someone);
    }

    public void ToggleAimSetup(bool shown)
    {
        aimTransform.Show(shown);
        powerbar.Node.Show(shown);
        powerbar.fill = 0;
        isAiming = shown;
        if (shown) powerFixed = false;
    }

    /// <summary>There and back between 0 and 1, a second for each way.</summary>
    static float PingPong(double seconds) => (float)(1 - Math.Abs(seconds % 2 - 1));

    Steps AimAndGather()
    {
        yield return Wait.Seconds(SecondsToAim);
        if (currentBall.Value is not { } ball) yield break;
        aimTransform.Position = ball.Position;
        var (min, max) = Angles;
        ToggleAimSetup(true);
        while (!aimFixed)
        {
            aimTransform.LocalTurn = min + float.Ieee754Remainder(max - min, 360) * PingPong(Stage.Time);
            yield return Wait.Frame;
        }
        for (float seconds = 0; !powerFixed; seconds += Stage.TickSeconds)
        {
            powerbar.fill = PingPong(seconds);
            ballForce = float.Lerp(minForce, maxForce, powerbar.fill);
            yield return Wait.Frame;
        }
    }

    void TapBall()
    {
        OnTap(default, 0);
        ballTappedAt = iSystem.Stage.Frame;
    }

    void Shoot(PlayArea_Ball ball)
    {
        powerFixed = true;
        var way = aimTransform.Children[0].Position - aimTransform.Position;
        var direction = way.Length() > NoWay ? Vector3.Normalize(way.SetZ(0)) : default;
        ball.SetUpSimulation(this, ball.Position.Z, direction * ballForce);
        ball.SetParent(null);
        ToggleAimSetup(false);
        iSystem.Audio.PlayOneShot(ball is PlayArea_Football ? footBallHitSound : basketBallHitSound);
        if (shotClip != "") character.Value?.SetCharacterAnimation(shotClip, ShotSeconds);
        foreach (var keeper in iSystem.Node.All<CharacterBehaviour>().Where(GuardsGoal))
            keeper.SetCharacterAnimation("playground/saving", SecondsOfASave);
    }

    /// <summary>Stands on the floor in the goal or before it.</summary>
    bool GuardsGoal(CharacterBehaviour someone) =>
        goalCollider?.Bounds is { } goal && someone is { IsGrownCharacter: true, Parent: null, IsSelected: false }
        && someone.State?.Name == CharacterState.STAND && Math.Abs(someone.Position.X - goal.Centre.X) < goal.Size.X / 2 + KeepersReach;

    /// <summary>Whoever is busy goes on with that.</summary>
    void Cheer(CharacterBehaviour someone)
    {
        if (someone.State is not { } state || (someone != character.Value && someone.animator.CurrentClip != state.Pose)) return;
        string clip = state.Name switch
        {
            CharacterState.SIT => "playground/cheering-seated",
            CharacterState.STAND => "playground/cheering",
            _ => "",
        };
        if (someone.animator.Has(clip)) someone.SetCharacterAnimation(clip, SecondsOfCheer);
    }

    void StopAiming()
    {
        aiming?.Stop();
        aimFixed = false;
        ToggleAimSetup(false);
    }

    void EndPlay()
    {
        StopAiming();
        if (isPlayAreaLeftSide && character.Value is { } player) player.LocalScale = player.OwnSize;
        character = null;
        if (currentBall.Value is not { } ball) return;
        ball.SetParent(null);
        ball.Node.Destroy();
        currentBall = null;
    }

    void ShowMark(bool shown)
    {
        var tint = Tint.White.Faded(shown ? 1 : 0);
        if (footSpriteRenderer.tint != tint) footSpriteRenderer.tint = tint;
    }
}
