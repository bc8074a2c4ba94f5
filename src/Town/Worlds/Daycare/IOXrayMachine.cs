using Wuvi.Characters;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Daycare;

/// <summary>A screen on a cord. Held before somebody it shows their bones; let go anywhere, it swings home.</summary>
public sealed class IOXrayMachine : ICordedObject
{
    /// <summary>What its screen shows while it is before somebody.</summary>
    [Own] public XrayCamera camera = null!;

    /// <summary>Heard while its screen is before somebody.</summary>
    [SoundKey] public string xraySFX = "xray body scan loop";

    [Own] AudioSource humming = null!;

    protected override Collider? Area => null;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.NEW_BORN_BABY_CHARACTER, ID.BABY_CHARACTER);
        humming = Node.GetOrAddComponent<AudioSource>();
        camera.Node.Show(false);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterBehaviour) return base.OnHoverEnter(interactor);
        camera.Node.Show(true);
        if (iSystem.Audio.GetAudioClip(OwnSound(xraySFX)) is { } clip) humming.Play(clip, 1, endlessly: true);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is CharacterBehaviour) StopSeeing();
        base.OnHoverExit(interactor);
    }

    /// <summary>Whoever was before it may have left the room, and then nobody says goodbye.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (camera.Node.Visible && hoverInteractor.Value == null) StopSeeing();
    }

    /// <summary>Nobody keeps it.</summary>
    public override void OnReleased() => GoHome();

    void StopSeeing()
    {
        camera.Node.Show(false);
        humming.Stop();
    }
}
