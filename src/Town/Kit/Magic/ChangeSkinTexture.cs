using Wuvi.Characters;

namespace Wuvi.Kit.Magic;

/// <summary>Patterns the skin of whoever holds it.</summary>
public sealed class ChangeSkinTexture : SkinCharm
{
    /// <summary>An opaque tile that is repeated over the holder's skin.</summary>
    public Sprite texture = null!;

    protected override void Enchant(CharacterBehaviour holder) => holder.weirdBehaviour.ChangeSkinTexture(texture);

    protected override void Release(CharacterBehaviour holder) => holder.weirdBehaviour.ChangeToDefault();
}
