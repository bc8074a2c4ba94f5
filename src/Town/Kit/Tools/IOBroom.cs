namespace Wuvi.Kit.Tools;

/// <summary>
/// A broom. It sweeps for as long as it is carried: its clip "anim1", a sound and a glitter. It stands on the ground, or in its bucket.
/// </summary>
public class IOBroom : IOSimple
{
    /// <summary>The glitter that it sweeps up.</summary>
    [Own] public Particles? glitter;

    /// <summary>Heard as long as it sweeps.</summary>
    public AudioObject broomSound = new();

    /// <summary>Whether it can be put into a bucket.</summary>
    public bool handleByBucket;

    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        base.Init();
        id = ID.BROOM;
        ChooseTakers();
        if (handleByBucket) onReleaseFilter.AddInteractors(ID.BUCKET);
        audioS = Node.Add<AudioSource>();
        glitter?.playing = false;
    }

    public override void OnSelected()
    {
        base.OnSelected();
        if (Get<Animator>() is { } animator)
        {
            animator.Play("anim1");
            glitter?.playing = true;
        }
        PlayBroomSound();
    }

    /// <summary>What glitters already runs out by itself.</summary>
    public override void OnReleased()
    {
        base.OnReleased();
        audioS.Stop();
        if (Get<Animator>() is not { } animator) return;
        animator.Play("anim0");
        glitter?.playing = false;
    }

    /// <summary>From its beginning; also for clips' events.</summary>
    public void PlayBroomSound() => broomSound.PlayOn(audioS, iSystem.Audio);

    /// <summary>It stands on nothing but the floor.</summary>
    protected virtual void ChooseTakers()
    {
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.WALL, ID.GROUND);
    }
}
