using Wuvi.Characters;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Magic;

/// <summary>Changes the skin of whoever holds it. When it leaves, one of its kind in the other hand takes over.</summary>
public abstract class SkinCharm : IOSimple, IActsInHand
{
    public void OnTaken(CharacterHand hand)
    {
        Enchant(hand.character);
        if (iSystem.IsRestoring) return;
        hand.PlayPoofEffect();
        PlaySound("magical");
    }

    public void OnLeft(CharacterHand hand)
    {
        if (hand.character.Hands.FirstOrDefault(other => other.Child?.GetType() == GetType())?.Child is SkinCharm kept)
            kept.Enchant(hand.character);
        else Release(hand.character);
    }

    protected abstract void Enchant(CharacterBehaviour holder);

    protected abstract void Release(CharacterBehaviour holder);
}
