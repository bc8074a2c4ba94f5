using Wuvi.Characters;
using Wuvi.Characters.States;

namespace Wuvi.Worlds.Castle.Hall;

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

    /// <summary>Everybody comes to rest, but for those who hear another one, and the dance floor is gone.</summary>
    public void StopPlaying()
    {
        foreach (var someone in _characters)
            if (OtherFor(someone) is { } other) other.Keep(someone);
            else AreaForCharAnimOnInstrument.PlayCharAnim([someone], play: false);
        _characters.Clear();
        _area.Value?.Node.Destroy();
        _area = null;
    }

    /// <summary>Whoever dances to it comes to rest when it stops.</summary>
    public void Keep(CharacterBehaviour dancer)
    {
        if (!_characters.Contains(dancer)) _characters.Add(dancer);
    }

    /// <summary>Another one that plays where she stands.</summary>
    IOInstrument? OtherFor(CharacterBehaviour someone) => iSystem.Node.All<IOInstrument>().FirstOrDefault(other =>
        other != this && other is { playCharAnimOnInstrument: true, currentState: 1 } && other.IsCharacterUnderArea(someone));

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
