namespace Wuvi.Worlds.Underwater;

/// <summary>Sings when it is tapped, and shows its number for a moment. Each visit gives it another number.</summary>
public sealed class IOMusicNoteTap : IOSimpleTap, IStartsAnew
{
    const float FirstAlpha = 0.1f;

    /// <summary>Where its number is seen.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    [Own] MusicNoteManager? musicNoteManager;

    TimedTask? appearing, fading;

    /// <summary>From 1; only its picture tells the child.</summary>
    public int musicNoteNo { get; private set; }

    [field: Own] public AudioSource audioSource { get; private set; } = null!;

    /// <summary>It has been tapped, and its number has not faded yet.</summary>
    public bool isTap { get; private set; }

    public override void Init()
    {
        base.Init();
        isStatic = true;
        musicNoteManager = Node.GetAbove<MusicNoteManager>();
        audioSource = Node.GetOrAddComponent<AudioSource>();
        SetAlpha(0);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isTap) animator?.Restart($"anim{currentState}");
        else
        {
            currentState++;
            UpdateState();
        }
        isTap = true;
        fading?.Stop();
        fading = null;
        RunAnew(ref appearing, AppearMusicSprite(spriteRenderer));
        audioSource.loop = false;
        audioSource.Play();
        musicNoteManager?.MusicNoteTap(this);
        return true;
    }

    /// <summary>Its number and its voice, until the child leaves. What is none stays as it was drawn.</summary>
    public void Learn(int number, Sprite? picture, SoundClip? voice)
    {
        musicNoteNo = number;
        spriteRenderer.sprite = picture ?? spriteRenderer.sprite;
        audioSource.clip = voice ?? audioSource.clip;
    }

    public Steps AppearMusicSprite(SpriteRenderer picture)
    {
        for (float alpha = Math.Max(FirstAlpha, picture.tint.A); picture.tint.A < 1; alpha += Stage.TickSeconds)
        {
            SetAlpha(alpha);
            yield return Wait.Frame;
        }
    }

    /// <summary>Begins to fade in a moment, unless it is about to already.</summary>
    public void Fade()
    {
        if (fading is not { IsRunning: true }) fading = Run(DisappearMusicSprite(spriteRenderer));
    }

    /// <summary>It is silent again when the child comes back.</summary>
    public override void FromJSON(JsonNode? node) { }

    Steps DisappearMusicSprite(SpriteRenderer picture)
    {
        yield return Wait.Seconds(1);
        appearing?.Stop();
        for (float alpha = picture.tint.A; alpha > 0; alpha -= Stage.TickSeconds)
        {
            SetAlpha(alpha);
            yield return Wait.Frame;
        }
        SetAlpha(0);
        if (!isTap) yield break;
        currentState++;
        UpdateState();
        isTap = false;
    }

    void SetAlpha(float alpha) => spriteRenderer.tint = spriteRenderer.tint with { A = Math.Clamp(alpha, 0, 1) };
}
