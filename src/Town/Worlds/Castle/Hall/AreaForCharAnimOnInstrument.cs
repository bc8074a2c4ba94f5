using Wuvi.Characters;

namespace Wuvi.Worlds.Castle.Hall;

/// <summary>The floor before an instrument, for as long as that plays: whoever is put down on it dances.</summary>
public sealed class AreaForCharAnimOnInstrument : IEGroundSurface
{
    /// <summary>The dances.</summary>
    public static readonly List<string> animList = [.. Enumerable.Range(1, 10).Select(number => $"dance-act_{number}")];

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
        if (someone.Bottom > ground.Top) ground.LetFall(someone, floor);
        else ground.OnHandleInteractee(someone);
        PlayCharAnim(someone);
        Node.GetAbove<IOInstrument>()!.Keep(someone);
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
