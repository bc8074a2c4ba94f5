using Wuvi.Characters;
using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Playground;

/// <summary>One half of a tennis court: a mark for one player, who is ready with a racket in the hand.</summary>
public sealed class TennisCourt : IOTapTarget
{
    /// <summary>From the beginning of a stroke until the racket meets the ball.</summary>
    public const float StrokeSeconds = 0.2f;

    const float HurryPerTick = 5;
    const string Ready = "playground/tennis-ready", Stroke = "playground/tennis-stroke", StrokeOfArm = "playground/tennis-arm";

    /// <summary>Where the player's feet go.</summary>
    [Own] public Node content = null!;

    /// <summary>The mark: seen while somebody is carried about who could play, and while somebody does.</summary>
    [Own] public SpriteRenderer footSpriteRenderer = null!;

    /// <summary>Its player looks to the left, over the net.</summary>
    public bool facesLeft;

    Link<CharacterBehaviour> character;
    Link<IORacket> heldRacket;
    bool isReady;

    /// <summary>The racket in the player's hand.</summary>
    public IORacket? racket => heldRacket;

    public bool IsReady => isReady;

    /// <summary>Its player stands on the mark.</summary>
    public bool HasLanded => character.Value is { IsMoving: false };

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    /// <summary>
    /// The hand of the player on whom the child lets go of that thing: the nearest free one, for a racket the one before the face; or one
    /// that is made free.
    /// </summary>
    public static Landing? HandFor(IObject thing, bool canMakeRoom)
    {
        if (!thing.IsCarried) return null;
        var player = thing.GetCastedInteractors().Concat(thing.UnderFinger()).OfType<CharacterBehaviour>()
            .FirstOrDefault(person => person.Parent is TennisCourt court && (thing is not IORacket || court.racket == null));
        // Both players look over the net, and their left hand is the one before the face.
        var hands = player?.Hands.OrderByDescending(hand => thing is IORacket && hand.isLeftHand)
            .ThenBy(hand => Vector2.Distance(hand.Node.Position.AsVector2(), thing.Position.AsVector2())).ToList() ?? [];
        if (hands.Find(thing.CanBeGivenTo) is { } free)
            return new("is given to a player's", Fate.Taken, free, () => thing.OnHandleInteractor(free));
        if (!canMakeRoom || hands.Count == 0 || hands.Exists(hand => hand.Child == null)) return null;
        return new("makes room in a player's", Fate.Taken, hands[0], () =>
        {
            hands[0].RemoveItemFromHand();
            if (!thing.OnHandleInteractor(hands[0])) player!.LetFallBefore(thing);
        });
    }

    public override void Init()
    {
        (id, isStatic) = (ID.TENNIS_COURT, true);
        TouchCollider.Enabled = false;
        ShowMark(false);
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => content.HeldObjects().Count == 0;

    /// <summary>It says no to a newborn too, who cannot play yet.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    protected override void Receive(IObject thing)
    {
        var player = (CharacterBehaviour)thing;
        character = player;
        ShowMark(true);
        var feet = content.Position;
        var place = player.PositionAfterSettingBottom(feet.Y).SetX(feet.X).SetZ(OwnFloor.GetZOrder(feet.Y));
        bool comesFromBelow = player.ReachesBelow(Bottom);
        player.SetParent(this, content);
        player.MoveTo(place, comesFromBelow
            ? new LerpFunction(Easing.Linear, HurryPerTick * Stage.TickSeconds)
            : new LerpFunction(Easing.EaseOutBounce, Stage.TickSeconds));
    }

    public override void IUpdate()
    {
        if (character.Value == null && iSystem.IsSomebodyCarried is { } isCarried) ShowMark(isCarried);
    }

    public override void OnChildAttached(IEntity child)
    {
        if (child != character.Value) return;
        if (facesLeft) character.Value!.LocalScale = new Vector2(-1, 1) * character.Value!.OwnSize;
        foreach (var hand in character.Value!.Hands)
        {
            hand.OnChildAddedCallback += OnRacketAdded;
            hand.OnChildRemovedCallback += OnRacketRemoved;
        }
        OnRacketAdded();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != character.Value) return;
        foreach (var hand in character.Value!.Hands)
        {
            hand.OnChildAddedCallback -= OnRacketAdded;
            hand.OnChildRemovedCallback -= OnRacketRemoved;
        }
        Rest();
        if (facesLeft) character.Value.LocalScale = character.Value.OwnSize;
        (isReady, heldRacket, character) = (false, null, null);
    }

    /// <summary>Its player waits for the ball, keen and on the toes.</summary>
    public void Await() => Do(Ready);

    /// <summary>Its player strikes: the ball is there <see cref="StrokeSeconds"/> later.</summary>
    public void Strike()
    {
        Do(Stroke);
        if (character.Value is { } player && racket?.Parent is CharacterHand { isLeftHand: true })
            player.animator.Restart(StrokeOfArm, CharacterBehaviour.LEFT_HAND_ANIM_LAYER);
    }

    /// <summary>The rally is over.</summary>
    public void Rest()
    {
        if (character.Value is { } player && IsPlaying(player)) player.SetTriggerForRandomIdleAnim();
    }

    static bool IsPlaying(CharacterBehaviour player) => player.animator.CurrentClip is Ready or Stroke;

    /// <summary>Whoever is busy goes on with that.</summary>
    void Do(string clip)
    {
        if (character.Value is { } player && (player.IsIdle || IsPlaying(player))) player.SetCharacterAnimation(clip, -1);
    }

    void OnRacketAdded()
    {
        if (heldRacket.Value != null || character.Value is not { } player) return;
        heldRacket = player.Hands.Select(hand => hand.Child).OfType<IORacket>().FirstOrDefault();
        isReady = heldRacket.Value != null;
    }

    /// <summary>The other hand may have a racket as well, or it was only a cup that left.</summary>
    void OnRacketRemoved()
    {
        (isReady, heldRacket) = (false, null);
        OnRacketAdded();
    }

    void ShowMark(bool shown)
    {
        var tint = Tint.White.Faded(shown ? 1 : 0);
        if (footSpriteRenderer.tint != tint) footSpriteRenderer.tint = tint;
    }
}
