using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Princess;

/// <summary>A broom that sweeps for as long as it is carried.</summary>
public sealed class IOBroom_Princess : IOSObject_Princess
{
    /// <summary>Plays "anim1" while it sweeps and "anim0" when it rests.</summary>
    [Own] public Animator? animator;

    /// <summary>Without an animator: how it rests, and how it sweeps.</summary>
    [Own] public List<Node> States = [];

    /// <summary>The dust.</summary>
    [Own] public Particles? vfx_clean;

    /// <summary>Heard while it sweeps.</summary>
    public AudioObject broomSound = new();

    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        base.Init();
        audioS = Node.Add<AudioSource>();
        animator ??= Get<Animator>();
    }

    public override void OnSelected()
    {
        base.OnSelected();
        Sweep(true);
        PlayBroomSound();
    }

    public override void OnReleased()
    {
        base.OnReleased();
        audioS.Stop();
        Sweep(false);
        // Whatever else is heard makes room for the silence after the work.
        if (HeldAt != null) iSystem.Audio.Stop();
    }

    public void PlayBroomSound() => broomSound.PlayOn(audioS, iSystem.Audio);

    void Sweep(bool sweeps)
    {
        if (animator != null) animator.Play(sweeps ? "anim1" : "anim0");
        else States.ShowOnly(sweeps ? 1 : 0);
        vfx_clean?.playing = sweeps;
    }
}

/// <summary>A cupboard whose shelves, its node "Shelves", are there only while it is open.</summary>
public sealed class IOCupboard_Princess : IOCupboardDoor
{
    const float ShelvesGoAfter = 0.3f;

    [Own] Node? shelvesGO;
    TimedTask? following;

    public override void Init()
    {
        shelvesGO = Node.Find("Shelves");
        if (shelvesGO != null) ShutIn(shelvesGO);
        base.Init();
        simulateTapOnStart = false;
    }

    /// <summary>What stands in it has the tap first.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (children.Any(child => child.IsOverlapPoint(point)) || (isDoorOpen && shelvesGO?.HasThingAt(point) == true)) return false;
        currentState++;
        UpdateState();
        ShowDoor();
        return true;
    }

    public override void UpdateState()
    {
        base.UpdateState();
        RunAnew(ref following, SetActiveShelves(isDoorOpen ? ShelvesGoAfter : delay));
    }

    public Steps SetActiveShelves(float seconds)
    {
        yield return Wait.Seconds(seconds);
        ShowShelves();
    }

    /// <summary>As it was left, at once.</summary>
    protected override void ArriveAsLeft()
    {
        base.ArriveAsLeft();
        following?.Stop();
        ShowShelves();
    }

    void ShowShelves()
    {
        if (shelvesGO == null) return;
        shelvesGO.SetActive(isDoorOpen);
        SetCompartment(shelvesGO, isDoorOpen);
    }
}

/// <summary>A curtain that a tap draws before what stands there, and behind it again.</summary>
public sealed class IOCurtainTap_Princess : IOSimpleTap
{
    const string Rustle = "curtain";

    /// <summary>Its place in state 0, and in state 1. The third number is its depth.</summary>
    [Place] public Vector3 pos1 = new(0, 0, -1), pos2 = new(0, 0, 2);

    [Own] AudioSource? audioSource;

    public override void Init()
    {
        audioSource = Get<AudioSource>();
        base.Init();
    }

    public override void UpdateState()
    {
        if (totalStates > 0) currentState = (currentState % totalStates + totalStates) % totalStates;
        Node.LocalPosition = currentState == 1 ? pos2 : pos1;
        if (States.Count > 0) States.ShowOnly(currentState);
        else if (animator != null && tapTriggers.ElementAtOrDefault(currentState) is { } trigger)
        {
            if (trigger == "") animator.Play($"anim{currentState}");
            else animator.SetTrigger(trigger);
            return;
        }
        if (iSystem.IsReady && iSystem.Audio.GetAudioClip(OwnSound(Rustle)) is { } clip)
            audioSource?.Play(clip, audioSource.volume, endlessly: false);
    }
}

/// <summary>A picture frame that answers taps and also stands on the castle's tables.</summary>
public sealed class IOFrameTap_Princess : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF);
    }
}

/// <summary>Whatever else answers taps there. It is picked up without a sound.</summary>
public sealed class IOTap_Princess : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF);
    }

    public override void PlayPickSound() { }
}

/// <summary>A cutting board to carry about. Boards do not lie on boards.</summary>
public sealed class IOCuttingBoard_Princess : IOSObject_Princess
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CHOPPING_PAD);
    }
}
