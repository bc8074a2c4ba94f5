namespace Wuvi.Worlds.Garden.IceCream;

/// <summary>The cone that is being filled. The scoops lie on it in the order in which they came.</summary>
public sealed class Cone_IceCream : IObject
{
    const float FirstLayer = 0.04f, LayerHeight = 0.74f, TouchPerLayer = 0.625f;

    /// <summary>What its scoops lie on.</summary>
    [Own] public Node content = null!;

    /// <summary>The scoop with which the cone is filled.</summary>
    [Own] public Scoop_IceCream scoop_IceCream = null!;

    /// <summary>Heard when a scoop comes.</summary>
    [SoundKey] public string? fillConeSound;

    readonly Links<Node> fillObjects = new();
    TimedTask? landing;
    Shape? bare;

    /// <summary>The flavours, from the bottom up.</summary>
    public List<int> addedFlavours { get; } = [];

    public int ScoopCount => addedFlavours.Count;

    public override void Init()
    {
        (id, isStatic) = (ID.CONE_ICECREAM, true);
        bare = MainCollider.shape;
    }

    /// <summary>False while the last scoop is still on its way.</summary>
    public bool FillCone(Node layer, int flavourId)
    {
        if (landing is { IsRunning: true }) return false;
        addedFlavours.Add(flavourId);
        fillObjects.Add(layer);
        iSystem.Audio.PlayOneShot(fillConeSound);
        scoop_IceCream.currentstackno++;
        landing = Run(MoveObject(layer));
        return true;
    }

    public void ResetFlavours()
    {
        landing?.Stop();
        foreach (var layer in fillObjects) layer.Destroy();
        addedFlavours.Clear();
        MainCollider.shape = bare!;
    }

    Steps MoveObject(Node layer)
    {
        int place = ScoopCount;
        layer.SetParent(content);
        (layer.LocalTurn, layer.LocalScale) = (0, Vector2.One);
        Vector3 from = layer.LocalPosition, to = new(0, FirstLayer + (place - 1) * LayerHeight, -0.1f * place);
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds, progress =>
                layer.LocalPosition =
                    new(Easing.EaseInOutBack(from.X, to.X, progress), Easing.EaseInOutBack(from.Y, to.Y, progress), to.Z)));
        }
        finally
        {
            // Also when the counter was put away meanwhile.
            if (!layer.IsDestroyed) layer.LocalPosition = to;
            // The whole pile takes the next scoop.
            var box = bare!.Bounds;
            MainCollider.shape = Shape.Box(new Bounds(box.Min, box.Max + new Vector2(0, place * TouchPerLayer)));
        }
    }
}
