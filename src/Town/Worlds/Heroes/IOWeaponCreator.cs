namespace Wuvi.Worlds.Heroes;

/// <summary>
/// Makes the gadget that its window shows, in the colour that it shows, a few at each visit; then it rests. The clip "anim1" makes one,
/// "anim0" is rest; "anim2" slides in another gadget and ends with "ChangeCurrentWeapon", "anim3" another colour and "ChangeCurrentColor".
/// </summary>
public sealed class IOWeaponCreator : CarouselCreator
{
    const float MakingSeconds = 0.5f, OnItsSide = 90;

    /// <summary>Each gadget in its colours.</summary>
    public List<Template> weapon0 = [], weapon1 = [], weapon2 = [], weapon3 = [], weapon4 = [];

    /// <summary>The number of the last gadget and of the last colour, counted from 0.</summary>
    public int weaponCount = 4, colorCount = 2;

    /// <summary>Whether <see cref="dynamicWeaponCount"/> counts in place of <see cref="weaponCount"/>.</summary>
    public bool isDynamicWeaponCount;

    /// <summary>The number of the last gadget of a machine with fewer.</summary>
    public int dynamicWeaponCount;

    /// <summary>How many gadgets it makes at a visit.</summary>
    public int limitCount = 7;

    /// <summary>The pictures in the window: the choice, the gadget that slides in, and the colour that slides in.</summary>
    [Own] public SpriteRenderer currentWeaponDisplay = null!, nextWeaponDisplay = null!, nextColorDisplay = null!;

    /// <summary>The buttons that change the gadget and its colour.</summary>
    [Own] public Node weaponBtn = null!, colorBtn = null!;

    /// <summary>A part that plays along, and plays "resting" when the machine has made all that it makes.</summary>
    [Own] public Animator? otherAnimation;

    /// <summary>Heard when it begins, and when its gadget is taken.</summary>
    [SoundKey] public string? stoneSound;

    /// <summary>Whether a gadget takes <see cref="spawnTime"/> longer.</summary>
    public bool isSpawnDelayed;

    /// <summary>How many seconds longer a gadget takes if <see cref="isSpawnDelayed"/> is set.</summary>
    public float spawnTime;

    /// <summary>Gadgets come out lying on their side; here the second one stands.</summary>
    public bool forSuperHeroCC;

    /// <summary>The numbers of the gadget and of the colour in the window.</summary>
    public int weaponIndex { get; private set; }

    public int colorIndex { get; private set; }

    /// <summary>How many gadgets it has made at this visit.</summary>
    public int count { get; private set; }

    /// <summary>A gadget waits to be taken.</summary>
    public bool isWeaponCreated => restPoint.Thing != null;

    protected override Template Chosen => Weapons[weaponIndex][colorIndex];

    protected override Node[] Buttons => [weaponBtn, colorBtn];

    protected override string[] ClipsItNeeds => ["anim0", "anim1", "anim2", "anim3"];

    List<Template>[] Weapons => [weapon0, weapon1, weapon2, weapon3, weapon4];

    public override void Init()
    {
        if (isDynamicWeaponCount) weaponCount = dynamicWeaponCount;
        base.Init();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (count < limitCount || !restPoint.IsFree || restPoint.WasEmptiedAt(point)) return base.OnTap(point, pointerId);
        ShowRefusal();
        return true;
    }

    /// <summary>To the next gadget; after the last comes the first.</summary>
    public void UpdateWeaponIndex()
    {
        Settle();
        weaponIndex = weaponIndex < weaponCount ? weaponIndex + 1 : 0;
        Slide("anim2");
    }

    /// <summary>To the next colour.</summary>
    public void UpdateColorIndex()
    {
        Settle();
        colorIndex = colorIndex < colorCount ? colorIndex + 1 : 0;
        Slide("anim3");
    }

    public void DisplayWeapon() => nextWeaponDisplay.sprite = PictureOf(Chosen);

    public void DisplayColor() => nextColorDisplay.sprite = PictureOf(Chosen);

    /// <summary>For the end of a slide.</summary>
    public void ChangeCurrentWeapon() => currentWeaponDisplay.sprite = nextWeaponDisplay.sprite;

    public void ChangeCurrentColor() => currentWeaponDisplay.sprite = nextColorDisplay.sprite;

    public Steps InstantiateObject()
    {
        if (isSpawnDelayed) yield return Wait.Seconds(spawnTime);
        yield return Wait.Seconds(MakingSeconds);
        if (Deliver() is { } made && !(forSuperHeroCC && weaponIndex == 1)) made.LocalRotation = OnItsSide;
    }

    protected override void Settle() => currentWeaponDisplay.sprite = PictureOf(Chosen);

    protected override Steps Making()
    {
        count++;
        iSystem.Audio.PlayOneShot(stoneSound);
        otherAnimation?.Restart("anim1");
        return InstantiateObject();
    }

    protected override void Reopen()
    {
        animator.Play("anim0");
        otherAnimation?.PlayIfItHas(count < limitCount ? "anim0" : "resting");
        iSystem.Audio.PlayOneShot(stoneSound);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        int last = isDynamicWeaponCount ? dynamicWeaponCount : weaponCount;
        if (last is < 0 or > 4) check.Mistake(nameof(weaponCount), "there are five lists of gadgets, so the last number is 4 at most");
        else if (Weapons.Take(last + 1).Any(colours => colours.Count <= colorCount))
            check.Mistake(nameof(colorCount), $"each gadget needs {colorCount + 1} colours");
    }

    void Slide(string clip)
    {
        iSystem.Audio.PlayOneShot(sound);
        animator.Restart(clip);
    }
}
