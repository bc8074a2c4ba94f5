using Wuvi.Characters;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Supermarket;

/// <summary>Whenever everything has been unloaded it drives off and comes back with new boxes, three times a visit.</summary>
public sealed class IOTruck_Loading : IOTapTarget, IShuts, IRunsUntilStopped
{
    const int MostBoxes = 9;
    const float SecondsToDriveOff = 3, SecondsAway = 7, SecondsToComeBack = 3;

    /// <summary>The load places, each with a holder.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>What it may bring: templates of an <see cref="IOFilledBox"/>.</summary>
    public List<Template> boxes = [];

    /// <summary>Heard when a clip calls "PlaySound".</summary>
    [SoundKey] public string? hornsound;

    /// <summary>Heard when it drives off, and when it comes back.</summary>
    [SoundKey] public string? drivingSound;

    /// <summary>Plays "anim1" for the whole drive, and "anim0" when it is over.</summary>
    [Own] Animator anim = null!;

    TimedTask? cor;
    bool loaded = true, isAway;
    Vector3 shadowPlace;

    /// <summary>The loads that it has brought since it was last empty.</summary>
    int i;

    /// <summary>The loads still to come after the next one; below 0 it stays.</summary>
    public int thrice { get; private set; } = 2;

    /// <summary>While it drives, nobody gets at the load.</summary>
    bool IShuts.IsShut => isAway;

    public override void Init()
    {
        (isStatic, anim) = (true, Get<Animator>()!);
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        anim.Play("anim0");
    }

    public override void IUpdate()
    {
        base.IUpdate();
        // Only its picture drives, and a shadow stays with the thing.
        if (isAway) Shadow?.LocalPosition = shadowPlace + new Vector3(Node.Pose.Move, 0);
        if (thrice < 0 || cor is { IsRunning: true }) return;
        if (slots.Exists(IsTaken)) loaded = true;
        else if (loaded)
        {
            (loaded, i) = (false, 0);
            cor = Run(ReLoadingthetruck());
        }
    }

    public Steps ReLoadingthetruck()
    {
        yield return Wait.Seconds(SecondsToDriveOff);
        shadowPlace = Shadow?.LocalPosition ?? default;
        SetAway(true);
        anim.Restart("anim1");
        iSystem.Audio.PlayOneShot(drivingSound);
        yield return Wait.Seconds(SecondsAway);
        iSystem.Audio.PlayOneShot(drivingSound);
        Loading();
        yield return Wait.Seconds(SecondsToComeBack);
        Arrive();
    }

    /// <summary>A shut box for every free place: a new one, or one from the yard when that is full of them.</summary>
    public void Loading()
    {
        if (i != 0) return;
        var free = slots.FindAll(slot => !IsTaken(slot));
        var collected = new Queue<IOFilledBox>(Collect(free.Count));
        foreach (var slot in free)
        {
            if (!collected.TryDequeue(out var box))
            {
                box = (IOFilledBox)this.Produce(boxes.GetRandomElement(), slot.Position);
                box.Fill();
            }
            else
            {
                box.SetParent(null);
                box.Position = slot.Position;
            }
            box.Shut();
            if (!slot.Get<IEntity>()!.OnHandleInteractee(box)) box.OnReleased();
        }
        i++;
        thrice--;
        if (isAway) SetAway(true);
    }

    public void PlaySound() => iSystem.Audio.PlayOneShot(hornsound);

    void IRunsUntilStopped.Stop()
    {
        if (cor is not { IsRunning: true }) return;
        cor.Stop();
        Loading();
        if (isAway) Arrive();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (boxes.Count == 0 || boxes.Exists(box => box.Get<IOFilledBox>() == null))
            check.Mistake(nameof(boxes), "name at least one IOFilledBox, and nothing else");
        if (slots.Exists(slot => slot.Get<IEntity>() == null))
            check.Mistake(nameof(slots), "each needs a holder, such as an IEGroundSurface");
        if (Get<Animator>() is not { } animator) check.Mistake(nameof(slots), "it needs the clips \"anim0\" and \"anim1\"");
        else check.NeedsClip(nameof(slots), animator, "anim0", "anim1");
    }

    Node? Shadow => Node.Parent?.Find("shadow");

    /// <summary>Asked in every tick.</summary>
    static bool IsTaken(Node slot)
    {
        for (int place = 0; place < slot.Children.Count; place++)
            if (slot.Children[place] is { ActiveSelf: true } child && child.Get<IObject>() != null) return true;
        return false;
    }

    void Arrive()
    {
        anim.Play("anim0");
        SetAway(false);
        Shadow?.LocalPosition = shadowPlace;
    }

    void SetAway(bool isAway)
    {
        this.isAway = isAway;
        foreach (var slot in slots)
        {
            slot.Get<Compartment>()!.SetOpen(!isAway);
            // The load's shadows would stay behind in the air.
            foreach (var thing in slot.HeldObjects()) thing.Node.Find("shadow")?.Visible = !isAway;
        }
    }

    /// <summary>
    /// However many loads it brings in all, the yard does not fill up with boxes. Those that have nothing in them go first, and what the
    /// child has packed comes back as it is.
    /// </summary>
    List<IOFilledBox> Collect(int places)
    {
        var all = iSystem.Things.OfType<IOFilledBox>().ToList();
        int tooMany = all.Count + places - MostBoxes;
        var inYard =
            all.FindAll(box => !box.IsSelected && !slots.Exists(box.Node.IsWithin) && box.Node.GetAbove<CharacterBehaviour>() == null);
        var empties = inYard.Where(box => box is { IsEmpty: true, respawnable: false }).Take(tooMany).ToList();
        foreach (var empty in empties)
        {
            empty.SetParent(null);
            empty.DestroySceneObject();
        }
        return [.. inYard.Except(empties).Take(Math.Min(places, tooMany - empties.Count))];
    }
}
