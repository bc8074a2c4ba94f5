using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Magic;

/// <summary>
/// A thing whose states are gone through only once: a chest that opens on a key, a bud that blossoms. One that makes its reward, as an egg
/// does, is whole again after a moment.
/// </summary>
public class IOSimpleTapLimited : IOSimpleTap
{
    const float SecondsUntilWhole = 2.5f, TurnOfKey = -116;

    /// <summary>The reward: a part of it that is hidden until the last state.</summary>
    [Own] public Node? enableObj;

    /// <summary>A reward that is made anew each time, in place of the one that is part of it.</summary>
    public Template? spawnObj;

    /// <summary>Where what it makes comes out; left out, at its foot.</summary>
    [Own] public Node? spawnPosition;

    /// <summary>The last state's clip brings the reward: by its event "EnableObj", or by "EnableKey" one that is made anew.</summary>
    public bool enableAfterAnim;

    /// <summary>What its clips play by the event "PlayAudio".</summary>
    [SoundKey] public string? sound;

    Template? glow;

    /// <summary>It has reached its last state, and no tap leads further.</summary>
    public bool IsFinished { get; private set; }

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.OBJECTSWICHER, ID.MAGICAL_PLANT);
        enableObj?.Show(false);
    }

    /// <summary>A finished one can still be carried.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => !IsFinished && base.OnTap(point, pointerId);

    protected override void ShowState()
    {
        base.ShowState();
        if (!IsFinished && currentState >= totalStates - 1) Finish();
    }

    public void EnableObj() => enableObj?.Show(true);

    public void PlayAudio() => iSystem.Audio.PlayOneShot(sound);

    /// <summary>For clips' events: the reward falls out and lies askew.</summary>
    public void EnableKey() => Give(TurnOfKey);

    /// <summary>From now on that light is about it. It is saved.</summary>
    public void ShineWith(Template light)
    {
        glow = light;
        if (Node.GetBelow<Particles>() is { } own) own.playing = true;
        else light.Instantiate(Node, new(MainCollider.Bounds.Centre.X, Top - Math.Min(Width, Height) / 2, Position.Z - 0.3f));
    }

    [Saved("glow", OnlyIfSet = true)]
    Template? Glow
    {
        get => glow;
        set => ShineWith(value!);
    }

    /// <summary>Nobody else is told of its taps.</summary>
    protected override void AnnounceState() { }

    /// <summary>One that comes back finished makes nothing: what it made is in the room already.</summary>
    void Finish()
    {
        IsFinished = true;
        if (spawnObj == null)
        {
            if (!enableAfterAnim || iSystem.IsRestoring) EnableObj();
            return;
        }
        if (!enableAfterAnim && !iSystem.IsRestoring) Give(0);
        if (respawnable) Run(EnableAgain());
    }

    void Give(float turn)
    {
        if (spawnObj == null) return;
        var thing = this.ProduceFresh(spawnObj, (spawnPosition ?? Node).Position);
        thing.LocalRotation = turn;
        this.LetFallBeside(thing);
    }

    Steps EnableAgain()
    {
        yield return Wait.Seconds(SecondsUntilWhole);
        Log.Info("Reset egg");
        IsFinished = false;
        currentState = 0;
        // Only drawn: one with a single state would finish again at once.
        base.ShowState();
    }
}
