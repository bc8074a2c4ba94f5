namespace Wuvi.Worlds.Fairies;

/// <summary>
/// A fairy's egg, white until somebody paints it. It keeps its colour and pattern wherever it goes; in a nest something hatches from it.
/// </summary>
public sealed class EGG : IOSimple
{
    /// <summary>The shell, drawn in white.</summary>
    [Own] public SpriteRenderer shell = null!;

    /// <summary>Shows the pattern; none at first.</summary>
    [Own] public SpriteRenderer coat = null!;

    public override void Init()
    {
        base.Init();
        id = ID.EGG;
        onReleaseFilter.AddInteractors(ID.EGG_CREATOR);
        coat.PaintedOn = shell;
    }

    [Saved("colour")]
    Tint Colour
    {
        get => shell.tint;
        set => shell.tint = value;
    }

    [Saved("pattern", OnlyIfSet = true)]
    Sprite? Pattern
    {
        get => coat.sprite;
        set => coat.sprite = value;
    }

    /// <summary>One that comes back is a new egg.</summary>
    protected override void UseUp()
    {
        if (respawnable) (shell.tint, coat.sprite) = (Tint.White, null);
        base.UseUp();
    }
}
