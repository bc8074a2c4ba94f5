namespace Wuvi.Characters.Wearables.Eyes;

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
