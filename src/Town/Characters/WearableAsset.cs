using System.Collections.Concurrent;
using System.Reflection;
using Wuvi.Characters.Wearables;
using Wuvi.Creator;

namespace Wuvi.Characters;

/// <summary>
/// One choice of a catalogue: a colour, or GUIDs of sprites ("people/hair-bun#hairWear", or with a colour "clothes/top-plain#shirt@4F7FC0")
/// and templates. "none" takes a piece away; of clothes, an empty GUID leaves it as it is.
/// </summary>
public abstract record WearableAsset
{
    static readonly ConcurrentDictionary<Type, Piece[]> piecesOfKinds = new();

    public string identifier { get; init; } = "";

    /// <summary>The button that shows it on a creator's current page.</summary>
    public Button? uiButton { get; set; }

    Piece[] Pieces => PiecesOf(GetType());

    IEnumerable<Piece> Saved => Pieces.Where(piece => piece.Key != null);

    /// <summary>A choice of that kind whose pieces are the layers of a drawing. Pieces that it lacks are taken away.</summary>
    public static WearableAsset Of(Type kind, SvgDrawing drawing, Tint cloth) =>
        Make(kind, $"{drawing.Guid} {cloth.ToHex()}", piece => piece.GuidIn(drawing, cloth));

    /// <summary>A choice of that kind that is a thing of its own, such as a hat or a pair of shoes.</summary>
    public static WearableAsset Of(Type kind, Template template)
    {
        var fabric = template.Get<Garment>()?.fabrics.FirstOrDefault();
        return Make(kind, template.Guid, piece =>
            piece.Shown.Layer == "" ? template.Guid : fabric == null ? "none" : piece.GuidIn(fabric.drawing, fabric.tint));
    }

    /// <summary>The choice to wear nothing of that kind.</summary>
    public static WearableAsset None(Type kind) => Make(kind, "none", static _ => "none");

    /// <summary>None for a GUID that is empty, "none" or names no sprite.</summary>
    public static Sprite? LoadSprites(string guid) => AssetLoader.instance.LoadAssetByGUID<Sprite>(guid);

    /// <summary>Adds the button that offers it, or the sign that stands for wearing nothing.</summary>
    public virtual Button InstantiateItem(Template template, List<Button> items, Node parent)
    {
        bool isNothing = CharacterCreatorBase.emptySign != null && Pieces.Any(piece => piece.MeansNothing(piece.In(this)));
        var item = (isNothing ? CharacterCreatorBase.emptySign! : template).Instantiate(parent, parent.Position).Get<Button>()!;
        if (!isNothing) ShowOn(item.Node);
        (item as CreatorItem)?.Fit();
        items.Add(item);
        return item;
    }

    /// <summary>None for a colour.</summary>
    public virtual JsonObject? ToJSON() => new(Saved.Select(piece => KeyValuePair.Create(piece.Key!, (JsonNode?)piece.In(this))));

    public virtual void FromJSON(JsonNode? node)
    {
        foreach (var piece in Saved) piece.Field.SetValue(this, node.Text(piece.Key!) ?? "");
    }

    /// <summary>What an item lacks an image for stays unseen.</summary>
    protected virtual void ShowOn(Node item)
    {
        foreach (var piece in Pieces)
            if (ImageOn(item, piece.Shown.Image) is { } image)
                if (piece.Shown.Layer != "") image.sprite = LoadSprites(piece.In(this));
                else if (AssetLoader.instance.LoadAssetByGUID<Template>(piece.In(this)) is { } thing) image.Node.Portray(thing);
    }

    protected static SpriteRenderer? ImageOn(Node item, string name) => item.Find(name)?.Get<SpriteRenderer>();

    static WearableAsset Make(Type kind, string identifier, Func<Piece, string> guidOf)
    {
        var asset = (WearableAsset)Activator.CreateInstance(kind, [.. PiecesOf(kind).Select(guidOf)])!;
        return asset with { identifier = identifier };
    }

    static Piece[] PiecesOf(Type kind) => piecesOfKinds.GetOrAdd(kind, static kind =>
    [
        .. kind.GetConstructors().Single().GetParameters()
            .Select(field => (field.Name, Shown: field.GetCustomAttribute<ShownAttribute>()))
            .Where(field => field.Shown != null).Select(field => new Piece(kind.GetProperty(field.Name!)!, field.Shown!)),
    ]);

    /// <summary>One GUID of a kind.</summary>
    sealed record Piece(PropertyInfo Field, ShownAttribute Shown)
    {
        public string? Key => Shown.Key == "" ? null : Shown.Key ?? Field.Name;

        public string In(WearableAsset asset) => (string)Field.GetValue(asset)!;

        public bool MeansNothing(string guid) => Shown.Nothing switch
        {
            Nothing.IfNone => guid == "none",
            Nothing.IfNoneOrEmpty => guid is "none" or "",
            _ => false,
        };

        /// <summary>How a top lies about is a drawing of its own.</summary>
        public string GuidIn(SvgDrawing drawing, Tint cloth) => Shown.Layer == "folded"
            ? GuidOf("top", Stage.Current.Content.FindDrawing(drawing.Guid + "-folded"), cloth)
            : GuidOf(Shown.Layer, drawing, cloth);

        static string GuidOf(string name, SvgDrawing? drawing, Tint cloth)
        {
            if (drawing?.Layers.FirstOrDefault(layer => layer.Name == name) is not { } layer) return "none";
            string guid = $"{drawing.Guid}#{name}";
            return layer.TintedAs == "cloth" && cloth != Tint.White ? $"{guid}@{cloth.ToHex()[..6]}" : guid;
        }
    }
}

/// <summary>When a GUID says that nothing of its kind is worn.</summary>
enum Nothing { Never, IfNone, IfNoneOrEmpty }

/// <summary>The layer of a drawing that a GUID names, and the button's image for it. Without a layer it names a template.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
sealed class ShownAttribute(string layer, string image, Nothing nothing = Nothing.Never) : Attribute
{
    public ShownAttribute(string layer, Nothing nothing = Nothing.Never) : this(layer, layer, nothing) { }

    public string Layer => layer;

    public string Image => image;

    public Nothing Nothing => nothing;

    /// <summary>Left out, the field's name; empty, it is not saved.</summary>
    public string? Key { get; init; }
}
