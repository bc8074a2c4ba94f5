namespace Wuvi.Characters.Animals;

/// <summary>An animal that a hand can hold. In its basket, and on any other seat, it takes a nap.</summary>
public class PetBehaviour : Animal
{
    public const string Nap = "nap";

    protected override string Pose => Parent is IOChair ? Nap : Rest;

    public override void Init()
    {
        base.Init();
        id = ID.PET;
        onReleaseFilter.AddInteractors(
            ID.CHARACTER_HAND, ID.GROUNDSURFACE, ID.CHAIR, ID.TROLLEY, ID.SWIMMINGPOOL, ID.SPATUB, ID.TRAMPOLINE);
    }
}
