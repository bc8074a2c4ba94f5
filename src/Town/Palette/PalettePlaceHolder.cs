using Wuvi.Shell.Travel;

namespace Wuvi.Palette;

/// <summary>A pale figure that keeps somebody's place on a page. The creator's silhouette stands for nobody, and stays.</summary>
public sealed class PalettePlaceHolder : PaletteObject
{
    /// <summary>How the creator's silhouette looks.</summary>
    public Sprite silhouette = null!;

    string guid = "";

    public override string PreferredGuid => guid;

    public bool LeadsToCreator => guid == CharacterDatabase.Silhouette;

    public override void Init() { }

    public void StandFor(string someone)
    {
        guid = someone;
        ToggleAllColliders(false);
        if (LeadsToCreator) Node.GetBelow<SpriteRenderer>(includeInactive: true)!.sprite = silhouette;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!LeadsToCreator || CharacterPalette.CreatorScene is not { } creator) return false;
        GameManager_2.Instance.WalkTo(creator);
        return true;
    }

    public override void UnloadObject() => Node.Destroy();
}
