using Wuvi.Characters;

namespace Wuvi.Kit.Shows;

/// <summary>
/// A part of the floor on which people dance while something is switched on. "characterAnimNameOnHandlingCharacter" names the dances, and
/// "characterAnimDurationOnHandlingCharacter" the seconds; -1 goes on until the music stops.
/// </summary>
public sealed class IOStateChangeAreaAnimation : IEntity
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

    public void ChangeCharacterAnimState()
    {
        foreach (var someone in characters)
            if (objectState.Value is { CurrentState: 0 }) someone.SetTriggerForRandomIdleAnim();
            else if (IsOn)
                someone.SetCharacterAnimation(
                    characterAnimNameOnHandlingCharacter.GetRandomElement(), characterAnimDurationOnHandlingCharacter);
    }

    /// <summary>While it is off the floor takes them, but they belong here all the same, and dance when it is switched on.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not CharacterBehaviour someone) return false;
        var (ground, floor) = (iSystem.mainGround, Node.Position.Y + groundY);
        if (IsOn && someone.Bottom > floor) someone.DropTo(floor, ground.GetZOrder(floor));
        else ground.OnHandleInteractee(someone);
        someone.SetParent(this);
        characters.Add(someone);
        return IsOn;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is CharacterBehaviour leaver && characters.Remove(leaver)) leaver.SetTriggerForRandomIdleAnim();
    }

    protected override void Check(SettingsCheck check)
    {
        if (characterAnimNameOnHandlingCharacter.Count == 0)
            check.Mistake(nameof(characterAnimNameOnHandlingCharacter), "it needs at least one clip for the people in it");
    }
}
