using Wuvi.Kit.Liquids;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Magic;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Aliens;

/// <summary>
/// Stirs a pill out of two drinks. As soon as both of its beakers are full it calls them home and begins. It keeps them until the pill has
/// been taken; then they are empty.
/// </summary>
public sealed class IOColorPillSpawner : IOTapTarget
{
    const float MakingSeconds = 2;
    const int Drinks = 2;

    /// <summary>Each pill has one of them, by lot.</summary>
    public List<Tint> colors = [];

    /// <summary>The pills, of which it makes any.</summary>
    public List<Template> spawnObject = [];

    /// <summary>The beakers. Two are to be filled; any more are only kept, and emptied with them.</summary>
    public Links<IOGlass> beakers = new();

    /// <summary>Where the pill lies.</summary>
    [Own] public OutputSlot slot = null!;

    /// <summary>Plays "anim1" while it works, and "anim0" afterwards.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when the pill is there.</summary>
    [SoundKey] public string? dingSound;

    bool keepsBeakers;

    /// <summary>The pill that nobody has taken yet.</summary>
    public IObject? items => slot.Thing;

    public bool isInSpawning => !slot.IsFree && items == null;

    public override void Init()
    {
        base.Init();
        id = ID.FLASKSTAND;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (slot.IsFree && AreReady()) slot.TryStart(InstantiateItem());
        if (keepsBeakers == slot.IsFree) KeepBeakers(!slot.IsFree);
    }

    /// <summary>Shows what it waits for: the pill to be taken, or the beakers to be filled.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isInSpawning) return true;
        if (items is { } pill) pill.ShowRefusal();
        else
            foreach (var beaker in beakers)
                if (!beaker.isFilled) beaker.ShowRefusal();
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IOWeirdMedicine pill) return;
        foreach (var beaker in beakers) beaker.Reset();
        animator?.Play("anim0");
        this.HopOutIfOnlyTapped(pill);
    }

    public void PlayDingSound() => iSystem.Audio.PlayOneShot(dingSound);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (colors.Count == 0) check.Mistake(nameof(colors), "it needs a colour");
        if (spawnObject.Count == 0 || spawnObject.Exists(pill => pill.Get<IOWeirdMedicine>() == null))
            check.Mistake(nameof(spawnObject), "it needs a pill, and nothing but kinds of IOWeirdMedicine");
    }

    bool AreReady()
    {
        if (beakers.Count < Drinks) return false;
        for (int place = 0; place < Drinks; place++)
            if (beakers[place] is not { isFilled: true, IsSelected: false, IsAtRest: true }) return false;
        return true;
    }

    void KeepBeakers(bool status)
    {
        keepsBeakers = status;
        foreach (var beaker in beakers) beaker.ToggleAllColliders(!status);
    }

    Steps InstantiateItem()
    {
        foreach (var beaker in beakers)
            if (beaker.Parent != null) beaker.Get<LoosePart>()?.GoHome();
        animator?.Restart("anim1");
        yield return Wait.Seconds(MakingSeconds);
        animator?.Play("anim0");
        var pill = slot.Give(spawnObject.GetRandomElement());
        ((IOWeirdMedicine)pill).Colour(colors.GetRandomElement());
        pill.Squash(-3);
        PlayDingSound();
    }
}
