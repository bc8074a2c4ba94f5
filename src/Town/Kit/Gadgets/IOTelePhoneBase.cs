namespace Wuvi.Kit.Gadgets;

/// <summary>The telephone on which a receiver lies. It can be carried about, and rings at a tap.</summary>
public sealed class IOTelePhoneBase : IOSimpleTap
{
    /// <summary>The receiver, unless that is lifted.</summary>
    public IOTelePhone? child => Node.Children.Select(part => part.Get<IOTelePhone>()).FirstOrDefault(receiver => receiver != null);

    public override void Init()
    {
        base.Init();
        id = ID.TELEPHONEBASE;
    }

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is IOTelePhone receiver && receiver.telePhoneBase == this;

    public override bool Accepts(IObject thing) => child == null;

    protected override void Receive(IObject thing)
    {
        Log.Info($"OnHandleInteractee of IOChair :: {Name}");
        ((IOTelePhone)thing).GoHome();
    }
}
