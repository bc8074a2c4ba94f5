using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Garden;

/// <summary>
/// A dispenser of fruit. Its arrows turn through the fruits in its window, and its third button gives the one that is shown: the little
/// door opens, and it rolls out.
/// </summary>
public sealed class TreehouseFruitDispenser : IOTapTarget
{
    const float SecondsToOpen = 1, Apart = 0.7f;
    const int MostInTray = 5;

    /// <summary>The pictures for the window.</summary>
    public List<Sprite> Fruits = [];

    /// <summary>What it gives for each picture.</summary>
    public List<Template> FruitObjects = [];

    /// <summary>The window that shows a fruit.</summary>
    [Own] public SpriteRenderer DisplayObjects = null!;

    /// <summary>The door: "anim1" opens it, "anim0" shuts it.</summary>
    [Own] public Animator DoorAnimator = null!;

    /// <summary>The tray into which the fruit rolls.</summary>
    [Own] public Node slot = null!;

    /// <summary>Heard as a fruit comes out, as the window changes, and as the door shuts.</summary>
    [SoundKey] public string? spawnSound, selectSound, doorSound;

    /// <summary>The number of the fruit in the window.</summary>
    public int Index { get; private set; }

    List<IObject> InTray => slot.HeldObjects();

    public override void Init()
    {
        base.Init();
        DisplayObjects.sprite = Fruits[0];
    }

    /// <summary>Shows the next fruit, or the one before.</summary>
    public void ChangeFruit(bool isLeft)
    {
        iSystem.Audio.PlayOneShot(selectSound);
        Log.Info("Inside Change Fruit");
        Index = (Index + (isLeft ? Fruits.Count - 1 : 1)) % Fruits.Count;
        DisplayObjects.sprite = Fruits[Index];
    }

    /// <summary>Gives the fruit that is shown when the door is open. A full tray must be emptied first.</summary>
    public void Dispense()
    {
        if (InTray.Count == 0) Run(Dispensing());
        else SayNo();
    }

    /// <summary>
    /// The next rolls into the middle, and the door stays open until the last is out, or nobody would see why there are no more.
    /// </summary>
    public override void OnChildRemoved(IEntity child)
    {
        var left = InTray.FindAll(other => other != child);
        foreach (var (place, other) in left.Index()) other.MoveTo(PlaceInTray(other, place));
        if (left.Count == 0)
        {
            DoorAnimator.Play("anim0");
            iSystem.Audio.PlayOneShot(doorSound);
        }
        base.OnChildRemoved(child);
        if (child is IObject fruit) this.HopOutIfOnlyTapped(fruit);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        (node = base.ToJSON(node) ?? new JsonObject())["children"] = InTray.ToItems();
        return node;
    }

    /// <summary>The door stands open before a fruit that nobody has taken.</summary>
    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, fruit =>
    {
        PutIntoTray(fruit);
        DoorAnimator.PlayToEnd("anim1");
    });

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(DoorAnimator), DoorAnimator, "anim0", "anim1");
        if (Fruits.Count == 0 || FruitObjects.Count != Fruits.Count)
            check.Mistake(nameof(FruitObjects), "it needs one for each picture in \"Fruits\"");
    }

    Steps Dispensing()
    {
        DoorAnimator.Restart("anim1");
        yield return Wait.Seconds(SecondsToOpen);
        // Somebody has pressed again and again while it opened.
        if (InTray.Count == MostInTray)
        {
            SayNo();
            yield break;
        }
        PutIntoTray(this.Produce(FruitObjects[Index], slot.Position));
        // An earlier one may have been taken meanwhile.
        DoorAnimator.Play("anim1");
        iSystem.Audio.PlayOneShot(spawnSound);
    }

    void SayNo()
    {
        DoorAnimator.Node.SayNo();
        foreach (var fruit in InTray) fruit.Node.SayNo("");
    }

    void PutIntoTray(IObject fruit)
    {
        int place = InTray.Count;
        fruit.SetParent(this, slot);
        fruit.Position = PlaceInTray(fruit, place);
    }

    /// <summary>The first lies in the middle, others to its left and right.</summary>
    Vector3 PlaceInTray(IObject fruit, int place)
    {
        float side = (place + 1) / 2 * (place % 2 == 0 ? 1 : -1) * Apart;
        return fruit.PositionAfterSettingBottom(slot.Position.Y).SetX(slot.Position.X + side).SetZ(slot.Position.Z - 0.01f * place);
    }
}
