namespace Wuvi.Engine.Drawing;

/// <summary>A component that shows sprites. Those that its settings hold are found without this: see <see cref="Needs"/>.</summary>
public interface IShowsSprites
{
    /// <summary>What it may show, so that a screen can have it ready.</summary>
    IEnumerable<Sprite> Sprites { get; }
}

/// <summary>A component that shows something.</summary>
public abstract class Renderer : Component, IShowsSprites
{
    /// <summary>Among renderers at one depth, the higher order is drawn in front.</summary>
    public int order;

    /// <summary>The colour by which the picture is multiplied.</summary>
    public Tint tint = Tint.White;

    /// <summary>Only what lies inside this mask is shown; content says "inside".</summary>
    [Own] public SpriteMask? mask;

    public abstract IEnumerable<Sprite> Sprites { get; }

    /// <summary>Every sprite that a tree shows now or that its clips may swap in.</summary>
    public static HashSet<Sprite> SpritesBelow(Node root) =>
    [
        .. root.GetAllBelow<IShowsSprites>(includeInactive: true).SelectMany(shower => shower.Sprites),
        .. root.GetAllBelow<Animator>(includeInactive: true).SelectMany(animator => animator.clips.Sprites),
    ];

    protected internal abstract void Draw(Picture picture, in Matrix3x2 world, float alpha);

    /// <summary>Begins a stamp's cuts with those of the mask.</summary>
    protected int BeginCuts(Picture picture)
    {
        int first = picture.BeginCuts();
        mask?.Cut(picture);
        return first;
    }
}
