using Wuvi.Kit.Stacks;

namespace Wuvi.Worlds.Airport;

/// <summary>A hand bag: open in state 0, shut in state 1. In a plane's overhead bin it is shut, and stays so.</summary>
public sealed class AP2_IOBag : IOBag
{
    const int Shut = 1;

    protected override int OpenState => 0;

    bool IsStowed => Parent is { id: ID.AirplaneShelf };

    public override void Init()
    {
        base.Init();
        id = ID.BAG;
        onReleaseFilter.AddInteractors(ID.CHAIR, ID.AirplaneShelf, ID.CONVEYOR_BELT);
    }

    public override bool OnTap(Vector2 point, int pointerId) => !IsStowed && base.OnTap(point, pointerId);

    public override void PlayGroundHitSound() => iSystem.Audio.PlayOneShot("heavy object drop");

    public override void PlayPickSound() => iSystem.Audio.PlayOneShot("pick up");

    protected override void OnTakenBy(IEntity holder)
    {
        if (holder.id == ID.AirplaneShelf) ChangeTo(Shut);
    }
}
