using Wuvi.Characters;
using Wuvi.Characters.States;

namespace Wuvi.Worlds.Castle;

/// <summary>
/// Plays at one tap and stops at the next. All who stand near it dance meanwhile, each a dance of her own; and before one that stands
/// fixed in the room, whoever is put down dances too.
/// </summary>
public class IOInstrument : IOSimpleTap
{
    /// <summary>Whether anybody dances to it.</summary>
    public bool playCharAnimOnInstrument = true;

    /// <summary>How far to each side people dance.</summary>
    [Span] public float _radius = 10;

    /// <summary>Just before the room's own floor.</summary>
    const float DepthOfArea = -1;

    readonly Links<CharacterBehaviour> _characters = new();
    Link<AreaForCharAnimOnInstrument> _area;

    public float LeftArea => Position.X - _radius;

    public float RightArea => Position.X + _radius;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        if (playCharAnimOnInstrument) PlayCharAnim();
        return true;
    }

    public void PlayCharAnim()
    {
        StopPlaying();
        if (currentState == 0) return;
        foreach (var someone in iSystem.Node.All<CharacterBehaviour>())
            if (IsCharacterUnderArea(someone)) _characters.Add(someone);
        if (isStatic) _area = InstantiateArea();
        AreaForCharAnimOnInstrument.PlayCharAnim(_characters, currentState == 1);
    }

    /// <summary>Everybody comes to rest, and the dance floor is gone.</summary>
    public void StopPlaying()
    {
        AreaForCharAnimOnInstrument.PlayCharAnim(_characters, play: false);
        _characters.Clear();
        if (_area.Value is not { } area) return;
        area.LetGoOfAll();
        area.Node.Destroy();
        _area = null;
    }

    /// <summary>
    /// Whoever sits, lies or is being carried stays as she is, for these dances are danced standing. A newborn only kicks.
    /// </summary>
    public bool IsCharacterUnderArea(CharacterBehaviour character)
    {
        float x = character.Position.X;
        return !character.inPalette
            && character is { IsSelected: false, id: not ID.NEW_BORN_BABY_CHARACTER, Parent: null or IEGroundSurface }
            && character.State.Name == CharacterState.STAND && ((x > LeftArea && x < Position.X) || (x > Position.X && x < RightArea));
    }

    /// <summary>As wide as its music reaches.</summary>
    public AreaForCharAnimOnInstrument InstantiateArea()
    {
        var node = new Node("dance floor", Node);
        node.Position = node.Position.SetZ(DepthOfArea);
        var area = node.Add(new AreaForCharAnimOnInstrument { localY = -0.5f * _radius });
        area.MainCollider.shape = Shape.Box(Bounds.Around(default, new(2 * _radius, 0.5f * _radius)));
        area.SetISystem(iSystem);
        return area;
    }

    /// <summary>Somebody has gone away with it.</summary>
    public override void OnUnRegistered()
    {
        StopPlaying();
        base.OnUnRegistered();
    }

    /// <summary>It may also have stopped by itself.</summary>
    protected override void AnnounceState()
    {
        base.AnnounceState();
        if (currentState == 0) StopPlaying();
    }
}

/// <summary>The floor before an instrument, for as long as that plays: whoever is put down on it dances.</summary>
public sealed class AreaForCharAnimOnInstrument : IEGroundSurface
{
    /// <summary>The dances.</summary>
    public static readonly List<string> animList = [.. Enumerable.Range(1, 10).Select(number => $"dance-act_{number}")];

    readonly Links<CharacterBehaviour> dancers = new();

    /// <summary>It keeps nothing, for it is gone when the music stops.</summary>
    public override bool IsHolder => false;

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    /// <summary>Whoever is meant for a chair does not dance.</summary>
    public override bool Accepts(IObject thing) => !thing.UnderFinger().Any(entity => entity is IOChair);

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    /// <summary>People stay on the room's own floor, so that nobody is gone with this one.</summary>
    protected override void Receive(IObject thing)
    {
        var someone = (CharacterBehaviour)thing;
        var (ground, floor) = (OwnFloor, Top + localY);
        if (someone.Bottom > ground.Top) someone.DropTo(floor, ground.GetZOrder(floor));
        else ground.OnHandleInteractee(someone);
        PlayCharAnim(someone);
        if (!dancers.Contains(someone)) dancers.Add(someone);
    }

    /// <summary>The music has stopped.</summary>
    public void LetGoOfAll()
    {
        PlayCharAnim(dancers, play: false);
        dancers.Clear();
    }

    public static string RandomAnim() => animList.GetRandomElement();

    public static void PlayCharAnim(CharacterBehaviour character) => character.SetCharacterAnimation(RandomAnim(), -1);

    /// <summary>Whoever has found something else to do meanwhile goes on with that.</summary>
    public static void PlayCharAnim(IEnumerable<CharacterBehaviour> characters, bool play)
    {
        foreach (var someone in characters)
            if (play) PlayCharAnim(someone);
            else if (animList.Contains(someone.animator.CurrentClip ?? "")) someone.SetTriggerForRandomIdleAnim();
    }
}

/// <summary>An instrument that also opens something else, such as a hollow book, and has a second thing that moves.</summary>
public sealed class IOCastleBookKeyInstrument : IOInstrument
{
    /// <summary>What moves at the first tap: from its clip "anim0" to "anim1".</summary>
    [Own] public new Animator? animator;

    /// <summary>What the tap opens too. An open one is left alone.</summary>
    public Link<IOSimpleTap> simpleTap;

    public override void Init()
    {
        base.Init();
        animator?.Play("anim0");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        if (simpleTap.Value is { CurrentState: not 1 } linked) linked.OnTap(point, pointerId);
        if (animator is { CurrentClip: "anim0" }) animator.Play("anim1");
        return true;
    }
}
