using Wuvi.Characters;
using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Shows;

/// <summary>A stand for one person, who glides to its mark and strikes a pose there.</summary>
public sealed class CharacterStandingSurface : IOTapTarget
{
    /// <summary>The mark for the feet; a third number is the depth.</summary>
    [Place] public Vector3 standPosition;

    /// <summary>Somebody who strikes the same pose; may be left out. A tap on them begins the pose again.</summary>
    public Link<Animator> skeletonAnimator;

    /// <summary>The poses, one of which is chosen.</summary>
    public List<string> animationName = [];

    /// <summary>How long it is held.</summary>
    public float poseSeconds = 2;

    Link<CharacterBehaviour> character;
    TimedTask? posing;

    /// <summary>Raised when somebody has reached the mark, and when they leave.</summary>
    public event Action<CharacterBehaviour>? OnCharacterPlaced, OncharacterRemoved;

    public override bool IsHolder => true;

    /// <summary>Whoever is let go a little above it must not stand behind it.</summary>
    public override Aim Aim => Aim.Into;

    public override float CatchHeight => 1;

    public override void Init()
    {
        (id, isStatic) = (ID.GROUND, true);
        // Touches are for what lies behind it, such as a toy in the sand where people dig.
        TouchCollider.Enabled = false;
        if (skeletonAnimator.Value?.Get<IOSimpleTap>() is { } partner) partner.OnTapped += PoseAgain;
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    /// <summary>It says no to animals.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || thing.WantsToJoinIn(this);

    public override bool Accepts(IObject thing) => character.Value == null;

    protected override void Receive(IObject thing)
    {
        var someone = (CharacterBehaviour)thing;
        someone.SetParent(this);
        character = someone;
        var mark = Node.ToWorld(standPosition);
        var feet = Node.ToLocal(someone.PositionAfterSettingBottom(mark.Y).SetX(mark.X));
        var glide = new LerpFunction(Easing.EaseOutCubic, 0.05f) { OnFinish = OnStandPositionReached };
        someone.MoveTo(feet.SetZ(standPosition.Z), glide, isLocal: true);
    }

    public void OnStandPositionReached(IObject arrived)
    {
        if (character.Value is not { } someone || someone != arrived) return;
        OnCharacterPlaced?.Invoke(someone);
        posing = Run(Pose());
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (character.Value is not { } leaver || leaver != child) return;
        if (posing is { IsRunning: true })
        {
            posing.Stop();
            skeletonAnimator.Value?.Play("Idle");
        }
        (character, posing) = (null, null);
        leaver.SetTriggerForRandomIdleAnim();
        OncharacterRemoved?.Invoke(leaver);
    }

    void PoseAgain()
    {
        if (posing == null || character.Value is not { } someone) return;
        posing.Stop();
        someone.SetTriggerForRandomIdleAnim();
        posing = Run(Pose());
    }

    Steps Pose()
    {
        yield return Wait.Frame;
        if (character.Value is not { } someone || animationName.Count == 0) yield break;
        string pose = animationName.GetRandomElement();
        someone.Perform(pose, poseSeconds);
        skeletonAnimator.Value?.Play(pose);
        yield return Wait.Seconds(poseSeconds);
        // A tap may have had the partner do something else meanwhile.
        if (skeletonAnimator.Value is { } partner && partner.CurrentClip == pose) partner.Play("Idle");
    }
}
