using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Puzzles;

/// <summary>A small picture that a tap makes large, with something to play on it: each time another one of several, made anew.</summary>
public abstract class IPictureBoard : IOTapTarget
{
    /// <summary>The large board that a tap brings.</summary>
    [Own] public GamePanel canvas = null!;

    /// <summary>What the large pictures lie on, drawn around its place.</summary>
    [Own] public Node LevelParent = null!;

    [Own] protected Node? loadedLevel;

    public bool isOpen => canvas.IsOpen;

    protected abstract List<Template> Levels { get; }

    public override void Init()
    {
        base.Init();
        this.PaintAhead(needs => needs.Add(Levels));
    }

    /// <summary>Brings another picture in place of the last one.</summary>
    protected void BringAnother()
    {
        if (Levels.Count == 0) return;
        loadedLevel?.Destroy();
        loadedLevel = Levels.GetRandomElement().Instantiate(LevelParent, LevelParent.Position);
        foreach (var part in loadedLevel.GetAllBelow<IObject>()) part.SetISystem(iSystem);
    }

    /// <summary>Puts this game away after a while, but not the next one, if the child has opened that meanwhile.</summary>
    protected void CloseAfter(float seconds)
    {
        var game = loadedLevel;
        this.Invoke(() =>
        {
            if (loadedLevel == game) canvas.Close();
        }, seconds);
    }
}
