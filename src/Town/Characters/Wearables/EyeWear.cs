namespace Wuvi.Characters.Wearables;

/// <summary>Glasses.</summary>
public class EyeWear : Wearable, IHasNeeds
{
    const int Rounds = 8;
    const float SecondsPerColour = 1;

    static readonly Tint[] GoggleColours = [new(1, 0.3f, 0.3f, 0.4f), new(0.3f, 1, 0.4f, 0.4f), new(0.3f, 0.45f, 1, 0.4f)];

    /// <summary>When they are put on, the room glows red, green and blue for a while.</summary>
    public bool is3Dgoggle;

    TimedTask? goggleTask;

    /// <summary>The colour that they lay over the room; none while they leave it as it is.</summary>
    public Tint? ViewColour
    {
        get;
        protected set
        {
            field = value;
            if (value != null) ViewTint.Over(iSystem.Camera).Follow(this);
        }
    }

    protected override int Kind => ID.EYE_WEAR;

    public override void Init()
    {
        base.Init();
        // An optician's machine takes all glasses.
        onReleaseFilter.AddInteractors(ID.LENS_EYEWEAR);
    }

    public void AddTo(Needs needs) => needs.AddByGuid(ViewTint.SpriteGuid);

    protected override bool CanBeHeld => true;

    public override void OnPutOn(CharacterBehaviour person, bool atOnce)
    {
        base.OnPutOn(person, atOnce);
        if (is3Dgoggle && !atOnce) goggleTask = Run(RGBEffect3DGoggle());
    }

    public void Destroy3DGoggleEffect() => goggleTask?.Stop();

    protected override void OnTakenOff(CharacterBehaviour person)
    {
        base.OnTakenOff(person);
        Destroy3DGoggleEffect();
    }

    Steps RGBEffect3DGoggle()
    {
        try
        {
            for (int phase = 0; phase < Rounds * GoggleColours.Length; phase++)
            {
                ViewColour = GoggleColours[phase % GoggleColours.Length];
                yield return Wait.Seconds(SecondsPerColour);
            }
        }
        finally
        {
            ViewColour = null;
        }
    }
}

/// <summary>Glasses that move: they play "anim1" on a nose, and "anim0" elsewhere.</summary>
public class AnimatedEyeWear : EyeWear
{
    protected override void ShowWorn(bool isWorn) => PlayWorn(isWorn);
}

/// <summary>Moving glasses that reach above the brow, and so are drawn in front of a hat.</summary>
public sealed class EyeWearAdvance : AnimatedEyeWear
{
    const float BeforeHats = -0.003f;

    protected override void ShowWorn(bool isWorn)
    {
        base.ShowWorn(isWorn);
        Node.Pose.Depth = isWorn ? BeforeHats : 0;
    }
}

/// <summary>Moving glasses with two looks.</summary>
public sealed class IOSpecialEyewear : AnimatedEyeWear
{
    /// <summary>What the first layer shows while they lie about, and while they are worn.</summary>
    public Sprite placedSprite = null!, appliedSprite = null!;

    protected override void ShowWorn(bool isWorn)
    {
        base.ShowWorn(isWorn);
        _renderer!.sprite = isWorn ? appliedSprite : placedSprite;
    }
}

/// <summary>Glasses that tint the room as long as somebody in it wears them.</summary>
public sealed class IOAnimated_eyewear : EyeWear
{
    /// <summary>The tint, which is laid on at half its strength.</summary>
    public Tint eyewearcolor = Tint.White;

    protected override int Kind => ID.ANIMATED_EYEWEAR;

    public void ChangeColor() => ViewColour = eyewearcolor with { A = 0.5f };

    public void OriginalAlpha() => ViewColour = null;

    protected override void ShowWorn(bool isWorn)
    {
        if (isWorn) ChangeColor();
        else OriginalAlpha();
    }
}

/// <summary>Unlike other slots it remembers more than a GUID: the lenses in a frame are things of their own.</summary>
public sealed class EyeWearHandler(CharacterBehaviour character) : AnchorHandler<EyeWear>(character, "eyeWear")
{
    JsonNode? saved;

    public void ApplyEyeWear(EyeWearAsset asset) => ApplyTemplate(asset.eyeWearGuid);

    public override void Init()
    {
        base.Init();
        (Worn as IOLensEyewear)?.FromJSON(saved);
        saved = null;
    }

    public override JsonObject ToJSON()
    {
        var node = base.ToJSON();
        if (((Worn as IOLensEyewear)?.LensesToJSON() ?? saved.Entry("children")?.DeepClone()) is JsonArray { Count: > 0 } lenses)
            node["children"] = lenses;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        saved = Worn == null ? node?.DeepClone() : null;
    }
}
