using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Toys;

/// <summary>A book, open in state 1: after a tap, and for as long as a hand holds it.</summary>
public class IOBook : IOSimpleTap, IActsInHand
{
    /// <summary>Its two looks, in place of clips.</summary>
    [Own] public Node? openstate, closedstate;

    public override void Init()
    {
        if (openstate != null && closedstate != null) States = [closedstate, openstate];
        base.Init();
        id = ID.BOOK;
    }

    public override bool OnTap(Vector2 point, int pointerId) => Parent is CharacterHand || base.OnTap(point, pointerId);

    public void Changestate() => ChangeTo(1 - CurrentState);

    public void OnTaken(CharacterHand hand) => ChangeTo(1);

    public void OnLeft(CharacterHand hand) => ChangeTo(0);
}
