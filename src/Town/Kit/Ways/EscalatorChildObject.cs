using Wuvi.Characters;

namespace Wuvi.Kit.Ways;

/// <summary>
/// Carries one rider along a track. The clip "idle" leads its part <see cref="step"/>, and it follows with the rider, who can be touched
/// where they are seen. The clip ends with the event OnAnimationEnd.
/// </summary>
public sealed class EscalatorChildObject : Component, ILateUpdates
{
    const float GlideStep = 0.1f, FarthestBefore = 3, FarthestBeside = 4, FloorBefore = -10, LeastFloor = 0.1f;
    const int Tries = 12;

    /// <summary>Who stands right behind somebody is hidden.</summary>
    static readonly Vector2 BesideCounts = new(1, 0.3f);

    /// <summary>At the end of the ride the rider goes into the drawer of people, and not onto the floor.</summary>
    public bool onAnimationEndPlacedCharacterOnpalette;

    /// <summary>Where on it the rider sits, or stands; a third number is the depth.</summary>
    [Place] public Vector3 localPos = new(0, 1.5f, -0.1f);

    /// <summary>A bare part, which the clip moves and turns.</summary>
    [Own] public Node step = null!;

    float heading = 1;

    public Link<CharacterBehaviour> ch { get; set; }

    public Link<IESlideOnTrack> slide { get; set; }

    InteractiveSystem isystem => Node.GetAbove<InteractiveSystem>()!;

    /// <summary>Where somebody has to be so that the seat of the trousers, or the feet, are at that place.</summary>
    public static Vector3 PlaceOf(CharacterBehaviour rider, IESlideOnTrack track, Vector3 place)
    {
        string pose = track.characterAnimNameOnHandlingCharacter.FirstOrDefault() ?? "sit";
        var touching = track.sitOnHandle
            ? rider.Rig.PlaceIn(pose, "hips", CharacterBehaviour.SeatOfTrousers) : new(0, rider.FinalBox.Bottom);
        return place - new Vector3(touching, 0);
    }

    /// <summary>The rider is on it. That counts as the rider's own move, which a finger ends.</summary>
    public void TakeAlong()
    {
        if (ch.Value is not { } rider || slide.Value is not { } track) return;
        rider.LocalPosition = PlaceOf(rider, track, localPos);
        rider.MoveAlong(WhileAboard());

        Steps WhileAboard()
        {
            while (rider.Node.Parent == Node) yield return Wait.Frame;
        }
    }

    public void LateUpdate()
    {
        var place = new Vector3(step.Pose.Move, 0);
        if (place.X != Node.LocalPosition.X) heading = MathF.Sign(place.X - Node.LocalPosition.X) * MathF.Sign(Node.Parent!.Scale.X);
        if (place != Node.LocalPosition) Node.LocalPosition = place;
        if (step.Pose.Turn != Node.LocalTurn) Node.LocalTurn = step.Pose.Turn;
    }

    /// <summary>For the clip's events.</summary>
    public void PlaySound(string key) => slide.Value?.PlaySound(key);

    /// <summary>For the end of the clip. A finger may have taken the rider off in this very tick.</summary>
    public void OnAnimationEnd()
    {
        if (ch.Value is { } rider && rider.Node.Parent == Node) PlacedRamdomly(rider);
    }

    /// <summary>
    /// Off it, the way that the ride went and a little towards the viewer; of a few places the one farthest from everybody.
    /// </summary>
    public void PlacedRamdomly(CharacterBehaviour character)
    {
        if (onAnimationEndPlacedCharacterOnpalette)
        {
            // Whoever gets off stands.
            character.SetParent(null);
            isystem.gameplay.palette?.content.OnCharacterDropped(character);
            return;
        }
        if (slide.Value?.landing.Value is { } upstairs)
        {
            StepOnto(upstairs, character);
            return;
        }
        // Never where the child would have to look for them.
        float inSight = isystem.CameraPosition.X + isystem.cameraSize.X / 2 - IEMainGround.HandleCorner - character.FinalBox.Right;
        float room = Math.Clamp(inSight - character.Position.X, 0, FarthestBeside);
        float lowest = character.OwnFloor.bottomLimit + LeastFloor - character.FinalBox.Bottom;
        var others = isystem.Objects.Where(other => other.IsCharacter && other != character)
            .Select(other => other.Position.AsVector2()).ToList();
        var place = Enumerable.Range(0, Tries).Select(_ => SomewhereBefore(character.Position.AsVector2(), lowest, room))
            .MaxBy(place => others.Select(other => ((other - place) * BesideCounts).Length()).DefaultIfEmpty().Min());
        character.MoveTo(new(place, FloorBefore), new LerpFunction(Easing.Linear, GlideStep) { OnFinish = PlacedCharacter });
    }

    /// <summary>Lets the rider get off at that place.</summary>
    public void PlacedCharacter(IObject character) => slide.Value?.LetOff(character);

    /// <summary>A few steps farther the way that the ride went, where there is most room.</summary>
    void StepOnto(IEGroundSurface floor, CharacterBehaviour character)
    {
        float end = Math.Clamp(character.Position.X, floor.Left, floor.Right), halfWidth = character.Width / 2;
        var others = floor.Node.HeldObjects().FindAll(other => other.IsCharacter).Select(other => other.Position.X).ToList();
        float x = Enumerable.Range(0, Tries).Select(_ => Somewhere())
            .MaxBy(x => others.Select(other => Math.Abs(other - x)).DefaultIfEmpty().Min());
        var place = character.PositionAfterSettingBottom(floor.Top + floor.localY + LeastFloor).SetX(x);
        character.SetTriggerForRandomIdleAnim();
        character.MoveTo(place, new LerpFunction(Easing.Linear, GlideStep) { OnFinish = PlacedCharacter });

        float Somewhere()
        {
            float beside = heading * (halfWidth + Stage.RandomBetween(0, FarthestBeside));
            return Math.Clamp(end + beside, floor.Left + halfWidth, floor.Right - halfWidth);
        }
    }

    /// <summary>The way that the ride went; and back again as far as there is no room in sight, or all would stand in one spot.</summary>
    Vector2 SomewhereBefore(Vector2 end, float lowest, float room)
    {
        var (least, most) = heading > 0 ? (room - FarthestBeside, room) : (-FarthestBeside, 0);
        return new(end.X + Stage.RandomBetween(least, most), Math.Max(lowest, end.Y - Stage.RandomBetween(0, FarthestBefore)));
    }
}
