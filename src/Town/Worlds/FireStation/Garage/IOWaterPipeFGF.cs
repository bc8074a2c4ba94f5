using Wuvi.Characters.Parts;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>The water pipe. It hangs on its hose, and goes home by itself: it needs a <see cref="LoosePart"/>.</summary>
public sealed class IOWaterPipeFGF : IOSimple, INeedsBothHands
{
    /// <summary>The degrees by which it tilts: to one side as it hangs, to the other as it fills.</summary>
    public float toRotate;

    /// <summary>How far its hose reaches.</summary>
    [Span] public float radius = 8;

    /// <summary>The hose on which it hangs.</summary>
    [Own] public Rope? cord;

    Vector2 initPos;
    float tilt;

    /// <summary>It is over the hole.</summary>
    public bool isFilling { get; private set; }

    public bool IsAtPost => Get<LoosePart>() is not { } part || (part.IsHome && LocalPosition == part.Home);

    public override void Init()
    {
        base.Init();
        id = ID.PIPE;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.FILLING_HOLE, ID.CHARACTER_HAND);
        initPos = Position.AsVector2();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        cord.KeepBehind(this);
    }

    public override bool OnHoverEnter(IEntity interactor) => isFilling = interactor is IOWaterFillingFGF;

    public override bool OnHover(IEntity interactor) => interactor is IOWaterFillingFGF;

    public override void OnHoverExit(IEntity interactor) => isFilling = false;

    public override Vector3 OnPositionUpdate(Vector3 position) =>
        base.OnPositionUpdate(IsSelected ? position.Within(radius, initPos) : position);

    public void RotatePipe(bool fills) => this.TiltTo(ref tilt, fills ? toRotate : 0);
}
