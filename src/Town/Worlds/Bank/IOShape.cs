namespace Wuvi.Worlds.Bank;

/// <summary>A shape for the hollow with its number.</summary>
public sealed class IOShape : IOSimple
{
    /// <summary>The number of the hollow that it fits.</summary>
    public int shapeNumber;

    public override void Init()
    {
        base.Init();
        id = ID.SHAPE;
        onReleaseFilter.AddInteractors(ID.SHAPEHOLDER);
    }
}
