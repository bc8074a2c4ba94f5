using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Worlds.Castle.Hall;

/// <summary>A row of places for balloons. While each has its own, a hidden door is open.</summary>
public sealed class IOBallHolderManager : IObject
{
    /// <summary>The places for the balloons.</summary>
    [Own] public List<IOBallHolder> ballHolders = [];

    /// <summary>The door that is open while each balloon is in its place.</summary>
    [SetByScene] public Link<IOSewerDoor> _sewerDoor;

    public override void Init() { }

    public void CheckAllBallPlaced() => _sewerDoor.Value?.SetTap(ballHolders.TrueForAll(holder => holder.IsRight));

    /// <summary>Opens the hidden door if every ball is in its place. For others to call.</summary>
    public void BallPlaced() => CheckAllBallPlaced();
}
