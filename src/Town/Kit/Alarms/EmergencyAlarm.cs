using Wuvi.Kit.Holders;
using Wuvi.Palette;

namespace Wuvi.Kit.Alarms;

/// <summary>A pedestal for one statue. Taking the statue sets off the alarm, and when all are back it falls silent.</summary>
public sealed class EmergencyAlarm : IOTapTarget
{
    /// <summary>Where the statue's foot stands; a third number is its depth.</summary>
    [Place] public Vector3 statuePosition;

    Link<IOStatue> child;

    /// <summary>It waits for a statue.</summary>
    public bool childispresent => child.Value == null;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    EmergencyCore? emergencyCore => iSystem.Node.First<EmergencyCore>();

    public override void Init() => (id, isStatic) = (ID.EMERGENCY_ALARM, true);

    /// <summary>
    /// No statue leaves by a lift or gate: it hops back from whoever takes it in there, or the room would have none at the next visit.
    /// </summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (!childispresent || iSystem.IsRestoring) return;
        foreach (var statue in iSystem.Node.All<IOStatue>(includeInactive: true))
            if (statue.Node.GetAbove<IPortal>() != null && OnHandleInteractee(statue)) return;
    }

    public override bool Suits(IObject thing) => thing is IOStatue;

    /// <summary>It looks like a good place for any toy.</summary>
    public override bool SeemsToTake(IObject thing) => !thing.IsCharacter;

    public override bool Accepts(IObject thing) => childispresent;

    protected override void Receive(IObject thing)
    {
        var statue = (IOStatue)thing;
        statue.SetParent(this);
        statue.LocalRotation = 0;
        statue.MoveTo(statuePosition - statue.FinalBox.Bottom * Vector3.UnitY, isLocal: true);
        child = statue;
        if (emergencyCore is { isEmergency: true } alarm && CheckStatues()) alarm.StopEmergency();
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is not IOStatue || leaver != child.Value) return;
        child = null;
        emergencyCore?.StartEmergency();
    }

    /// <summary>
    /// No pedestal waits for a statue that is still in the room. One that has been carried off to another is not waited for.
    /// </summary>
    public bool CheckStatues()
    {
        foreach (var statue in iSystem.Node.All<IOStatue>())
            if (statue.Parent is not EmergencyAlarm) return !AnyWaits();
        return true;
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    bool AnyWaits()
    {
        foreach (var pedestal in iSystem.Node.All<EmergencyAlarm>())
            if (pedestal.childispresent) return true;
        return false;
    }
}
