namespace Wuvi.Kit.Photos;

/// <summary>A sheet of paper that each tap folds into something else.</summary>
public class IOOragami : IOSimpleTap
{
    /// <summary>What each state looks like.</summary>
    public List<Sprite> sprites = [];

    [field: Own]
    SpriteRenderer spriteRenderer => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true)!;

    public override void Init()
    {
        base.Init();
        id = ID.ORAGAMI;
        onReleaseFilter.AddInteractors(ID.POSTERBOARD);
    }

    protected override void ShowState()
    {
        if (sprites.Count > 0) spriteRenderer.sprite = sprites[Math.Clamp(currentState, 0, sprites.Count - 1)];
        Squash();
        AnnounceState();
    }
}
