using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Magic;

/// <summary>A pill that tickles: something funny comes out of the mouth of whoever swallows it, and nothing else happens.</summary>
public class IOWierdEatableEffect : IOMouthful, ITablet
{
    const float Seconds = 4;

    /// <summary>A template with particles.</summary>
    public Template eatingEffect = null!;

    public override void Init()
    {
        base.Init();
        id = ID.TABLET;
    }

    public virtual bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour)
    {
        PlaySound("magical");
        var effect = eatingEffect.Instantiate(character.Rig["mouth"].Node);
        effect.LocalPosition = -Vector3.UnitZ;
        character.KeepFor(Seconds, effect);
        return true;
    }
}
