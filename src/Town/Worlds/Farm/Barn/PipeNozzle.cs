using Wuvi.Characters.Animals;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>
/// The end of the tank's hose. It can be hung on a full can; let go anywhere else it goes back to its hook, and a full can that stands
/// under that has it too.
/// </summary>
public sealed class PipeNozzle : IOSimple
{
    /// <summary>How far it can be pulled.</summary>
    [Span] public float radius = 6;

    /// <summary>Where the milk goes.</summary>
    [Own] public MilkTank tank = null!;

    public override void Init()
    {
        id = ID.PIPE_NOZZLE;
        onReleaseFilter.AddInteractors(ID.MILK_CAN);
        StartPosition = Position;
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(this.OnItsCord(position, radius));

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId && !TouchesFullCan)
        {
            var here = Position;
            Position = StartPosition;
            if (!TouchesFullCan)
            {
                Position = here;
                // She would like a can.
                GetCastedInteractors().OfType<FourLeggedBehaviour>().FirstOrDefault()?.ShowRefusal();
            }
        }
        return base.OnPointerUp(point, pointerId);
    }

    public void NozzleAttached() => tank.StartMachine();

    bool TouchesFullCan => GetCastedInteractors().Any(entity => entity is FillCan { isCanFilled: true });
}
