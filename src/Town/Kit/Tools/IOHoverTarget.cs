namespace Wuvi.Kit.Tools;

/// <summary>
/// Is done when a tool has been held over it for long enough in all, and is found again so. Its clips, if it has any: "progress" is held at
/// the part that is done, "anim1" plays when all is, and "anim0" when it is undone.
/// </summary>
public class IOHoverTarget : IOHoverModify
{
    /// <summary>For how many seconds a tool must be held over it in all.</summary>
    public float seconds = 2;

    /// <summary>It is undone when the tool has left, and so is done once for each hover.</summary>
    public bool repeats;

    /// <summary>What is set off when it is done.</summary>
    public Call? calls;

    /// <summary>A place on the floor where its tool comes down when it is let go over it; without one, the tool just falls.</summary>
    [Own] public Node? toolRest;

    int workedTicks;

    public event Action? OnDone;

    /// <summary>From 0 to 1.</summary>
    public float Progress => (float)workedTicks / NeededTicks;

    public bool IsDone => workedTicks >= NeededTicks;

    public override bool WantsWork => !IsDone;

    int NeededTicks => Math.Max(1, Stage.TicksIn(seconds));

    public override void Init()
    {
        base.Init();
        ShowProgress();
    }

    public override bool Obstructs(IObject thing) =>
        toolRest != null && thing is IOHoverDrag tool && tool.job == job && !tool.ReachesBelow(OwnFloor.Top);

    protected override void SendAway(IObject thing) => OwnFloor.LetFall(thing, toolRest!.Position.Y, toolRest.Position.X);

    /// <summary>All the work is to be done again.</summary>
    public void Undo()
    {
        if (workedTicks == 0) return;
        workedTicks = 0;
        Play("anim0");
    }

    [Saved("worked")]
    float Worked
    {
        get => IsDone && repeats ? 0 : Progress;
        set
        {
            workedTicks = (int)MathF.Round(Math.Clamp(value, 0, 1) * NeededTicks);
            ShowProgress();
            if (IsDone) Get<Animator>()?.SkipToEnd();
        }
    }

    protected override Steps Change()
    {
        while (!IsDone)
        {
            yield return Wait.Frame;
            workedTicks++;
            ShowProgress();
        }
        calls?.Invoke();
        OnDone?.Invoke();
    }

    protected override void OnLeftAlone()
    {
        if (IsDone && repeats) Undo();
    }

    void ShowProgress()
    {
        if (IsDone) Play("anim1");
        else if (Get<Animator>() is { } animator && animator.Has("progress"))
        {
            animator.speed = 0;
            animator.PlayFrom("progress", Progress);
        }
    }

    void Play(string clip)
    {
        if (Get<Animator>() is not { } animator || !animator.Has(clip)) return;
        animator.speed = 1;
        animator.Restart(clip);
    }
}
