using Wuvi.Characters;

namespace Wuvi.Kit.Alarms;

/// <summary>The mat before an automatic door: it is open for whoever stands there, unless the alarm is on.</summary>
public sealed class DoorSensor : IOTapTarget
{
    /// <summary>The door that this mat opens.</summary>
    public Link<IOEmergencyDoor> door;

    bool IsAlarmOn => iSystem.Node.First<EmergencyCore>() is { isEmergency: true };

    /// <summary>By somebody's feet, and not only by a hand that passes.</summary>
    public bool IsStoodOn
    {
        get
        {
            foreach (var person in iSystem.Node.All<CharacterBehaviour>())
                if (person is { Parent: null, IsSelected: false, IsMoving: false } && IsOverlapPoint(new(person.Position.X, person.Bottom)))
                    return true;
            return false;
        }
    }

    public override void Init() => (id, isStatic) = (ID.DOORSENSOR, true);

    /// <summary>After an alarm, and when the room is entered, somebody may stand there already.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (door.Value is not { isOpen: false } shut || iSystem.IsRestoring || IsAlarmOn || !IsStoodOn) return;
        Squash();
        shut.OpenForAWhile();
    }

    /// <summary>The floor takes them, and it only notices. But during an alarm it says no.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter && IsAlarmOn;

    /// <summary>Shows what it wants: feet. It lies before whoever stands on it, and so leaves the tap to them.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()?.RestartIfItHas("hint");
        return false;
    }
}
