using Wuvi.Characters;

namespace Wuvi.Kit.Ways;

/// <summary>
/// A ride for people: a slide, an escalator. Whoever is dropped on it goes to its start, and from there rides on a carrier of their own,
/// so that several ride at once.
/// </summary>
public sealed class IESlideOnTrack : IEntity, ISlide
{
    const float GlideStep = 0.1f;

    /// <summary>How far below it the feet of somebody may be whom a child carries to it.</summary>
    const float Slack = 0.4f;

    const float BeforeIt = 0.6f;

    /// <summary>The template that carries one rider, with an <see cref="EscalatorChildObject"/>.</summary>
    public Template animatingParentOG = null!;

    /// <summary>Where the ride begins. The carriers hang under it.</summary>
    [Own] public Node spawnPosition = null!;

    /// <summary>Heard when somebody is taken.</summary>
    [SoundKey] public string? soundKey;

    /// <summary>Its riders sit; otherwise they stand.</summary>
    public bool sitOnHandle = true;

    /// <summary>The floor onto which they get off at its end; left out, the room's own.</summary>
    public Link<IEGroundSurface> landing;

    /// <summary>The carriers that are on their way.</summary>
    public readonly Links<EscalatorChildObject> animatingParentList = new();

    Link<IObject> leaver;

    public override Aim Aim => Aim.At;

    bool ISlide.sitOnHandle => sitOnHandle;

    public override void Init()
    {
        id = ID.SLIDE;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.BABY_CHARACTER);
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool SeemsToTake(IObject thing) => thing is not IOWrapper;

    /// <summary>Not who has just got off.</summary>
    public override bool Accepts(IObject thing) => thing != leaver.Value;

    /// <summary>Who stands on the floor in front of it stays there.</summary>
    public override float LowestFootOf(IObject thing) => Bottom - (thing.IsCarried ? Slack : 0);

    protected override void Receive(IObject thing)
    {
        var rider = (CharacterBehaviour)thing;
        rider.SetParent(this, spawnPosition);
        var start = EscalatorChildObject.PlaceOf(rider, this, spawnPosition.Position);
        rider.MoveTo(start, new LerpFunction(Easing.Linear, GlideStep) { OnFinish = OnCharacterPlaced });
        iSystem.Audio.PlayOneShot(soundKey);
    }

    public override bool Obstructs(IObject thing) => thing is { IsCarried: true } and not CharacterBehaviour
        && Node.GetAbove<IOWrapper>() is { } all && !thing.ReachesBelow(all.Bottom);

    /// <summary>What may not ride lands in front of it, and a ball bounces there.</summary>
    protected override void SendAway(IObject thing)
    {
        var all = Node.GetAbove<IOWrapper>()!;
        if (thing is not IBounces ball)
        {
            all.LetFallBefore(thing);
            return;
        }
        float foot = all.Bottom - BeforeIt;
        thing.SetParent(null);
        ball.BounceOn(foot, OwnFloor.GetZOrder(foot), Left, iSystem.scrollingListner.Right);
    }

    /// <summary>Somebody has come to the start, and the ride begins.</summary>
    public void OnCharacterPlaced(IObject character)
    {
        if (character.Parent != this) return;
        var carrier = animatingParentOG.Instantiate(spawnPosition).Get<EscalatorChildObject>()!;
        animatingParentList.Add(carrier);
        character.SetParent(this, carrier.Node);
        (carrier.slide, carrier.ch) = (this, character as CharacterBehaviour);
        carrier.TakeAlong();
    }

    /// <summary>At the end of the ride, and whenever a finger takes somebody off in the middle of it.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child.Node.LocalTurn, child.Node.LocalScale) = (0, (child as IObject)?.OwnSize ?? Vector2.One);
        DestroyEmptyAnimations();
    }

    public void DestroyEmptyAnimations()
    {
        foreach (var carrier in animatingParentList)
        {
            if (carrier.Node.HeldObjects().Count > 0) continue;
            animatingParentList.Remove(carrier);
            carrier.Node.Destroy();
        }
    }

    /// <summary>Sets somebody down who touches it still, and must not be taken for another ride.</summary>
    public void LetOff(IObject rider)
    {
        leaver = rider;
        try
        {
            rider.SetParent(null);
            // Upstairs nobody wants to be caught by a chair that stands near.
            if (landing.Value is not { } upstairs || !rider.OnHandleInteractor(upstairs)) rider.OnReleased();
        }
        finally
        {
            leaver = default;
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (animatingParentOG.Get<EscalatorChildObject>() == null)
            check.Mistake(nameof(animatingParentOG), "it has to have an EscalatorChildObject");
    }
}
