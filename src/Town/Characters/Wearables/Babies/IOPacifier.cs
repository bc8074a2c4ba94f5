using Wuvi.Characters.Variants;

namespace Wuvi.Characters.Wearables.Babies;

/// <summary>
/// A pacifier, seen from the side while it lies about (the clip "loose"), and from the front in a newborn's mouth ("worn").
/// </summary>
public sealed class IOPacifier : Wearable
{
    protected override int Kind => ID.BABY_PACIFIER;

    protected override bool CanBeHeld => true;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.NEW_BORN_BABY_CHARACTER);
    }

    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        base.SetParent(newParent, parentTransform);
        Get<Animator>()!.Play(IsWorn ? "worn" : "loose");
    }
}

public sealed class PacifierHandler(NewBornBabyBehaviour newborn) : AnchorHandler<IOPacifier>(newborn, "pacifier");
