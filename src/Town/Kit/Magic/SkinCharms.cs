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

/// <summary>Colours the skin of whoever holds it.</summary>
public sealed class IOChangeSkinColor : SkinCharm
{
    /// <summary>What the holder's skin fades to.</summary>
    public Tint skinColor = Tint.White;

    /// <summary>Who comes back keeps the colour that was saved: a second wand or a sweet may have changed it since.</summary>
    protected override void Enchant(CharacterBehaviour holder)
    {
        if (!iSystem.IsRestoring || !holder.skinData.bodyColorHandler.HasBeenColoured) holder.ChangeSkinColor(skinColor);
    }

    protected override void Release(CharacterBehaviour holder) => holder.ChangeSkinColorToOriginal();
}

/// <summary>Patterns the skin of whoever holds it.</summary>
public sealed class ChangeSkinTexture : SkinCharm
{
    /// <summary>An opaque tile that is repeated over the holder's skin.</summary>
    public Sprite texture = null!;

    protected override void Enchant(CharacterBehaviour holder) => holder.weirdBehaviour.ChangeSkinTexture(texture);

    protected override void Release(CharacterBehaviour holder) => holder.weirdBehaviour.ChangeToDefault();
}
