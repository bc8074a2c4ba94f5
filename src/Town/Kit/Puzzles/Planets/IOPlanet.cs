using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Puzzles.Planets;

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
