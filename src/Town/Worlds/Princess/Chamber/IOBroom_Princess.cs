using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A broom that sweeps for as long as it is carried.</summary>
public sealed class IOBroom_Princess : IOSObject_Princess
{
    /// <summary>Plays "anim1" while it sweeps and "anim0" when it rests.</summary>
    [Own] public Animator? animator;

    /// <summary>Without an animator: how it rests, and how it sweeps.</summary>
    [Own] public List<Node> States = [];

    /// <summary>The dust that is seen while it sweeps.</summary>
    [Own] public Particles? vfx_clean;

    /// <summary>Heard while it sweeps.</summary>
    public AudioObject broomSound = new();

    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        base.Init();
        audioS = Node.Add<AudioSource>();
        animator ??= Get<Animator>();
    }

    public override void OnSelected()
    {
        base.OnSelected();
        Sweep(true);
        PlayBroomSound();
    }

    public override void OnReleased()
    {
        base.OnReleased();
        audioS.Stop();
        Sweep(false);
        // Whatever else is heard makes room for the silence after the work.
        if (HeldAt != null) iSystem.Audio.Stop();
    }

    public void PlayBroomSound() => broomSound.PlayOn(audioS, iSystem.Audio);

    void Sweep(bool sweeps)
    {
        if (animator != null) animator.Play(sweeps ? "anim1" : "anim0");
        else States.ShowOnly(sweeps ? 1 : 0);
        vfx_clean?.playing = sweeps;
    }
}
