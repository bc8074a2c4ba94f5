namespace Wuvi.Kit.Photos;

/// <summary>A rolled poster. It unrolls while it is carried over its own frame, and rolls up again anywhere else.</summary>
public class IOFramePhoto : IOSimple
{
    /// <summary>What is seen of it while it is rolled up.</summary>
    [Own] public Node rolledState = null!;

    /// <summary>The poster as it looks unrolled.</summary>
    [Own] public Node openState = null!;

    /// <summary>Where the open poster can be touched. The rolled one can be touched in its box.</summary>
    public Shape openCollider = null!;

    /// <summary>It fits into frames with this number.</summary>
    public int framenumber;

    /// <summary>Heard when it unrolls, and at each tap.</summary>
    [SoundKey] public string framesound = "paper";

    /// <summary>Plays "anim1" and "anim0" in turn, at each tap the other one.</summary>
    [Own] public Animator animator = null!;

    [Own] Shape rolledCollider = null!;
    int tap = 1;

    /// <summary>1 is open, 0 rolled up.</summary>
    public int currstate { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.POSTER;
        onReleaseFilter.AddInteractors(ID.POSTERBOARD);
        rolledCollider = TouchCollider.shape;
        ChangePosterState(open: false);
    }

    public void ChangePosterState(bool open)
    {
        currstate = open ? 1 : 0;
        rolledState.Show(!open);
        openState.Show(open);
        TouchCollider.shape = InteracteeCollider.shape = open ? openCollider : rolledCollider;
    }

    public void RollUp()
    {
        if (currstate == 0) return;
        ChangePosterState(open: false);
        animator.Restart("anim0");
        tap = 1;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOFrame frame) RollUp();
        else if (frame.Suits(this))
        {
            if (currstate == 0) iSystem.Audio.PlayOneShot(framesound);
            ChangePosterState(open: true);
            return true;
        }
        return false;
    }

    public override bool OnHover(IEntity interactor) => interactor is IOFrame;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(framesound);
        animator.Restart($"anim{tap}");
        tap = 1 - tap;
        return true;
    }

    /// <summary>One that hangs is opened by its frame.</summary>
    [Saved("state", AsText = true)]
    int SavedState
    {
        get => currstate;
        set => ChangePosterState(value == 1 && Parent is { id: ID.POSTERBOARD });
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator, "anim0", "anim1");
    }
}
