namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>The arm band of a drip. While it is worn, the pack on its stand runs empty.</summary>
public sealed class IOSlineBand : Wearable, ITethered
{
    Link<Tether> tether;

    public Tether? Tether => tether;

    public override bool IsLoose => Parent == null;

    protected override int Kind => ID.SALINEBAND;

    public override void Init()
    {
        base.Init();
        (tether = Node.Parent!.GetBelow<Tether>()).Value!.Tie(this);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (Tether is not { IsLive: true }) this.LoseTether();
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(this.WithinReach(position));
}

public sealed class SalineBandHandler(CharacterBehaviour character) : AnchorHandler<IOSlineBand>(character, "bandWear");
