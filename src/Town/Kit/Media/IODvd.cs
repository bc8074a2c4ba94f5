namespace Wuvi.Kit.Media;

/// <summary>The films that a <see cref="ProjectorPlayer"/> can have.</summary>
public enum ClipID
{
    One,
    Two,
}

/// <summary>A disc. A tap takes it out of its case or puts it back, and only a bare disc goes into a player.</summary>
public class IODvd : IOSimpleTap
{
    /// <summary>The film that is on the disc.</summary>
    public ClipID clipID;

    /// <summary>It brings lights and music for dancing, and no film.</summary>
    public bool isDiscoDisk;

    public SpriteRenderer? dvdRenderer => _renderer;

    public bool IsBare => currentState == 1;

    public override void Init()
    {
        base.Init();
        id = ID.DVD;
        onReleaseFilter.AddInteractors(ID.DVDPLAYER);
    }

    /// <summary>In the tray a finger means the player.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => Parent is not IODvdPlayer && base.OnTap(point, pointerId);
}
