namespace Wuvi.Worlds.Heroes;

/// <summary>
/// Makes the magic pill that its window shows, behind a glass door. The clip "anim1" opens the door and calls "InstantiateObject", "anim4"
/// shuts it; "anim2" and "anim3" slide the window and end with "ChangePill"; "empty" is rest.
/// </summary>
public sealed class IOMedicineCreator : CarouselCreator
{
    /// <summary>The pills that it can make.</summary>
    public List<Template> medicinePrefabs = [];

    /// <summary>The pictures in the window: the choice, the one that slides in, and the one that slides out.</summary>
    [Own] public SpriteRenderer currentMedDisplay = null!, nextMedDisplay = null!, previousMedDisplay = null!;

    /// <summary>The arrows that change the pill in the window.</summary>
    [Own] public Node leftBtn = null!, rightBtn = null!;

    /// <summary>Heard when the door opens or shuts.</summary>
    [SoundKey] public string? glassDoorSound;

    /// <summary>The number of the pill in the window.</summary>
    public int index { get; private set; }

    /// <summary>A pill waits to be taken.</summary>
    public bool isMedicineCreated => restPoint.Thing != null;

    protected override Template Chosen => medicinePrefabs[index];

    protected override Node[] Buttons => [leftBtn, rightBtn];

    protected override string[] ClipsItNeeds => ["anim1", "anim2", "anim3", "anim4", "empty"];

    /// <summary>To the next pill; after the last comes the first.</summary>
    public void LeftButtonClick() => Slide(1, "anim3");

    /// <summary>To the pill before.</summary>
    public void RightButtonClick() => Slide(-1, "anim2");

    /// <summary>The choice is what slides in.</summary>
    public void DisplayMedicine() => nextMedDisplay.sprite = PictureOf(Chosen);

    /// <summary>For the end of a slide.</summary>
    public void ChangePill()
    {
        Settle();
        animator.Play("empty");
    }

    /// <summary>For the clip, when the door is open.</summary>
    public void InstantiateObject() => Deliver();

    protected override void Settle()
    {
        DisplayMedicine();
        previousMedDisplay.sprite = currentMedDisplay.sprite = nextMedDisplay.sprite;
        ShowSliding(false);
    }

    /// <summary>A clip that has forgotten the pill still ends with one.</summary>
    protected override Steps Making()
    {
        iSystem.Audio.PlayOneShot(glassDoorSound);
        yield return Wait.Seconds(animator.Length);
        InstantiateObject();
    }

    protected override void Reopen()
    {
        animator.Play("anim4");
        iSystem.Audio.PlayOneShot(glassDoorSound);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (medicinePrefabs.Count == 0) check.Mistake(nameof(medicinePrefabs), "it needs at least one pill");
    }

    void Slide(int step, string clip)
    {
        Settle();
        index = medicinePrefabs.InRound(index + step);
        DisplayMedicine();
        ShowSliding(true);
        iSystem.Audio.PlayOneShot(sound);
        animator.Restart(clip);
    }

    void ShowSliding(bool slides)
    {
        currentMedDisplay.Node.Visible = !slides;
        previousMedDisplay.Node.Visible = nextMedDisplay.Node.Visible = slides;
    }
}
