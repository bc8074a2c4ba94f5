namespace Wuvi.Worlds.Monsters.Den;

/// <summary>
/// A small washing machine with a towel of its own. Shut on the towel, it washes that and opens again. Whoever comes in finds it shut.
/// </summary>
public sealed class IOWM : IOTapTarget, IStartsAnew
{
    /// <summary>Its looks: shut, then open.</summary>
    [Own] public List<Node> states = [];

    /// <summary>Seen while it washes, in its clip "washinMachineAnim".</summary>
    [Own] public Animator animObject = null!;

    /// <summary>The machine at rest, which is seen while nothing is washed.</summary>
    [Own] public Node stillObject = null!;

    /// <summary>Where it can be touched while it is open; left out, where it can be while it is shut.</summary>
    public Shape? openCollider;

    /// <summary>Heard when it opens and when it shuts.</summary>
    [SoundKey] public string? openSound, closeSound;

    [Own] IOTowel? ownTowel;
    TimedTask? washing;

    public int currentState { get; private set; }

    /// <summary>Its towel, while that is in it.</summary>
    IOTowel? Towel => ownTowel is { IsSelected: false } && ownTowel.Node.Parent == Node ? ownTowel : null;

    public override void Init()
    {
        ownTowel = Node.Children.Select(child => child.Get<IOTowel>()).FirstOrDefault(towel => towel != null);
        (id, isStatic) = (ID.WASHING_MACHINE, true);
        ShowState();
        SetAllActive(true);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (washing is { IsRunning: true }) ShowRefusal();
        else TryPlayAnimation();
        return true;
    }

    /// <summary>It looks as if it washed anything, but washes only its own towel.</summary>
    public override bool SeemsToTake(IObject thing) => thing.AsLoosePart == null && this.IsOfferedFromAbove(thing);

    /// <summary>The towel may have come home while it was shut.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (currentState == 0 && Towel is { TouchCollider.Enabled: true } towel) towel.ToggleAllColliders(false);
    }

    public void TryPlayAnimation()
    {
        currentState = (currentState + 1) % states.Count;
        iSystem.Audio.PlayOneShot(OwnSound((currentState == 0 ? closeSound : openSound) ?? ""));
        ShowState();
        if (currentState == 0 && Towel is { } towel) washing = Run(Wash(towel));
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (states.Count < 2) check.Mistake(nameof(states), "it needs a shut look and an open one");
        check.NeedsClip(nameof(animObject), animObject, "washinMachineAnim");
    }

    Steps Wash(Link<IOTowel> towel)
    {
        try
        {
            SetAllActive(false);
            animObject.Restart("washinMachineAnim");
            yield return Wait.Seconds(animObject.Length);
            towel.Value?.GetClean();
        }
        finally
        {
            SetAllActive(true);
        }
        TryPlayAnimation();
    }

    void ShowState()
    {
        states.ShowOnly(currentState);
        MoveTouchArea(currentState == 0 ? null : openCollider);
        Towel?.ToggleAllColliders(currentState != 0);
    }

    void SetAllActive(bool still)
    {
        stillObject.Show(still);
        animObject.Node.Show(!still);
    }
}
