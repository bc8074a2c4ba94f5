using Wuvi.Characters.Wearables.Babies;

namespace Wuvi.Characters.Parts;

/// <summary>A newborn's mouth eats nothing. A pacifier goes on to its slot, so that it is saved however it came.</summary>
public sealed class BabyMouth : CharacterMouth
{
    protected override bool CanEat => false;

    public override void Init() => id = ID.NEW_BORN_BABY_MOUTH;

    public override bool Suits(IObject thing) => thing is IOPacifier && character.Suits(thing);

    public override bool Accepts(IObject thing) => character.Accepts(thing);

    protected override void Receive(IObject thing) => character.OnHandleInteractee(thing);
}
