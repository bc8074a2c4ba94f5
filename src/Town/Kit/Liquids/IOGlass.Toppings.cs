namespace Wuvi.Kit.Liquids;

// What swims in the drink or sits on the rim, and how all of it is saved.
public partial class IOGlass
{
    /// <summary>In parts of the drink's greatest depth.</summary>
    const float IceBelowSurface = 0.1f, LowestIce = 0.25f;

    const float InFront = 0.001f;

    Link<Node> surface;

    List<Topping> Toppings => Node.GetAllBelow<Topping>(includeInactive: true);

    /// <summary>The drink when the glass is full, in the glass's own space.</summary>
    Bounds Inside
    {
        get
        {
            var (box, at) = (fillerRenderer.sprite!.Bounds, Node.ToLocal(fillerRenderer.Node.Position).AsVector2());
            return new(box.Min + at, box.Max + at);
        }
    }

    /// <summary>Takes one of each kind; any other is gone.</summary>
    public void AddToppings(IObject topping)
    {
        topping.Node.SetActive(true);
        if (topping is Topping && Toppings.TrueForAll(other => other == topping || other.GetType() != topping.GetType()))
            Put(topping, atOnce: false);
        else topping.DestroySceneObject();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        if (base.ToJSON(node) is not { } saved) return null;
        if (Toppings is { Count: > 0 } toppings) saved["children"] = toppings.ToItems();
        if (isMagicalJuice) saved["magical"] = true;
        if (weirdLiquid) saved["brew"] = glowMaterial?.Name ?? "";
        return saved;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        isMagicalJuice = node.Flag("magical");
        weirdLiquid = node.Text("brew") != null;
        glowMaterial = weirdLiquid ? AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text("brew")) : glowMaterial;
        if (weirdLiquid) Glow();
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, thing => Put(thing, atOnce: true));
        // What nobody can see is no drink: older towns have brewed it of bread.
        if (IsClear)
        {
            Level = 0;
            ForgetMagic();
        }
        if (Level == 0) RefillLater();
    }

    public override void DestroySceneObject()
    {
        Reset();
        base.DestroySceneObject();
    }

    void Put(IObject topping, bool atOnce)
    {
        var (inside, z) = (Inside, fillerRenderer.Node.LocalPosition.Z - InFront);
        if (topping is IOIceCube)
        {
            if (surface.Value == null) surface = new Node("surface", Node);
            PlaceSurface();
            topping.Node.SetParent(surface.Value!);
            topping.GlideOnto(new(0, -IceBelowSurface * inside.Size.Y, z), atOnce);
            return;
        }
        topping.SetParent(this);
        topping.GlideOnto(new(topping is IOLemon ? inside.Right : inside.Left, inside.Top, z), atOnce);
    }

    void PlaceSurface()
    {
        if (surface.Value is { } top && Inside is var inside)
            top.LocalPosition = new(inside.Centre.X, inside.Bottom + inside.Size.Y * Level, 0);
    }

    void MeltIce()
    {
        if (Level - IceBelowSurface < LowestIce) Node.GetBelow<IOIceCube>()?.DestroySceneObject();
    }
}
