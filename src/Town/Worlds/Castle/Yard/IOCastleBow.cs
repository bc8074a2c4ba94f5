using Wuvi.Kit.Machines;
using Wuvi.Kit.Shooting;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>
/// The bow on its stand. It takes an arrow, dots go from balloon to balloon, and a tap shoots. Its clips are "anim1" for drawing it and
/// "anim2" for the shot.
/// </summary>
public sealed class IOCastleBow : ILauncher
{
    const float FlightSeconds = 1.2f, SecondsWithoutBalloon = 1, SecondsOfTap = 0.6f;

    /// <summary>Where the arrow rests, and where its flight begins.</summary>
    [Own] public Node bowsetposobj = null!, bowsetstartposobj = null!;

    /// <summary>The balloons, in the order in which it aims at them.</summary>
    [SetByScene] public Links<IOBowTarget> targetposition = new();

    /// <summary>Heard when it is loaded, when it shoots, and when a balloon bursts.</summary>
    [SoundKey] public string? bowloadsound, bowshotsound, ballonsound;

    Link<IOCastleBowArrow> currentbow;
    [Own] Animator? bowanim;
    double takenOutAt = double.MinValue;

    /// <summary>An arrow is on the bow.</summary>
    public bool iscarrybow { get; private set; }

    public override Aim Aim => Aim.At;

    protected override Node Muzzle => bowsetstartposobj;

    protected override IReadOnlyList<IObject> Targets => targetposition;

    public override void Init()
    {
        (id, isStatic, bowanim) = (ID.BOW, true, Get<Animator>());
        onReleaseFilter.AddInteractors(ID.BOW_ARROW);
        foreach (var balloon in targetposition) balloon.castlebow = this;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Suits(IObject thing) => thing is IOCastleBowArrow;

    public override bool Accepts(IObject thing) => !iscarrybow;

    protected override void Receive(IObject thing)
    {
        var arrow = (IOCastleBowArrow)thing;
        (iscarrybow, currentbow) = (true, arrow);
        arrow.SetParent(this);
        arrow.LocalRotation = 0;
        arrow.MoveTo(Node.ToLocal(bowsetposobj.Position), isLocal: true);
        bowanim?.Restart("anim1");
        iSystem.Audio.PlayOneShot(bowloadsound);
        // A tap on the arrow itself takes it out for a moment, and must hit what the dots have shown.
        CreatePath(Stage.Time < takenOutAt + SecondsOfTap ? pathno : 0);
    }

    /// <summary>The child takes the arrow out again.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (!iscarrybow || child != currentbow.Value) return;
        (iscarrybow, currentbow, takenOutAt) = (false, null, Stage.Time);
        bowanim?.PlayIfItHas("anim0");
        StopAiming();
    }

    /// <summary>An empty bow shows what it wants.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!iscarrybow || currentbow.Value is not { } arrow || targetposition.Count == 0)
        {
            Node.Rattle();
            foreach (var other in iSystem.Node.All<IOCastleBowArrow>()) other.Squash(-4);
            return false;
        }
        StatePathObjects(true);
        bowanim?.Restart("anim2");
        iSystem.Audio.PlayOneShot(bowshotsound);
        iscarrybow = false;
        Run(Shoot(arrow, targetposition[pathno]));
        return true;
    }

    /// <summary>The balloon bursts, and a moment later there is a new one.</summary>
    public void AfterShoot(IOBowTarget target)
    {
        target.Burst();
        iSystem.Audio.PlayOneShot(ballonsound);
        Run(BringBack(target));
    }

    /// <summary>The arrow turns little by little into the way that it flies.</summary>
    Steps Shoot(Link<IOCastleBowArrow> shot, Link<IOBowTarget> aim)
    {
        var arrow = shot.Value!;
        arrow.ToggleAllColliders(false);
        arrow.MoveTask?.Stop();
        try
        {
            int hops = 0;
            yield return Wait.For(Shoot(arrow.Node, FlightSeconds,
                way => shot.Value?.LocalRotation = Tilt(way) * Math.Min(++hops / 3f, 1)));
        }
        finally
        {
            shot.Value?.ToggleAllColliders(true);
        }
        if (shot.Value is { } landed) UseUp(landed);
        if (aim.Value is { } target) AfterShoot(target);
    }

    /// <summary>In degrees from level flight, to whichever side it shoots.</summary>
    static float Tilt(Vector2 way) => MathF.Atan2(way.Y, Math.Abs(way.X)) * 180 / MathF.PI * (way.X < 0 ? -1 : 1);

    /// <summary>Another may be in the bow or in the air by now.</summary>
    void UseUp(IOCastleBowArrow arrow)
    {
        if (currentbow.Value == arrow) currentbow = null;
        this.Swallow(arrow, arrow.MainCollider.Bounds.Centre);
        arrow.LocalRotation = 0;
    }

    Steps BringBack(Link<IOBowTarget> target)
    {
        yield return Wait.Seconds(SecondsWithoutBalloon);
        target.Value?.ComeBack();
        if (!iscarrybow) StatePathObjects(false);
    }
}
