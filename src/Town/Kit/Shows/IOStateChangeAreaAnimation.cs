using Wuvi.Characters;

namespace Wuvi.Kit.Shows;

/// <summary>
/// A part of the floor on which people dance while something is switched on. "characterAnimNameOnHandlingCharacter" names the dances, and
/// "characterAnimDurationOnHandlingCharacter" the seconds; -1 goes on until the music stops.
/// </summary>
public sealed class IOStateChangeAreaAnimation : IEntity, IUpdates
{
    /// <summary>How far above the node its floor begins.</summary>
    [Span] public float groundY;

    /// <summary>What rules it: 1 is on, 0 off.</summary>
    public Link<IOSimpleTap> objectState;

    readonly Links<CharacterBehaviour> characters = new();

    bool IsOn => objectState.Value is { CurrentState: 1 };

    public override void Init()
    {
        id = ID.AREAANIMATION;
        objectState.Value?.OnTapped += ChangeCharacterAnimState;
    }

    /// <summary>
    /// Whoever stands there belongs there, also those whom the floor has taken while it was off. Before the room is ready, somebody may
    /// still be on the way back into an arm.
    /// </summary>
    void IUpdates.Update()
    {
        if (!iSystem.IsReady) return;
        foreach (var someone in iSystem.Node.All<CharacterBehaviour>())
        {
            if (someone is not { Parent: null, IsSelected: false, IsMoving: false } || !someone.IsOverlapAABB(this)) continue;
            Admit(someone);
            if (IsOn) Dance(someone);
        }
    }

    public void ChangeCharacterAnimState()
    {
        foreach (var someone in characters)
            if (objectState.Value is { CurrentState: 0 }) someone.SetTriggerForRandomIdleAnim();
            else if (IsOn) Dance(someone);
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => IsOn;

    protected override void Receive(IObject thing)
    {
        var (ground, floor) = (OwnFloor, Node.Position.Y + groundY);
        if (thing.Bottom > floor) ground.LetFall(thing, floor);
        else ground.OnHandleInteractee(thing);
        Admit((CharacterBehaviour)thing);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is CharacterBehaviour leaver && characters.Remove(leaver)) leaver.SetTriggerForRandomIdleAnim();
    }

    void Dance(CharacterBehaviour someone) =>
        someone.Perform(characterAnimNameOnHandlingCharacter.GetRandomElement(), characterAnimDurationOnHandlingCharacter);

    void Admit(CharacterBehaviour someone)
    {
        someone.SetParent(this);
        characters.Add(someone);
    }

    protected override void Check(SettingsCheck check)
    {
        if (characterAnimNameOnHandlingCharacter.Count == 0)
            check.Mistake(nameof(characterAnimNameOnHandlingCharacter), "it needs at least one clip for the people in it");
    }
}
