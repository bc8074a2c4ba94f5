using Wuvi.Kit.Tools;

namespace Wuvi.Kit.HidingPlaces;

/// <summary>
/// A wall that a child breaks open, tap by tap or with a hammer held over it, until the way behind it is free. It is whole again at every
/// visit.
/// </summary>
public sealed class SecretDoor : IOSimple, IGivesWay, IShuts, IPuzzleLock, IStartsAnew
{
    /// <summary>The wall's pictures: whole first, broken open last.</summary>
    public List<Sprite> sprites = [];

    /// <summary>Shows the wall's pictures.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    /// <summary>Seconds from one crack to the next while a hammer is held over it.</summary>
    public float waitForSec = 0.1f;

    /// <summary>A way into another scene, which shows only when the wall is open.</summary>
    [Own] public Node? sceneLoader;

    /// <summary>What else is behind it: shelves with their things, or whole hiding places.</summary>
    [Own] public List<Node> slot = [];

    /// <summary>
    /// Something in front, such as a picture or a curtain. While that is shut (state 0), nothing shows and no hammer works.
    /// </summary>
    public Link<IOSimpleTap> ioSimpleTap;

    /// <summary>Seconds after which the way shows again when the cover has been opened.</summary>
    public float timeToWait = 1;

    /// <summary>It is whole at first; else it has some cracks already.</summary>
    public bool startFromStart;

    /// <summary>Heard at each tap, and when it is open.</summary>
    [SoundKey] public string? hammeringSound, successSound;

    int index;
    float timer;
    bool? isShown;
    TimedTask? breaking;

    public bool isOpen { get; private set; }

    bool IGivesWay.IsOpen => isOpen;

    bool IShuts.IsShut => !isOpen;

    public override void Init()
    {
        base.Init();
        id = ID.HOVER_ANIM;
        foreach (var hidden in slot) hidden.GetOrAddComponent<Compartment>().Door = new(this);
        if (startFromStart) return;
        // Mostly there is some hammering left to do.
        index = Stage.Random.Next(Stage.Random.Next(2) == 1 ? sprites.Count : sprites.Count / 2);
        spriteRenderer.sprite = sprites[index];
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpen) return false;
        iSystem.Audio.PlayOneShot(hammeringSound);
        Squash();
        Crack();
        return true;
    }

    /// <summary>For a hammer that comes over it: a crack after the other, from where it is.</summary>
    public void playAnim()
    {
        if (breaking is not { IsRunning: true } && ioSimpleTap.Value is not { CurrentState: 0 }) breaking = Run(Breaking());
    }

    /// <summary>It keeps the cracks that it has.</summary>
    public void StopAnim() => breaking?.Stop();

    void IPuzzleLock.Solve()
    {
        while (!isOpen) Crack();
    }

    public void ToggleSlotItems(bool isVisible)
    {
        foreach (var hidden in slot)
        {
            hidden.SetActive(isVisible);
            hidden.Get<Compartment>()!.SetOpen(isVisible);
        }
    }

    /// <summary>What lies behind it must have come in before it can be hidden.</summary>
    public override void OnRoomReady()
    {
        // It does not wall in the hammer that somebody has left behind it.
        while (!isOpen && slot.Exists(hidden => hidden.GetBelow<IOHoverToAnimate>(includeInactive: true) != null)) Crack();
        ShowWay(isOpen);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        switch (ioSimpleTap.Value?.CurrentState)
        {
            case 0:
                timer = 0;
                ShowWay(false);
                break;
            case 1 when isOpen && isShown == false && (timer += Stage.TickSeconds) >= timeToWait:
                ShowWay(true);
                break;
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (sprites.Count < 2) check.Mistake(nameof(sprites), "it needs a picture of the whole wall and one of the broken wall at least");
    }

    Steps Breaking()
    {
        while (!isOpen)
        {
            Crack();
            yield return Wait.Seconds(waitForSec);
        }
    }

    void Crack()
    {
        spriteRenderer.sprite = sprites[index++];
        if (index < sprites.Count) return;
        isOpen = true;
        // Fingers reach through the hole.
        ToggleAllColliders(false);
        iSystem.Audio.PlayOneShot(successSound);
        ShowWay(true);
    }

    void ShowWay(bool isVisible)
    {
        if (isShown == isVisible) return;
        (isShown, timer) = (isVisible, 0);
        sceneLoader?.SetActive(isVisible);
        ToggleSlotItems(isVisible);
    }
}
