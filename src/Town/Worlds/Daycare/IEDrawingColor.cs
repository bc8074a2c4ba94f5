namespace Wuvi.Worlds.Daycare;

/// <summary>A pot of paint, in which there is one picture.</summary>
public sealed class IEDrawingColor : IEntity
{
    /// <summary>The tip of a brush that was dipped into it.</summary>
    public Sprite _brushSprite = null!;

    /// <summary>What a brush that was dipped into it draws.</summary>
    public Sprite _imageToDraw = null!;

    /// <summary>What comes out of the paper when such a brush has drawn its picture.</summary>
    public Template _objectToSpawn = null!;

    /// <summary>The pot itself. It hops when somebody looks for paint.</summary>
    [Own] public IObject? pot;

    public Sprite BrushSprite => _brushSprite;

    public Sprite ImageToDraw => _imageToDraw;

    public Template ObjectToSpawn => _objectToSpawn;

    public override void Init() => id = ID.DRAWING_COLOR;

    /// <summary>For a finger that has nothing in it: the brush hops.</summary>
    public void ShowWhatDips()
    {
        foreach (var brush in iSystem.Node.GetAllBelow<IODrawingBrush>()) brush.Squash(-4);
    }
}
