using Wuvi.Characters;
using Wuvi.Core.Barriers;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A walkway: whoever is put on it walks to the plane and gets in.</summary>
public sealed class IEWayToFlight : IEGroundSurface
{
    const string Walk = "airport/walk";
    const float SecondsBeforeWalk = 0.5f;

    /// <summary>The way, from the walkway into the plane.</summary>
    [Own] public List<Node> checkPoints = [];

    /// <summary>People become small on the way, as far as the plane is.</summary>
    public bool scaledownCharacter;

    /// <summary>Where a traveller is put first.</summary>
    [Place] public Vector2 placedPos;

    /// <summary>For how long one walks towards each point.</summary>
    public float secondsForEach = 5;

    Link<IOPlaneDoor> door;

    /// <summary>Nobody stays on it.</summary>
    public override bool IsHolder => false;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        door = iSystem.Node.First<IOPlaneDoor>();
        base.Init();
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        var person = (CharacterBehaviour)thing;
        person.SetParent(this);
        person.MoveTo(new(Node.ToWorld(new(placedPos, 0)).AsVector2() - new Vector2(0, person.FinalBox.Bottom), Node.Position.Z + localZ),
            new(Easing.Linear, IObject.LerpSpeed * Stage.TickSeconds) { OnFinish = arrived => arrived.MoveAlong(MoveToPlane(person)) });
    }

    /// <summary>Whoever was on the way sets out again.</summary>
    public override void PutBack(IObject thing) => Receive(thing);

    /// <summary>The person's own move. Nobody can be taken off the walkway, nor shut the door, until it is over.</summary>
    public Steps MoveToPlane(CharacterBehaviour person)
    {
        try
        {
            person.TouchCollider.Enabled = false;
            door.Value?.TouchCollider.Enabled = false;
            yield return Wait.Seconds(SecondsBeforeWalk);
            person.SetCharacterAnimation(Walk, -1);
            foreach (var point in checkPoints)
            {
                for (float seconds = 0; seconds <= secondsForEach; seconds += Stage.TickSeconds)
                {
                    var goal = point.Position - new Vector3(0, person.Bottom - person.Position.Y, 0);
                    person.Node.Position = Vector3.Lerp(person.Position, goal, Math.Min(1, seconds * Stage.TickSeconds));
                    yield return Wait.Frame;
                }
                if (scaledownCharacter && person.LocalScale == person.OwnSize) (person as IRestrictable).SetRestricted(true);
                door.Value?.ChangeTo(1);
            }
        }
        finally
        {
            if (!person.IsDestroyed) person.TouchCollider.Enabled = true;
            door.Value?.TouchCollider.Enabled = true;
        }
        person.SetTriggerForRandomIdleAnim();
        person.SetParent(null);
        person.OnReleased();
    }
}
