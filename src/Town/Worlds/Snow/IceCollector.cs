namespace Wuvi.Worlds.Snow;

/// <summary>The snow's collector. Carried over the street's snow it takes that up, and shakes it out when it is let go.</summary>
public sealed class IceCollector : IOSimple
{
    const float SecondsToFill = 2, SecondsToEmpty = 0.8f, SecondsBetween = 0.05f;

    /// <summary>Where the snow lies in it, and the pieces, each a part of that.</summary>
    [Own] public Node slot = null!;

    /// <summary>Heard while it scrapes.</summary>
    public AudioObject scrapeSound = new();

    [Own] AudioSource voice = null!;
    [Own] Particles? flakes;
    TimedTask? cor1;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.SNOW);
        (voice, flakes) = (Node.Add<AudioSource>(), Node.GetBelow<Particles>());
        flakes?.playing = false;
        foreach (var piece in slot.Children) piece.Show(false);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not SnowFall snow) return base.OnHoverEnter(interactor);
        snow.DecreaseSnow();
        RunAnew(ref cor1, SnowCollection());
        scrapeSound.PlayOn(voice, iSystem.Audio);
        flakes?.playing = true;
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is SnowFall || base.OnHover(interactor);

    /// <summary>Beside the street nothing more comes in, and it snows on.</summary>
    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (interactor is not SnowFall snow) return;
        snow.IncreasingSnow();
        cor1?.Stop();
        voice.Stop();
        flakes?.playing = false;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        bool isLetGo = pointerId == draggingPointerId;
        var keeper = base.OnPointerUp(point, pointerId);
        if (isLetGo) cor1 = Run(RemoveSnow());
        return keeper;
    }

    Steps SnowCollection()
    {
        yield return Wait.Seconds(SecondsToFill);
        foreach (var piece in slot.Children)
        {
            piece.Show(true);
            yield return Wait.Seconds(SecondsBetween);
        }
    }

    Steps RemoveSnow()
    {
        yield return Wait.Seconds(SecondsToEmpty);
        foreach (var piece in slot.Children) piece.Show(false);
    }
}
