using Wuvi.Kit.Gadgets;

namespace Wuvi.Worlds.Monsters.Kitchen;

/// <summary>A dustbin with a mouth. A tap opens and shuts it, and shut it eats nothing.</summary>
public sealed class IODustbinMonster : IODustbin
{
    /// <summary>Its mouth is shut.</summary>
    public bool isMouthShut;

    [Own] Animator? animator;

    public override bool isClosed => isMouthShut || base.isClosed;

    public override void Init()
    {
        base.Init();
        animator = Node.GetBelow<Animator>();
        ShowMouth();
        animator?.SkipToEnd();
    }

    /// <summary>With another bin's lid on it, it can only rattle.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (base.isClosed)
        {
            ShowRefusal();
            return true;
        }
        isMouthShut = !isMouthShut;
        ShowMouth();
        return true;
    }

    [Saved("shut")]
    bool IsMouthShut
    {
        get => isMouthShut;
        set
        {
            isMouthShut = value;
            ShowMouth();
            animator?.SkipToEnd();
        }
    }

    void ShowMouth() => animator?.Play(isMouthShut ? "anim0" : "anim1");
}
