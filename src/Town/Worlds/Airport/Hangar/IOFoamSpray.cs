namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Covers a plane with foam.</summary>
public sealed class IOFoamSpray() : TankSpray(ID.FOAM)
{
    /// <summary>The foam that swims on its water.</summary>
    [Own] public Node foamTransform = null!;

    /// <summary>Heard while it sprays.</summary>
    [SoundKey] public string? foamingSound;

    protected override string? WorkSound => foamingSound;

    protected override Node? AlsoMoves => foamTransform;

    protected override Steps WorkOn(IObject thing) => ((IOAirplane)thing).FoamAlpha();
}
