using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Magic;

namespace Wuvi.Worlds.Haunted;

/// <summary>
/// A magic trunk. An egg, or anything whose states are gone through only once, vanishes in it with a poof, and something else comes out.
/// </summary>
public sealed class IOObjectSwitcher : IOTapTarget
{
    const float PoofSeconds = 0.5f, WaitingSeconds = 2;
    const string Surprise = "surprise";

    /// <summary>What may come out.</summary>
    public List<Template> spawnObjectList = [];

    /// <summary>Set off when something vanishes, and when the other thing leaves the trunk.</summary>
    [Own] public Particles? poofEffect, otherEffect;

    /// <summary>Where things rest in it; a third number is their depth.</summary>
    [Place] public Vector3 restPos;

    /// <summary>Heard when something vanishes.</summary>
    [SoundKey] public string? sound;

    /// <summary>Plays "anim1" when it has been given something and "anim0" afterwards; left out, its own.</summary>
    [Own] public Animator? animator;

    Link<IObject> child, made;

    /// <summary>Something is being changed.</summary>
    public bool isSpawning { get; private set; }

    public override Aim Aim => Aim.Into;

    public override bool IsAtRest => !isSpawning && base.IsAtRest;

    public override void Init()
    {
        base.Init();
        id = ID.OBJECTSWICHER;
        animator ??= Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing is Eggs or IOSimpleTapLimited;

    public override bool Accepts(IObject thing) => child.Value == null && !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        Hold(thing);
        thing.MoveTo(restPos, isLocal: true);
        animator?.Play("anim1");
        if (!isSpawning) Run(Switch());
    }

    public override void PutBack(IObject thing)
    {
        Hold(thing);
        thing.LocalPosition = restPos;
        animator?.PlayToEnd("anim1");
    }

    /// <summary>What came while it was busy is still in it. Empty, it shows with the clip "hungry" what it would like.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isSpawning) return false;
        if (child.Value == null) animator?.RestartIfItHas("hungry");
        else Run(Switch());
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver == child.Value)
        {
            child = null;
            if (!isSpawning) animator?.Play("anim0");
        }
        if (leaver == made.Value) made = null;
        base.OnChildRemoved(leaver);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(child);
        if (made.Value is { } surprise) (node ??= new JsonObject())[Surprise] = surprise.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
        if (node.Entry(Surprise) is { } other) iSystem.RestoreHeld(other, thing => this.LetFallBefore(thing));
    }

    void Hold(IObject thing)
    {
        thing.SetParent(this);
        child = thing;
    }

    Steps Switch()
    {
        isSpawning = true;
        try
        {
            Burst(poofEffect);
            iSystem.Audio.PlayOneShot(sound);
            yield return Wait.Seconds(PoofSeconds);
            var surprise = this.Produce(spawnObjectList.GetRandomElement(), Node.ToWorld(restPos));
            surprise.SetParent(this);
            surprise.TouchCollider.Enabled = false;
            made = surprise;
            surprise.Squash(-3);
            if (child.Value is { } gone)
            {
                child = null;
                if (!gone.OnDump()) gone.DestroySceneObject();
            }
            animator?.Play("anim0");
            yield return Wait.Seconds(WaitingSeconds);
        }
        finally
        {
            isSpawning = false;
            // Something else may have been put in and taken out again meanwhile.
            if (child.Value == null) animator?.Play("anim0");
            made.Value?.TouchCollider.Enabled = true;
        }
        if (made.Value is not { } given) yield break;
        this.LetFallBefore(given);
        given.CountAsFresh();
        Burst(otherEffect);
    }

    static void Burst(Particles? effect) => effect?.Burst(12);
}
