using Wuvi.Kit.Care;

namespace Wuvi.Worlds.Clinic;

/// <summary>A lamp whose green ray clears red veins and germs.</summary>
public sealed class IOLaser : EyeTool
{
    /// <summary>The ray, seen while a finger holds the lamp.</summary>
    [Own] public Node laser = null!;

    /// <summary>Shines at the lamp's place for as long as there is something to do.</summary>
    [Own] public Node greenlight = null!;

    protected override bool HasWorkLeft => panel.First<IORedVeins>() != null || panel.First<IOGerms>() != null;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.GERMS);
        laser.Show(false);
        Done += () => greenlight.Show(false);
    }

    public override void OnSelected()
    {
        laser.Show(true);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        laser.Show(false);
        base.OnReleased();
    }

    /// <summary>Ready for another eye.</summary>
    public void laserinitialization()
    {
        // It was still in a hand when it was put away.
        laser.Show(false);
        Node.Show(true);
        greenlight.Show(true);
    }

    protected override void InitID() => (selfID, interactorID) = (ID.LASERBEAM, ID.REDVEINS);

    protected override bool WorksOn(IEntity entity) => entity is IORedVeins or IOGerms;
}
