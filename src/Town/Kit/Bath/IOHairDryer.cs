namespace Wuvi.Kit.Bath;

/// <summary>A hair dryer, which blows for as long as a finger holds it. Its clips are "anim0" at rest and "anim1" blowing.</summary>
public sealed class IOHairDryer : IOSimple
{
    /// <summary>Plays its clips; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard while it blows.</summary>
    public AudioObject sfx = new();

    [Own] AudioSource _audioSource = null!;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        _audioSource = Node.GetOrAddComponent<AudioSource>();
    }

    public override void OnSelected()
    {
        base.OnSelected();
        animator?.Play("anim1");
        sfx.PlayOn(_audioSource, iSystem.Audio);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId)
        {
            animator?.Play("anim0");
            _audioSource.Stop();
        }
        return base.OnPointerUp(point, pointerId);
    }

    protected override void Check(SettingsCheck check) => check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "anim1");
}
