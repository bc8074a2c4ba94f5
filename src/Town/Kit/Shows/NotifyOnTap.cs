namespace Wuvi.Kit.Shows;

/// <summary>Tells its node and all above it each time that it is switched on or off.</summary>
public sealed class NotifyOnTap : Component
{
    /// <summary>The operation that every component there runs, if it has it.</summary>
    public string Callback_Function = "";

    protected override void OnEnable() => Notify();

    protected override void OnDisable() => Notify();

    void Notify() => Messages.SendToAll(Node.SelfAndAncestors(), Callback_Function);
}
