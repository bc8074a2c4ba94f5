using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Toys;

/// <summary>Open in state 1: after a tap, and for as long as a hand holds it.</summary>
public sealed class IOBook : IOSimpleTap, IActsInHand
{
    public override void Init()
    {
        base.Init();
        id = ID.BOOK;
    }

    public override bool OnTap(Vector2 point, int pointerId) => Parent is CharacterHand || base.OnTap(point, pointerId);

    public void OnTaken(CharacterHand hand) => ChangeTo(1);

    public void OnLeft(CharacterHand hand) => ChangeTo(0);
}
