namespace Wuvi.Kit.Panels;

/// <summary>On a hidden layer: the trace that a solved puzzle or a won game leaves in the room. Once shown, it is found so again.</summary>
public sealed class IEDoneMark : IEntity
{
    public override void Init() => MainCollider.Enabled = false;

    public void MarkDone() => Node.Visible = true;

    [Saved("done")]
    bool IsDone
    {
        get => Node.Visible;
        set => Node.Visible = value;
    }
}
