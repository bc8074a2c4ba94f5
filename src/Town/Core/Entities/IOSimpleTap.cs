using System.Globalization;

namespace Wuvi.Core.Entities;

/// <summary>A sound that belongs to a state.</summary>
[Settings]
public sealed class AudioObject
{
    /// <summary>The sound; none is silence.</summary>
    [SoundKey] public string? Key;

    /// <summary>Whether it goes on as long as the state does.</summary>
    public bool loop;

    /// <summary>From 0 to 1; counts only on an object that has a looping sound.</summary>
    public float volume = 1;

    /// <summary>Plays the sound from its beginning. Without one the source falls silent.</summary>
    public void PlayOn(AudioSource source, SoundManager sounds)
    {
        source.Stop();
        if (sounds.GetAudioClip(Key) is { } clip) source.Play(clip, volume, loop);
    }
}

/// <summary>A thing that steps to its next state at every tap: each state is a look, or the clip "anim" and its number.</summary>
public class IOSimpleTap : IOSimple
{
    /// <summary>Objects on top of it; a tap on one of them leaves the state alone.</summary>
    public Links<IObject> children = new();

    /// <summary>One node for each state, shown instead of playing clips.</summary>
    [Own] public List<Node> States = [];

    /// <summary>One sound for each state, heard when a tap leads into it.</summary>
    public List<AudioObject> tapSounds = [];

    /// <summary>How many states there are, unless "States" tells.</summary>
    public int totalStates;

    /// <summary>The state that it begins in.</summary>
    public int currentState;

    /// <summary>Seconds after which it goes back to its first state by itself, as an alarm should; 0 is never.</summary>
    public float stopsAfter;

    /// <summary>A source that is switched on only in state 1.</summary>
    [Own] public AudioSource? audio3D;

    /// <summary>What a clip's "AnimationEventTrigger" lets go or copies.</summary>
    public Link<IObject> go;

    /// <summary>Where in the world the copy is made.</summary>
    public Vector3 Spawnlocation;

    /// <summary>Whether the first state is shown at once.</summary>
    public bool simulateTapOnStart = true;

    /// <summary>Plays its clips; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>One trigger for each state, in place of "anim" and its number.</summary>
    public List<string> tapTriggers = [];

    /// <summary>Whether it may be put into a basket.</summary>
    public bool IsAlsoHandleBasket = true;

    [Own] protected AudioSource? audioS;

    readonly Dictionary<string, SoundClip> tapClips = [];
    float secondsRunning;

    /// <summary>Its taps speak for it: it is heard being carried only where its template asks for that.</summary>
    public IOSimpleTap() => (pickSound, dropSound) = (null, null);

    public event Action? OnTapped;

    public event Action<IObject>? OnObjectInstantiated;

    /// <summary>Writing it shows nothing until <see cref="UpdateState"/>.</summary>
    public int CurrentState
    {
        get => currentState;
        set => currentState = value;
    }

    public override void Init()
    {
        base.Init();
        InitStates();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        secondsRunning = stopsAfter > 0 && currentState != 0 ? secondsRunning + Stage.TickSeconds : 0;
        if (secondsRunning > stopsAfter) SwitchTo(0);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (children.Any(child => child.IsOverlapPoint(point))) return false;
        StepOn();
        return true;
    }

    public override bool GoesTo(IEntity holder) => (IsAlsoHandleBasket || holder.id != ID.BASKET) && base.GoesTo(holder);

    /// <summary>Shows the current state, without a sound. After the last state comes the first.</summary>
    public virtual void UpdateState()
    {
        if (totalStates > 0) currentState = currentState.InRound(totalStates);
        ShowState();
    }

    /// <summary>Goes to a state without a tap, unless it is there already.</summary>
    public void ChangeTo(int state)
    {
        if (currentState == state) return;
        currentState = state;
        UpdateState();
    }

    /// <summary>Goes to the next state, and is heard as at a tap.</summary>
    public void StepOn()
    {
        currentState++;
        UpdateState();
        TapSound();
    }

    /// <summary>Goes to that state, and is heard as at a tap.</summary>
    public void SwitchTo(int state)
    {
        ChangeTo(state);
        TapSound();
    }

    public void TapSound()
    {
        audioS?.Stop();
        if (tapSounds.ElementAtOrDefault(currentState) is not { } sound)
        {
            if (tapSounds.Count > 0) Log.Info($"No tap sound for this state: {currentState}");
        }
        else if (tapClips.GetValueOrDefault(sound.Key ?? "") is { } clip)
        {
            if (audioS != null) audioS.Play(clip, sound.volume, sound.loop);
            else iSystem.Audio.PlayOneShot(clip);
        }
    }

    public void AddClips()
    {
        foreach (var sound in tapSounds)
            if (iSystem.Audio.GetAudioClip(sound.Key) is { } clip) tapClips[sound.Key!] = clip;
    }

    /// <summary>For clips' events: 1 makes a copy of <see cref="go"/>, anything else lets <see cref="go"/> itself loose.</summary>
    public void AnimationEventTrigger(int instantiate)
    {
        if (go.Value is not { } thing) return;
        if (instantiate == 1)
        {
            var copy = iSystem.Make(thing, Spawnlocation);
            OnObjectInstantiated?.Invoke(copy);
            copy.OnReleased();
            Log.Info($"Object instantiated{copy.Name}");
            return;
        }
        go = null;
        thing.isStatic = false;
        thing.SetParent(null);
        thing.OnReleased();
    }

    /// <summary>For clips' events, in kinds that have a use for it.</summary>
    public virtual void PlayAnimationSound(string sound) { }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["state"] = currentState.ToString(CultureInfo.InvariantCulture);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Number("state") is not { } state) return;
        currentState = (int)state;
        UpdateState();
        ArriveInState();
    }

    protected override void Check(SettingsCheck check)
    {
        int count = States.Count > 0 ? States.Count : totalStates;
        if (totalStates > 0 && totalStates != count)
            check.Mistake(nameof(totalStates), $"\"States\" names {count} looks, not {totalStates}: leave \"totalStates\" out");
        if (count > 0 && Math.Max(tapSounds.Count, Math.Max(tapTriggers.Count, currentState + 1)) > count)
            check.Mistake(nameof(totalStates), $"its sounds, triggers or first state need more than its {count} states: add states");
        if (States.Count > 0) return;
        if ((animator ?? Get<Animator>()) is not { } player)
        {
            if (count > 1 && GetType() == typeof(IOSimpleTap) && tapSounds.Count == 0)
                check.Mistake(nameof(totalStates), "nothing shows its states: give it \"clips\", an \"animator\" or \"States\"");
            return;
        }
        if (count == 0) check.Mistake(nameof(totalStates), "\"totalStates\" is missing: say how many states its clips show");
        for (int state = 0; state < count; state++)
            if (tapTriggers.ElementAtOrDefault(state) is { Length: > 0 } trigger) check.NeedsClip(nameof(tapTriggers), player, trigger);
            else check.NeedsClip(nameof(totalStates), player, $"anim{state}");
    }

    protected void InitStates()
    {
        animator ??= Get<Animator>();
        if (States.Count > 0) totalStates = States.Count;
        if (simulateTapOnStart) UpdateState();
        AddClips();
        if (tapSounds.Exists(sound => sound.loop)) audioS = Node.Add<AudioSource>();
        ArriveInState();
    }

    /// <summary>What follows from the current state: its look, and whatever a kind does in it.</summary>
    protected virtual void ShowState()
    {
        if (States.Count > 0) States.ShowOnly(currentState);
        else if (tapTriggers.ElementAtOrDefault(currentState) is { Length: > 0 } trigger) animator?.SetTrigger(trigger);
        else PlayState($"anim{currentState}");
        audio3D?.Enabled = currentState == 1;
        AnnounceState();
    }

    protected virtual void PlayState(string clip) => animator?.Play(clip);

    protected virtual void AnnounceState() => OnTapped?.Invoke();

    /// <summary>A state that no tap has led into is simply there: the door stands open, the radio is playing.</summary>
    void ArriveInState()
    {
        animator?.SkipToEnd();
        if (tapSounds.ElementAtOrDefault(currentState) is { loop: true }) TapSound();
        else audioS?.Stop();
    }
}
