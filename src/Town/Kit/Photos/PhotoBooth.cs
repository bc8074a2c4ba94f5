namespace Wuvi.Kit.Photos;

/// <summary>
/// The seat in a photo booth. Its curtain closes before whoever sits down, its camera takes a picture, and the curtain opens again.
/// </summary>
public sealed class PhotoBooth : IOChair
{
    const float SecondsBefore = 0.2f, SecondsClosing = 0.2f;

    /// <summary>Who is no taller is photographed from closer by.</summary>
    const float SmallSitter = 3.2f;

    /// <summary>What takes the pictures.</summary>
    [Own] public IOCamera iOCamera = null!;

    /// <summary>Heard whenever the curtain moves.</summary>
    [SoundKey] public string curtainSound = "curtain";

    public override void Init()
    {
        base.Init();
        animator!.Play("OpenAnimation");
    }

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        Run(TakePhoto());
    }

    /// <summary>Who sits there from the last visit has their picture already.</summary>
    public override void PutBack(IObject thing)
    {
        // In a room where all are small, grown-ups are still grown-ups.
        iOCamera.isChildCharacter = thing.Height / thing.OwnSize.Y < SmallSitter;
        base.Receive(thing);
    }

    public Steps TakePhoto()
    {
        yield return Wait.Seconds(SecondsBefore);
        Draw("CloseAnimation");
        yield return Wait.Seconds(SecondsClosing);
        // Without a picture, nobody is left behind a shut curtain.
        if (!iOCamera.TakeFor(this)) photoTaken();
    }

    /// <summary>The print is out.</summary>
    public void photoTaken() => Draw("OpenAnimation");

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } curtain)
            check.Mistake(nameof(iOCamera), "the booth needs the clips \"OpenAnimation\" and \"CloseAnimation\"");
        else check.NeedsClip(nameof(iOCamera), curtain, "OpenAnimation", "CloseAnimation");
    }

    void Draw(string clip)
    {
        animator!.Play(clip);
        PlaySound(curtainSound);
    }
}
