namespace Wuvi.Kit.Seats;

/// <summary>A folding chair. It opens while somebody is carried about, and folds again if they go elsewhere: "anim1" and "anim0".</summary>
public sealed class IOClosedChair : IOChair
{
    const int totalStates = 2;

    Link<IObject> childCharacter;

    /// <summary>0 is folded, 1 open.</summary>
    public int currentState { get; private set; }

    public override void IUpdate()
    {
        base.IUpdate();
        if (childCharacter.Value == null && iSystem.IsSomebodyCarried is { } isCarried) FoldTo(isCarried ? 1 : 0);
    }

    /// <summary>Who comes back at the next visit finds it folded, and has it opened.</summary>
    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        FoldTo(1);
        childCharacter = thing;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver == childCharacter.Value) childCharacter = null;
    }

    public override bool Suits(IObject thing) => base.Suits(thing) && thing.IsCharacter;

    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) && thing.IsCharacter;

    void FoldTo(int state)
    {
        if (currentState == state) return;
        currentState = state % totalStates;
        animator?.Play($"anim{currentState}");
    }
}
