namespace Wuvi.Kit.Bath;

/// <summary>Turns water and its sound on and off. The clips "anim0" and "anim1", if it has them, show which.</summary>
public class IOShowerTap : IOSimple
{
    /// <summary>The water that it turns on and off.</summary>
    [Own] public Particles? showerParticleEffect;

    /// <summary>Whether it shows its first state at once.</summary>
    public bool simulateTapOnStart = true;

    /// <summary>0 is off, 1 is on.</summary>
    public int currentState;

    /// <summary>Heard while it is on, as is a second source on one of its parts.</summary>
    [Own] public AudioSource? showerAudio;

    [Own] AudioSource? showeraudio;

    /// <summary>Its own water is all that it needs: it stays where it is put, and lands without a sound.</summary>
    public override void Init()
    {
        showeraudio = Node.GetAllBelow<AudioSource>(includeInactive: true).Find(source => source != showerAudio);
        if (simulateTapOnStart) UpdateState();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        currentState++;
        UpdateState();
        return true;
    }

    public virtual void UpdateState()
    {
        currentState = currentState.InRound(2);
        bool isOn = currentState == 1;
        showerParticleEffect?.playing = isOn;
        foreach (var source in (AudioSource?[])[showerAudio, showeraudio])
            if (isOn) source?.Play();
            else source?.Stop();
        Get<Animator>()?.Play($"anim{currentState}");
    }

    [Saved("state", AsText = true)]
    int SavedState
    {
        get => currentState;
        set
        {
            currentState = value;
            UpdateState();
            Get<Animator>()?.SkipToEnd();
        }
    }
}
