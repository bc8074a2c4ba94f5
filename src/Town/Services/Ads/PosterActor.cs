namespace Wuvi.Services.Ads;

/// <summary>Puts a drawing of the town on a poster, moving as it does at home.</summary>
public sealed class PosterActor : Component, IShowsSprites
{
    /// <summary>A template that only moves: no toy, no person, nothing to touch.</summary>
    public Template what = null!;

    /// <summary>How much larger than at home.</summary>
    public float scale = 1;

    public IEnumerable<Sprite> Sprites => Renderer.SpritesBelow(what.Root);

    protected override void Awake()
    {
        Node.IsGroup = true;
        what.Instantiate(Node, Node.Position).Scale = new(scale);
    }
}
