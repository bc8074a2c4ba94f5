using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Shopping;

/// <summary>A cash machine that a tap opens and shuts. While it is open, its notes and cards are there to be taken.</summary>
public sealed class IOAnimatedATM : IOTapTarget, IStartsAnew
{
    /// <summary>The notes and cards, which are there only while it is open.</summary>
    [Own] public List<Node> instantiate_objects = [];

    /// <summary>Heard when it opens.</summary>
    [SoundKey] public string? pickSound;

    /// <summary>Plays "anim1" when it opens and "anim0" when it shuts.</summary>
    [Own] Animator? anim;

    bool isOpen, hasGiven;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
        foreach (var source in instantiate_objects.Select(thing => thing.Get<IOInstantiate>()))
            source?.OnObjectInstantiated += _ => hasGiven = true;
        ShowObjects(false);
    }

    /// <summary>Only a press that no note has answered comes to the machine itself.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        hasGiven = false;
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>A tap on a note gives that, and shuts nothing.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (hasGiven) return true;
        isOpen = !isOpen;
        if (isOpen) iSystem.Audio.PlayOneShot(pickSound);
        anim?.Play(isOpen ? "anim1" : "anim0");
        ShowObjects(isOpen);
        return true;
    }

    void ShowObjects(bool shown)
    {
        foreach (var thing in instantiate_objects)
        {
            thing.SetActive(shown);
            if (shown) thing.Get<IObject>()?.SetISystem(iSystem);
        }
    }
}
