using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Museum;

/// <summary>Takes the gem with its number, and keeps it.</summary>
public sealed class GemSlot : IObject, IStartsAnew
{
    const float StepOfTheMove = 0.1f;

    /// <summary>The number of its gem.</summary>
    public int slotId;

    /// <summary>Heard when the gem goes in.</summary>
    [SoundKey] public string? gemPlacedSound;

    Link<IOGems> gem;

    /// <summary>The gem has arrived.</summary>
    public event Action<IObject>? onSlotFilled;

    public override void Init() => (id, isStatic) = (ID.PUZZLESLOT, true);

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool Suits(IObject thing) => thing is IOGems { id: ID.GEMS } fitting && fitting.gem_Number == slotId;

    /// <summary>It says no to the gem of another slot.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOGems && gem.Value == null;

    public override bool Accepts(IObject thing) => gem.Value == null;

    protected override void Receive(IObject thing)
    {
        gem = (IOGems)thing;
        iSystem.Audio.PlayOneShot(gemPlacedSound);
        thing.SetParent(this);
        thing.MoveTo(new(0, 0, -Units.LayerDepth / 2), new LerpFunction(Easing.Linear, StepOfTheMove) { OnFinish = Settle }, isLocal: true);
    }

    /// <summary>A quick child takes it out again before it has arrived.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child == gem.Value) gem = null;
    }

    void Settle(IObject arrived)
    {
        if (arrived != gem.Value) return;
        gem.Value.SwapFittedSprite(arrived);
        onSlotFilled?.Invoke(arrived);
    }
}

/// <summary>The gem board. Each gem lights a lamp, and the last one sets off a feast of lights, for which all gems burst.</summary>
public sealed class AlienSpawner : IOTapTarget, IStartsAnew
{
    const float SecondsToBurst = 0.2f, SecondsToGlow = 0.2f, SecondsOfGlow = 10;

    /// <summary>What the gems burst into.</summary>
    [Own] public List<Particles> gemEffect = [];

    /// <summary>The lamps, for the gems in their order. The last gem has none.</summary>
    [Own] public List<Node> lights = [];

    /// <summary>The colour in which each glows at the end.</summary>
    public Tint[] lightMat = [];

    /// <summary>Heard when the last gem is in, and when a lamp goes on.</summary>
    [SoundKey] public string? SucessSound, lightOnSound;

    readonly Links<IObject> gemsList = new();
    [Own] List<SpriteRenderer> lightRenderers = [];
    [Own] List<GemSlot> slots = [];
    int slotFilledCount;

    public override void Init()
    {
        base.Init();
        slots = Node.GetAllBelow<GemSlot>(includeInactive: true);
        foreach (var slot in slots) slot.onSlotFilled += OnGemPlaced;
        foreach (var effect in gemEffect) effect.Clear();
        lightRenderers = [.. lights.Select(lamp => lamp.Get<SpriteRenderer>()!)];
        foreach (var lamp in lights) lamp.SetActive(false);
    }

    /// <summary>It shows what it wants: its empty places.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        foreach (var slot in slots)
            if (slot.Node.HeldObjects().Count == 0) slot.Squash(-1.5f);
        iSystem.Audio.PlayOneShot(lightOnSound);
        return true;
    }

    public void OnGemPlaced(IObject gem)
    {
        slotFilledCount++;
        gemsList.Add(gem);
        if (gem is IOGems { gem_Number: var number } && number > 0 && number <= lights.Count)
        {
            iSystem.Audio.PlayOneShot(lightOnSound);
            lights[number - 1].Show(true);
        }
        if (slotFilledCount < slots.Count) return;
        slotFilledCount = 0;
        iSystem.Audio.PlayOneShot(SucessSound);
        Run(Celebrate());
    }

    Steps Celebrate()
    {
        Get<Animator>()?.PlayIfItHas("anim1");
        yield return Wait.Seconds(SecondsToBurst);
        foreach (var effect in gemEffect) effect.Burst(12);
        foreach (var gem in gemsList) gem.Node.Destroy();
        gemsList.Clear();
        yield return Wait.Seconds(SecondsToGlow);
        foreach (var (lamp, colour) in lightRenderers.Zip(lightMat)) lamp.tint = colour;
        yield return Wait.Seconds(SecondsOfGlow);
        foreach (var lamp in lightRenderers)
        {
            lamp.tint = Tint.White;
            lamp.Node.SetActive(false);
        }
    }
}

/// <summary>A meteor that turns without end. Each tap cracks a gem out of it: each of its gems once in a visit.</summary>
public sealed class IOMeteor : IObject, IStartsAnew
{
    const float DegreesPerSecond = 45;
    const int Crumbs = 10;

    /// <summary>Its gems.</summary>
    public List<Template> gems = [];

    /// <summary>Where on it they can come out.</summary>
    [Own] public List<Node> gemPosition = [];

    /// <summary>Crumbs that fly.</summary>
    [Own] public Particles? blastEffect;

    /// <summary>Heard when a gem comes out.</summary>
    [SoundKey] public string? gemSpawnedSound;

    readonly Links<IObject> removedGems = new();
    List<Template> availableGems = [];

    public override void Init() => (id, isStatic, availableGems) = (ID.MYSTERY_BOX, true, [.. gems]);

    public override void IUpdate()
    {
        base.IUpdate();
        Node.LocalTurn = float.Ieee754Remainder(Node.LocalTurn - DegreesPerSecond * Stage.TickSeconds, 360);
        for (int i = 0; i < removedGems.Count; i++) removedGems[i].Node.LocalTurn = -Node.LocalTurn;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Stage.Random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(gemPosition));
        if (availableGems.Count == 0 || gemPosition.Find(place => place.HeldObjects().Count == 0) is not { } spot)
        {
            Node.SayNo();
            return true;
        }
        for (int i = 0; i < Crumbs; i++) blastEffect?.Emit(spot.Position.AsVector2());
        iSystem.Audio.PlayOneShot(gemSpawnedSound);
        var template = availableGems.GetRandomElement();
        availableGems.Remove(template);
        var gem = template.Instantiate(iSystem.Node, spot.Position).Get<IObject>()!;
        gem.SetISystem(iSystem);
        gem.SetParent(this, spot);
        gem.LocalPosition = new(0, 0, -Units.LayerDepth);
        gem.Node.LocalTurn = -Node.LocalTurn;
        gem.LocalScale = Vector2.Zero;
        gem.LocalScaleLerped = Vector2.One;
        removedGems.Add(gem);
        Squash(-1.5f);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject gem) return;
        removedGems.Remove(gem);
        (gem.LocalScale, gem.LocalRotation) = (Vector2.One, 0);
    }
}
