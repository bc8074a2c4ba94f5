using Wuvi.Characters;
using Wuvi.Characters.Animals;
using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Toys;

/// <summary>
/// Up to three people or toys bounce on it side by side. It saves the toys; the palette brings the people back.
/// </summary>
public abstract class BouncingMat : IOTapTarget, IRunsUntilStopped
{
    const int Places = 9;

    /// <summary>After so many landings a jumper goes on in silence, for the sake of the parents.</summary>
    const int HeardLandings = 6;

    /// <summary>How near to its rest height a jumper counts as landed.</summary>
    const float Landed = 0.25f;

    /// <summary>Whoever is held by the head over the mat has the feet this far below it.</summary>
    const float Dangling = 0.6f;

    /// <summary>How far above the mat they rise.</summary>
    [Span] public float jumpHeight = 2;

    /// <summary>How many have room on it.</summary>
    public int mostJumpers = 3;

    /// <summary>Only people may bounce on it, and no toys.</summary>
    public bool characterOnly;

    /// <summary>The height of the mat, from its pivot.</summary>
    [Span] public float matHeight;

    /// <summary>Heard at each landing.</summary>
    [SoundKey] public string? landingSound;

    [Own] protected Animator? animator;

    readonly Links<IObject> child = new();

    /// <summary>In the order in which they came.</summary>
    public Links<IObject> Jumpers => child;

    public override Aim Aim => Aim.Into;

    /// <summary>As high as they jump, for there they are let go and found again.</summary>
    public override float CatchHeight => jumpHeight;

    public override bool KeepsTheTouched => true;

    public override bool IsHolder => true;

    public override void Init()
    {
        base.Init();
        (id, animator) = (ID.TRAMPOLINE, Get<Animator>());
    }

    public override bool Suits(IObject thing) => !characterOnly || thing.IsCharacter;

    public override bool Accepts(IObject thing) => child.Count < mostJumpers;

    public override float LowestFootOf(IObject thing) => Bottom - Dangling;

    /// <summary>It comes down onto the mat below it, beside those who are there.</summary>
    protected override void Receive(IObject jumper)
    {
        var others = child.ToList();
        jumper.SetParent(this);
        child.Add(jumper);
        float x = jumper.Beside(this, others: others);
        var place = jumper.PositionAfterSettingBottom(Node.Position.Y + matHeight).SetX(x);
        var rest = Node.ToLocal(place).SetZ(-0.3f - others.Count * 0.1f);
        jumper.MoveTo(rest, isLocal: true);
        Run(Jump(jumper, rest));
    }

    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    protected override void SendAway(IObject thing)
    {
        if (!this.LetFallBeside(thing)) base.SendAway(thing);
    }

    /// <summary>It says no to a horse.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || thing.WantsToJoinIn(this);

    /// <summary>Its bounce finds out by itself.</summary>
    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is IObject jumper) child.Remove(jumper);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Give(isHeard: true);
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    /// <summary>Everybody gets off.</summary>
    void IRunsUntilStopped.Stop()
    {
        foreach (var jumper in child.ToList()) this.LetFallBefore(jumper);
    }

    /// <summary>Bounces up to that height above its rest, which is in the mat's own space, until it leaves.</summary>
    protected Steps Jump(Link<IObject> jumper, Vector3 rest)
    {
        while (jumper.Value is { IsMoving: true }) yield return Wait.Frame;
        bool isArmed = true;
        int landings = 0;
        for (float time = 0; jumper.Value is { } one && one.Parent == this; time += Stage.TickSeconds)
        {
            // From 1 on the mat to 0 at the top, and back, in two seconds.
            float way = 1 - Math.Abs((time + 1) % 2 - 1);
            float height = jumpHeight * (1 - way * way);
            one.LocalPosition = rest + new Vector3(0, height, 0);
            bool isLanded = height < Landed;
            if (isLanded && isArmed) Land(one, isHeard: landings++ < HeardLandings);
            isArmed = !isLanded;
            if (isLanded && CountLanding(one)) yield break;
            yield return Wait.Frame;
        }
    }

    /// <summary>Asked in every tick that somebody is down on the mat. True ends the bounce.</summary>
    protected virtual bool CountLanding(IObject jumper) => false;

    void Land(IObject jumper, bool isHeard)
    {
        ((jumper as CharacterBehaviour)?.animator ?? (jumper as PetBehaviour)?.animator)?.Restart("JumpingAtPlace");
        Give(isHeard);
    }

    void Give(bool isHeard)
    {
        animator?.Restart("anim0");
        if (isHeard) iSystem.Audio.PlayOneShot(landingSound);
    }
}
