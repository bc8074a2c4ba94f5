using Wuvi.Characters.Parts;

namespace Wuvi.Characters.Animals;

/// <summary>A small hand need not find an animal's mouth: food that is held to its body is eaten too.</summary>
public sealed class FourLeggedBody : FourLeggedPart, IMouth
{
    FourLeggedMouth? Mouth => fourLegged.Node.GetBelow<FourLeggedMouth>();

    public override void Init() => id = ID.ANIMAL_BodyPart;

    public bool OpenMouth(IObject thing) => Mouth?.OpenMouth(thing) == true;

    public override bool Suits(IObject thing) => Mouth?.Suits(thing) == true;

    public override bool Accepts(IObject thing) => Mouth?.Accepts(thing) == true;

    protected override void Receive(IObject thing) => Mouth!.OnHandleInteractee(thing);
}
