namespace Wuvi.Characters.Skin;

/// <summary>One part of the body: its sprites, each under its key, perhaps a colour, and the record of what was applied.</summary>
public abstract class SkinHandler(CharacterBehaviour character, params (string Key, string Bone)[] sprites)
{
    /// <summary>Keys that it does not know stay as they were read.</summary>
    public JsonObject? CustomizedData { get; set; }

    protected CharacterBehaviour Character => character;

    /// <summary>The key of its colour; none for a part whose colour is not saved.</summary>
    protected virtual string? ColorKey => null;

    /// <summary>A person can be without it, so that having none is a choice to remember.</summary>
    protected virtual bool IsOptional => false;

    protected virtual IEnumerable<SpriteRenderer> Tinted => sprites.Select(part => character.Rig[part.Bone].Skin);

    /// <summary>When its person comes to life, dressed and coloured as it was saved.</summary>
    public virtual void Init() { }

    public JsonNode? ToJSON() => CustomizedData?.DeepClone();

    /// <summary>A sprite or colour that makes no sense leaves the part as its template has it.</summary>
    public virtual void FromJSON(JsonNode? node)
    {
        if (node is not JsonObject saved) return;
        CustomizedData = saved.DeepClone().AsObject();
        foreach (var (key, bone) in sprites)
            if (SpriteOf(node.Text(key)) is var sprite && (sprite != null || (IsOptional && node.Text(key) is "" or "none")))
                Show(bone, sprite);
        if (ColorKey != null && Tint.Parse(node.Text(ColorKey) ?? "") is { } colour) Paint(colour);
    }

    public virtual void Apply(Tint colour)
    {
        Paint(colour);
        CustomizedData ??= [];
        if (ColorKey != null) CustomizedData[ColorKey] = colour.ToHex();
    }

    /// <summary>One GUID for each of its sprites, in order; one that names none leaves that place bare.</summary>
    protected void ApplySprites(params string?[] guids)
    {
        foreach (var ((key, bone), guid) in sprites.Zip(guids))
        {
            Show(bone, SpriteOf(guid));
            (CustomizedData ??= [])[key] = guid ?? "";
        }
    }

    /// <summary>What the child has chosen stays, whatever clips show there.</summary>
    protected void KeepLook()
    {
        if (CustomizedData == null) return;
        foreach (var (_, bone) in sprites) character.Rig[bone].KeepsItsLook |= character.Rig[bone].Skin.sprite != null;
    }

    protected void Paint(Tint colour)
    {
        foreach (var renderer in Tinted) renderer.tint = colour;
    }

    static Sprite? SpriteOf(string? guid) => AssetLoader.instance.LoadAssetByGUID<Sprite>(guid);

    protected virtual void Show(string bone, Sprite? sprite) =>
        (character.Rig[bone].Skin.sprite, character.Rig[bone].KeepsItsLook) = (sprite, sprite != null);
}
