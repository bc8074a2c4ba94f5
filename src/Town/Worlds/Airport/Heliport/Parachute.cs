namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>Hangs over somebody who floats down, until that has landed or a finger has caught it.</summary>
public sealed class Parachute : Component, IUpdates
{
    const float SecondsInTheAir = 5, Shoulders = 1.35f;

    Link<IObject> rider;

    /// <summary>From high above the room, slowly, onto that place of the floor.</summary>
    public static void LetDown(Template parachute, IObject someone, Vector2 foot)
    {
        var room = someone.GetISystem()!;
        var place = room.FloorAt(foot.Y).PlaceOn(someone, foot);
        someone.Node.Position = place.SetY(room.scrollingListner.Top);
        someone.MoveTo(place, new LerpFunction(Easing.EaseOutQuad, Stage.TickSeconds / SecondsInTheAir) { OnFinish = Land });
        parachute.Instantiate(someone.Node, someone.Node.Position + new Vector3(0, Shoulders, 0.02f)).Get<Parachute>()!.rider = someone;
    }

    public void Update()
    {
        if (rider.Value is not { IsMoving: true, IsSelected: false }) Node.Destroy();
    }

    static void Land(IObject someone)
    {
        someone.PlayGroundHitSound();
        someone.Squash();
    }
}
