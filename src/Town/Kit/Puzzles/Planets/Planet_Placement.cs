using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Puzzles.Planets;

/// <summary>
/// The puzzle on its board, seen from near. It scatters some pieces, others each time, and pale shapes show their places.
/// </summary>
public sealed class Planet_Placement : IOTapTarget
{
    /// <summary>The pieces to be put back.</summary>
    [Own] public List<IOPlanet> planets = [];

    /// <summary>The pale shapes of the pieces, in the same order.</summary>
    [Own] public List<PlanetSilvet> silvets = [];

    /// <summary>The places of the pieces, in the same order.</summary>
    [Own] public List<IOPlanet_position> planet_position = [];

    /// <summary>Where the missing pieces lie, and so how many are missing: at most as many as there are.</summary>
    [Own] public List<Node> random_position = [];

    /// <summary>Whose game it is.</summary>
    public Link<SolarSystem_minigame> Game { get; private set; }

    public override void Init()
    {
        base.Init();
        var panel = Get<GamePanel>()!;
        panel.Opening += Placement;
        panel.Closed += () => Game.Value?.LerpUp();
    }

    public void Begin(SolarSystem_minigame game)
    {
        Game = game;
        Get<GamePanel>()!.Open();
    }

    /// <summary>Lays the puzzle out anew, whenever it comes: those that are missing jump off their places.</summary>
    public void Placement()
    {
        foreach (var shape in silvets) shape.Node.SetActive(false);
        foreach (var (piece, slot) in planets.Zip(planet_position)) piece.Settle(slot, atOnce: true);
        var missing = Enumerable.Range(0, planets.Count).ToArray();
        Stage.Random.Shuffle(missing);
        foreach (var (index, place) in missing.Zip(random_position))
        {
            silvets[index].Node.Show(true);
            planets[index].LieAt(place);
        }
    }
}
