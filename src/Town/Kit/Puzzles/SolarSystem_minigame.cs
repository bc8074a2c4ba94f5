using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Puzzles;

/// <summary>
/// A board that a tap brings near. There a few pieces lie beside their places; with the last one back it goes away, solved.
/// </summary>
public class SolarSystem_minigame : IOTapTarget, IPuzzleLock, IStartsAnew
{
    /// <summary>The board as it is seen from near: a <see cref="GamePanel"/> with this beside it.</summary>
    public Link<Planet_Placement> minigame;

    /// <summary>Heard when the last piece is in its place.</summary>
    [SoundKey] public string? SucessSound;

    /// <summary>Set off when the last piece is in its place.</summary>
    public Call? whenSolved;

    /// <summary>A hidden door that opens when the last piece is in its place, and answers taps from that on.</summary>
    public Link<IOSewerDoor> secretDoor;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (minigame.Value is not { } board) return false;
        board.Begin(this);
        return true;
    }

    public void CloseSolarSystemMiniGame() => minigame.Value?.Get<GamePanel>()?.Close();

    /// <summary>Asked whenever a piece has come to its place.</summary>
    public void EndGame()
    {
        if (minigame.Value?.planets.TrueForAll(planet => planet.IsStatic) != true) return;
        iSystem.Audio.PlayOneShot(SucessSound);
        CloseSolarSystemMiniGame();
        Reward();
    }

    /// <summary>The board has left the view, solved or not.</summary>
    public virtual void LerpUp() { }

    void IPuzzleLock.Solve() => Reward();

    void Reward()
    {
        whenSolved?.Invoke();
        if (secretDoor.Value is { cantap: false } door) door.SetTap(true);
    }
}

/// <summary>
/// The puzzle on its board, seen from near. It scatters some pieces, others each time, and pale shapes show their places.
/// </summary>
public sealed class Planet_Placement : IOTapTarget
{
    /// <summary>The pieces.</summary>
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

/// <summary>A piece: it goes back to where it lay unless it is let go over its own place.</summary>
public sealed class IOPlanet : IObject
{
    /// <summary>The number of its place.</summary>
    public int planet_number;

    /// <summary>Heard when it is picked up, and when it is let go.</summary>
    [SoundKey] public string? planetPiced, planetPlaced;

    Planet_Placement Board => Node.GetAbove<Planet_Placement>()!;

    public override void Init()
    {
        (id, isStatic) = (ID.PLANET, true);
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.PLANET_POSITION);
    }

    public override void PlayPickSound() { }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(planetPiced);
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>It stays on its board.</summary>
    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(Board.MainCollider.Bounds.Nearest(position));

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (!isStatic) iSystem.Audio.PlayOneShot(planetPlaced);
        return base.OnPointerUp(point, pointerId);
    }

    protected override void OnTakenBy(IEntity holder) => Board.Game.Value?.EndGame();

    /// <summary>From now on it is in its place, and no finger moves it.</summary>
    internal void Settle(IOPlanet_position slot, bool atOnce)
    {
        SetParent(slot);
        isStatic = true;
        this.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce);
    }

    internal void LieAt(Node place)
    {
        isStatic = false;
        var home = Get<LoosePart>()!;
        home.Home = home.HomeParent!.ToLocal(place.Position).SetZ(home.Home.Z);
        home.GoHome();
    }
}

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

/// <summary>The pale shape of a piece that is missing.</summary>
public sealed class PlanetSilvet : IOTapTarget;

/// <summary>The close button of a puzzle's board.</summary>
public sealed class CloseSolarSystemMiniGame : IPanelCloser
{
    /// <summary>The puzzle to close; left out, whichever has brought the board.</summary>
    public Link<SolarSystem_minigame> minigame;

    protected override void TellOwner() =>
        (minigame.Value ?? Node.GetAbove<Planet_Placement>()?.Game.Value)?.CloseSolarSystemMiniGame();
}
