using Wuvi.Characters;

namespace Wuvi.Kit.Magic;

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
