using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Monsters;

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

/// <summary>Foam on somebody's fur. It goes along with them and melts after a while.</summary>
public sealed class Lather : Renderer, IUpdates, IStartsAnew
{
    const int MostDabs = 160;
    const float Swelling = 0.15f, Melting = 0.25f, Life = 9;

    /// <summary>One dab of it.</summary>
    public Sprite sprite = null!;

    /// <summary>The smallest and the largest dab.</summary>
    public Vector2 size = new(0.6f, 1.2f);

    readonly List<(Vector2 Place, float Size, int BornAt)> dabs = new(MostDabs);

    public int Count => dabs.Count;

    public override IEnumerable<Sprite> Sprites => [sprite];

    /// <summary>Where there is some, in the world.</summary>
    public IEnumerable<Vector2> Places => dabs.Select(dab => Node.ToWorld(new(dab.Place, 0)).AsVector2());

    public void Dab(Vector2 place)
    {
        if (dabs.Count == MostDabs) dabs.RemoveAt(0);
        dabs.Add((Node.ToLocal(new(place, 0)).AsVector2(), float.Lerp(size.X, size.Y, Stage.Glitter.NextSingle()), Stage.Frame));
    }

    public void Update()
    {
        while (dabs.Count > 0 && AgeOf(dabs[0].BornAt) >= Life) dabs.RemoveAt(0);
    }

    protected override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        foreach (var (place, full, bornAt) in dabs)
        {
            float age = AgeOf(bornAt), grown = Math.Clamp(Math.Min(age / Swelling, (Life - age) / (Melting * Life)), 0, 1);
            picture.Stamp(sprite, Matrix3x2.CreateScale(full * grown) * Matrix3x2.CreateTranslation(place) * world, tint.Faded(alpha));
        }
    }

    float AgeOf(int bornAt) => (Stage.Frame - bornAt) * Stage.TickSeconds;
}

/// <summary>Perfume: it sprays whenever it is picked up.</summary>
public sealed class IOSpray : IOSimpleTap
{
    const int Drops = 14;

    /// <summary>Heard when it sprays.</summary>
    [SoundKey] public string? perfume;

    [Own] Particles? spray;

    public override void Init()
    {
        base.Init();
        spray = Node.GetBelow<Particles>();
    }

    public override void PlayPickSound()
    {
        if (spray == null) return;
        spray.Burst(Drops);
        iSystem.Audio.PlayOneShot(perfume);
    }
}

/// <summary>A fish, which fires and pans take.</summary>
public sealed class IOFish : IOEatableItem
{
    public IOFish() => mergerID = MergeID.FISH;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BONFIRE);
    }
}

/// <summary>A fire that a tap lights, and food that is laid over it. Left alone it burns down.</summary>
public sealed class IOFire : IOFireKnob
{
    /// <summary>The seconds that it burns with nothing over it.</summary>
    public float delay = 20;

    TimedTask? burning;

    /// <summary>Each new tap begins the time anew.</summary>
    protected override void AnnounceState()
    {
        base.AnnounceState();
        burning?.Stop();
        if (Burns) burning = Run(BurnDown());
    }

    Steps BurnDown()
    {
        do yield return Wait.Seconds(delay);
        while (IsNeeded);
        GoOutIfUnused();
    }
}

/// <summary>A tree with somebody living in it. While they are out, no tap reaches it.</summary>
public sealed class IOTreeTap : IOSimpleTap
{
    /// <summary>Seen only while the clip runs.</summary>
    [Own] public List<Node> gameObjects = [];

    public override void Init()
    {
        base.Init();
        ShowThem(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        TouchCollider.Enabled = false;
        ShowThem(true);
        return base.OnTap(point, pointerId);
    }

    /// <summary>For the end of its clip "anim1".</summary>
    public void EnableTouch()
    {
        currentState++;
        UpdateState();
        TouchCollider.Enabled = true;
        ShowThem(false);
    }

    /// <summary>A child who left in the middle finds it quiet again.</summary>
    public override void FromJSON(JsonNode? node) { }

    void ShowThem(bool seen) => gameObjects.ForEach(friend => friend.Visible = seen);
}
