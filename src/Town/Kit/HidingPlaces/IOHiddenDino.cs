namespace Wuvi.Kit.HidingPlaces;

/// <summary>A bush or a heap of sand out of which a toy dinosaur rises at a tap. After a while it goes back by itself.</summary>
public sealed class IOHiddenDino : IOTapTarget, IStartsAnew
{
    const float StepOfTheMove = 0.3f * Stage.TickSeconds, SecondsToPop = 1, SecondsOut = 9, SecondsToShut = 1.5f, SecondsToGrow = 1;

    /// <summary>Who hides in it.</summary>
    [Own] public IOSimple dino = null!;

    /// <summary>The dinosaur's place while it hides, and while it is out.</summary>
    [Own] public Node startposition = null!, endposition = null!;

    /// <summary>The hiding place: "anim1" opens it, "anim0" shuts it.</summary>
    [Own] public Animator slideranim = null!;

    /// <summary>What covers the dinosaur's head, and is away while that is out.</summary>
    [Own] public SpriteRenderer hair = null!;

    /// <summary>Heard as the hiding place opens and shuts, and when the dinosaur is up or down.</summary>
    [SoundKey] public string? slideropen, sliderclose, dinopop;

    int tapnumber;
    TimedTask? descent;

    public override void Init()
    {
        base.Init();
        dino.Position = startposition.Position.SetZ(dino.Position.Z);
        // Unseen it takes no taps: they are meant for the hiding place.
        dino.ToggleAllColliders(false);
    }

    /// <summary>While the dinosaur is out, the tap is for whatever lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (tapnumber != 0) return false;
        tapnumber = 1;
        hair.Node.Show(false);
        descent?.Stop();
        dino.ToggleAllColliders(true);
        slideranim.Play("anim1");
        iSystem.Audio.PlayOneShot(slideropen);
        Run(Rise());
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(slideranim), slideranim, "anim0", "anim1");
    }

    Steps Rise()
    {
        Send(endposition);
        yield return Wait.Seconds(SecondsToPop);
        iSystem.Audio.PlayOneShot(dinopop);
        yield return Wait.Seconds(SecondsOut);
        RunAnew(ref descent, Descend());
        tapnumber = 0;
    }

    Steps Descend()
    {
        dino.ToggleAllColliders(false);
        Send(startposition);
        iSystem.Audio.PlayOneShot(dinopop);
        yield return Wait.Seconds(SecondsToShut);
        slideranim.Play("anim0");
        iSystem.Audio.PlayOneShot(sliderclose);
        yield return Wait.Seconds(SecondsToGrow);
        hair.Node.Show(true);
    }

    void Send(Node place) => dino.MoveTo(place.Position.SetZ(dino.Position.Z), new LerpFunction(Easing.Linear, StepOfTheMove));
}
