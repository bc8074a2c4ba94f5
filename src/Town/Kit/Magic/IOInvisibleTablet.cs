using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Magic;

/// <summary>A pill: whoever swallows it vanishes for ten seconds. It does nothing to one who wears the vanishing hat.</summary>
public class IOInvisibleTablet : IOMouthful, ITablet
{
    public override void Init()
    {
        base.Init();
        id = ID.TABLET;
    }

    public virtual bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour)
    {
        PlaySound("magical");
        if ((character.wearablesData as WearablesData)?.headWearHandler.current is not { id: ID.HEAD_WEAR_SPECIAL })
            character.InvisibleToVisible();
        return isNormalBehaviour;
    }
}
