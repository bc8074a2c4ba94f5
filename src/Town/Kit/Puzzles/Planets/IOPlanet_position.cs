namespace Wuvi.Kit.Puzzles.Planets;

/// <summary>The place of the piece with its number.</summary>
public sealed class IOPlanet_position : IOTapTarget
{
    /// <summary>The number of the piece that belongs here.</summary>
    public int position_number;

    public override void Init()
    {
        base.Init();
        id = ID.PLANET_POSITION;
    }

    public override bool Suits(IObject thing) => thing is IOPlanet piece && piece.planet_number == position_number;

    public override bool SeemsToTake(IObject thing) => thing is IOPlanet;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => ((IOPlanet)thing).Settle(this, atOnce: false);
}
