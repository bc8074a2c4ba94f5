namespace Wuvi.Kit.Care;

/// <summary>The dentist's seat, with a picture of teeth above it that an x-ray camera shows.</summary>
public sealed class IODentistChair : IOChair
{
    /// <summary>The picture of teeth that an x-ray camera shows.</summary>
    [Own] public Node display = null!;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.OVERHEADXRAY);
        ResetImage();
    }

    public void SetImage() => display.Show(true);

    public void ResetImage() => display.Show(false);
}
