namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>A piece of soap. Rubbed over somebody it lathers them, exactly where it was rubbed.</summary>
public sealed class IOSoap : IOSimple
{
    const float BeforeBody = -1;

    /// <summary>The squared way from one dab of lather to the next.</summary>
    public float spawnDistance = 0.02f;

    /// <summary>What the lather of somebody is made of: a template with a <see cref="Lather"/>.</summary>
    public Template foamParticle = null!;

    Link<IObject> interactorInstance;
    Link<Lather> foamInstance;
    float distance;
    bool spawnFoam;

    public override void Init()
    {
        base.Init();
        id = ID.SOAP;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.BABY_CHARACTER, ID.PET);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IObject { IsCharacter: true } somebody) return base.OnHoverEnter(interactor);
        interactorInstance = somebody;
        // Not that of a baby in their arms.
        var lather = somebody.Node.Children.Select(node => node.Get<Lather>()).FirstOrDefault(lather => lather != null);
        foamInstance = lather ?? BeginLatherOn(somebody);
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IObject { IsCharacter: true }) return base.OnHover(interactor);
        return spawnFoam = true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        spawnFoam = false;
        base.OnHoverExit(interactor);
    }

    public override void OnMoved(Vector2 moveVector)
    {
        base.OnMoved(moveVector);
        distance += moveVector.LengthSquared();
        if (!spawnFoam || distance < spawnDistance) return;
        distance = 0;
        SpawnFoam(MainCollider.Bounds.Centre);
    }

    public void SpawnFoam(Vector2 place)
    {
        if (interactorInstance.Value is { } somebody && somebody.MainCollider.Bounds.Contains(place)) foamInstance.Value?.Dab(place);
    }

    Lather? BeginLatherOn(IObject somebody)
    {
        var lather = foamParticle.Instantiate(somebody.Node);
        lather.LocalPosition = new(0, 0, BeforeBody);
        return lather.Get<Lather>();
    }

    protected override void Check(SettingsCheck check)
    {
        if (foamParticle.Get<Lather>() == null) check.Mistake(nameof(foamParticle), "it has to have a Lather");
    }
}
