namespace Wuvi.Characters.Skin;

/// <summary>The colour of all skin. While a tint lasts the true colour is saved beside it, so that it can come back tomorrow.</summary>
public sealed class BodyColorHandler(CharacterBehaviour character) : SkinHandler(character)
{
    const string TrueColorKey = "trueSkinColor";

    static readonly string[] allSkin =
    [
        "RSBlade", "RUHand", "RLHand", "LSBlade", "LUHand", "LLHand", "Torso", "RULeg", "RLLeg", "LULeg", "LLLeg", "RFoot", "LFoot",
        "head", "RFist", "LFist", "REar", "LEar", "RGlove", "LGlove",
    ];

    /// <summary>Skin only if it is drawn so: there are red noses, and tails of scales.</summary>
    static readonly string[] perhapsSkin = ["nose", .. Figure.TailBones];

    TimedTask? fadeTask;

    public Tint bodySkinColor => Character.Rig["head"].Skin.tint;

    /// <summary>The colour that comes back when a tint goes.</summary>
    public Tint trueSkinColor { get; private set; }

    public bool HasBeenColoured => CustomizedData.Text(ColorKey) != null;

    protected override string ColorKey => "bodyColorHandler";

    protected override IEnumerable<SpriteRenderer> Tinted => allSkin.Select(bone => Character.Rig[bone].Skin)
        .Concat(perhapsSkin.Select(bone => Character.Rig[bone].Skin).Where(skin => skin.sprite?.TintedAs == "skin"));

    /// <summary>Her colour may be recorded only in her own file, or nowhere, so it is read off her.</summary>
    public override void Init() => trueSkinColor = Tint.Parse(CustomizedData.Text(TrueColorKey) ?? "") ?? bodySkinColor;

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node is JsonObject) Init();
    }

    /// <summary>Colours the skin at once, and for good.</summary>
    public override void Apply(Tint colour)
    {
        fadeTask?.Stop();
        base.Apply(colour);
        CustomizedData!.Remove(TrueColorKey);
        trueSkinColor = colour;
    }

    public void SetBodySkinColor(Tint colour) => Apply(colour);

    /// <summary>Colours the skin in about five seconds, and until <see cref="SetDefaultBodyColor"/>. It is saved at once.</summary>
    public void ApplyFadely(Tint colour)
    {
        var (from, own) = (bodySkinColor, trueSkinColor);
        Apply(colour);
        trueSkinColor = own;
        if (colour.ToHex() != own.ToHex()) CustomizedData![TrueColorKey] = own.ToHex();
        fadeTask = Character.Run(Fade(from, colour));
    }

    /// <summary>Colours the skin without saving that, so whoever leaves meanwhile comes back in her own colour.</summary>
    public void ApplyBriefly(Tint colour, bool atOnce = false)
    {
        var from = bodySkinColor;
        fadeTask?.Stop();
        if (atOnce) Paint(colour);
        else fadeTask = Character.Run(Fade(from, colour));
    }

    public void SetDefaultBodyColor() => ApplyFadely(trueSkinColor);

    /// <summary>A pattern in place of the colour, or none. It is not saved: the thing that causes it is.</summary>
    public void ChangeSkinTexture(Sprite? texture)
    {
        foreach (var renderer in Tinted) renderer.Pattern = texture;
    }

    Steps Fade(Tint from, Tint to)
    {
        try
        {
            for (float way = 0.1f; way < 1; way += Stage.TickSeconds)
            {
                Paint(Tint.Lerp(from, to, way));
                yield return Wait.Seconds(0.1f);
            }
        }
        finally
        {
            Paint(to);
        }
    }
}
