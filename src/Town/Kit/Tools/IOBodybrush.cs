namespace Wuvi.Kit.Tools;

/// <summary>A brush that foams while it scrubs somebody.</summary>
public sealed class IOBodybrush : IOSimple
{
    /// <summary>Shown while it scrubs, and heard if it has a sound.</summary>
    [Own] public Node foam = null!;

    public override void Init()
    {
        base.Init();
        id = ID.BODY_BRUSH;
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        foam.SetActive(false);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!OnHover(interactor)) return false;
        foam.SetActive(true);
        foam.Get<AudioSource>()?.Play();
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is IObject { IsCharacter: true };

    public override void OnHoverExit(IEntity interactor)
    {
        foam.Get<AudioSource>()?.Stop();
        foam.SetActive(false);
    }
}
