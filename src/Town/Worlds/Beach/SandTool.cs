namespace Wuvi.Worlds.Beach;

/// <summary>A tool of the sand castle. It works for as long as it is held over it, and goes home when it is let go.</summary>
public abstract class SandTool(int kind) : IObject
{
    /// <summary>Heard while it works.</summary>
    public AudioObject workSound = new();

    [Own] protected Animator anim = null!;
    [Own] AudioSource voice = null!;

    /// <summary>The castle that it worked on last.</summary>
    protected Link<SandCastle> castle;

    public override void Init()
    {
        (id, anim, voice) = (kind, Get<Animator>()!, Node.Add<AudioSource>());
        onReleaseFilter.AddInteractors(ID.SAND_CASTLE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not SandCastle found || !Begin(found)) return false;
        castle = found;
        anim.Play("anim1");
        workSound.PlayOn(voice, iSystem.Audio);
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is SandCastle found && Work(found);

    public override void OnHoverExit(IEntity interactor)
    {
        anim.Play("anim0");
        voice.Stop();
        if (castle.Value is { } left) End(left);
    }

    protected abstract bool Begin(SandCastle found);

    /// <summary>False when it can do nothing more there.</summary>
    protected abstract bool Work(SandCastle found);

    protected abstract void End(SandCastle left);
}
