namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>
/// An oxygen mask. It hangs on the tube of a machine, whose clip is "anim1" while somebody breathes through it and else "anim0".
/// </summary>
public sealed class IOOxygenMask : MaskWear, ITethered
{
    Link<Tether> tether;

    public Tether? Tether => tether;

    public override bool IsLoose => Parent == null;

    protected override int Kind => ID.OXYGENMASK;

    public override void Init()
    {
        base.Init();
        (tether = Node.Parent!.GetBelow<Tether>()).Value!.Tie(this);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (Tether is { IsLive: true } tube) tube.Node.GetAbove<Animator>()?.Play(IsWorn ? "anim1" : "anim0");
        else this.LoseTether();
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(this.WithinReach(position));

    public override JsonNode? ToJSON(JsonNode? node = null) => Tether?.NoteWearer(base.ToJSON(node));

    public override void FromJSON(JsonNode? node) => Tether?.RecallWearer(node);
}
