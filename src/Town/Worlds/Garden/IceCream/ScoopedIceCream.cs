using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Garden.IceCream;

/// <summary>A cone with the scoops that somebody chose, the first at the bottom.</summary>
public sealed class ScoopedIceCream : IOEatableItem
{
    const float FirstLayer = 0, LayerHeight = 0.34f;

    /// <summary>A scoop of each flavour, by its number.</summary>
    public List<Sprite> iceCreamTextures = [];

    /// <summary>Where the scoops begin.</summary>
    [Own] public Node rim = null!;

    readonly List<int> layers = [];

    public IReadOnlyList<int> Layers => layers;

    public override void Init()
    {
        base.Init();
        id = ID.ICECREAM;
        onReleaseFilter.AddInteractors(ID.MUG_HOLDER);
    }

    public void AddLayer(int flavour)
    {
        int place = layers.Count;
        layers.Add(flavour);
        var scoop = new Node("fill", rim) { LocalPosition = new(0, FirstLayer + place * LayerHeight, -0.01f * (place + 1)) };
        scoop.Add(new SpriteRenderer { sprite = iceCreamTextures[flavour] });
        // A hand takes it by its scoops too.
        Bounds box = MainCollider.shape.Bounds, ink = iceCreamTextures[flavour].Bounds;
        float top = rim.LocalPosition.Y + scoop.LocalPosition.Y + ink.Top;
        MainCollider.shape = TouchCollider.shape = InteracteeCollider.shape = Shape.Box(new Bounds(box.Min, new(box.Right, top)));
    }

    [Saved("flavours")]
    string Flavours
    {
        get => string.Join(' ', layers);
        set
        {
            if (layers.Count > 0) return;
            foreach (string number in value.Split(' '))
                if (int.TryParse(number, out int flavour) && flavour >= 0 && flavour < iceCreamTextures.Count) AddLayer(flavour);
        }
    }
}
