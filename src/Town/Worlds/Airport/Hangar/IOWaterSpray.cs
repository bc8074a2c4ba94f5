namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Rinses dust and foam off a plane.</summary>
public sealed class IOWaterSpray() : TankSpray(ID.WATERSPRAY)
{
    /// <summary>Heard while it sprays.</summary>
    [SoundKey] public string? wateringSound;

    protected override string? WorkSound => wateringSound;

    /// <summary>"Take me": it hops on its hook.</summary>
    public void Beckon() => Run(Hop());

    protected override Steps WorkOn(IObject thing) => ((IOAirplane)thing).FadeOut();

    Steps Hop()
    {
        for (int hops = 0; hops < 4; hops++)
        {
            Squash(3);
            yield return Wait.Seconds(0.5f);
        }
    }
}
