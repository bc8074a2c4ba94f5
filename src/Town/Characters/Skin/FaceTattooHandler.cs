namespace Wuvi.Characters.Skin;

/// <summary>
/// Pictures that a machine paints onto a face in bright colours, one over the other. They end inside the outline of the face.
/// Beneath them is a single slot for the one that somebody chose when she was made.
/// </summary>
public sealed class FaceTattooHandler(CharacterBehaviour character) : SkinHandler(character)
{
    const string ListKey = "tattoos", SpriteKey = "tattoo", TintKey = "color";
    const int InFront = 5;

    /// <summary>Oldest first.</summary>
    readonly Links<SpriteRenderer> tattooRenderers = new();

    SpriteRenderer tattooRenderer => Character.Rig["tattoo"].Skin;

    /// <summary>Of any hue, neither pale nor dark.</summary>
    public static Tint GetRandomColor() => Tint.FromHsv(
        Stage.Current.Random.NextSingle(), Stage.Current.RandomBetween(0.4f, 1), Stage.Current.RandomBetween(0.6f, 1));

    public static void ApplyRandomTattoo(SpriteRenderer renderer, Sprite picture) =>
        (renderer.sprite, renderer.tint) = (picture, GetRandomColor());

    public void AddNewTattoo(Sprite picture)
    {
        ApplyRandomTattoo(AddRenderer(), picture);
        Note();
    }

    /// <summary>Changes the newest picture; where there is none yet, it is the first.</summary>
    public void ModifyLastTatto(Sprite picture)
    {
        ApplyRandomTattoo(tattooRenderers.LastOrDefault() ?? AddRenderer(), picture);
        Note();
    }

    /// <summary>Removes all face paint, also the chosen one. Freckles and wrinkles stay: they are no paint.</summary>
    public void ClearAllTattoo()
    {
        Character.skinData.tattooHandler.Remove();
        Wipe();
        Note();
    }

    /// <summary>Puts a picture into the single slot for the one that was chosen.</summary>
    public void ApplyTattoo(Sprite picture) => Character.skinData.tattooHandler.Apply(new TattooAsset(picture.Name), GetRandomColor());

    public override void FromJSON(JsonNode? node)
    {
        if (node is not JsonObject) return;
        Wipe();
        foreach (var entry in node.Items(ListKey))
            if (AssetLoader.instance.LoadAssetByGUID<Sprite>(entry.Text(SpriteKey)) is { } picture)
            {
                var renderer = AddRenderer();
                (renderer.sprite, renderer.tint) = (picture, Tint.Parse(entry.Text(TintKey) ?? "") ?? Tint.White);
            }
        Note();
    }

    SpriteRenderer AddRenderer()
    {
        var place = tattooRenderer.Node;
        var renderer = new Node("Tattoo", place.Parent) { LocalPosition = place.LocalPosition }
            .Add(new SpriteRenderer { order = InFront, PaintedOn = tattooRenderer.PaintedOn });
        tattooRenderers.Add(renderer);
        return renderer;
    }

    void Wipe()
    {
        foreach (var renderer in tattooRenderers) renderer.Node.Destroy();
        tattooRenderers.Clear();
    }

    void Note() => CustomizedData = new()
    {
        [ListKey] = new JsonArray([.. tattooRenderers.Select(renderer =>
            new JsonObject { [SpriteKey] = renderer.sprite!.Name, [TintKey] = renderer.tint.ToHex() })]),
    };
}
