using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Toys;

/// <summary>
/// A machine that shows the outline of one robot at a time and builds that robot, each once per visit. The next is built when
/// the one before has been taken.
/// </summary>
public sealed class IORobotSelection : IOTapTarget
{
    const float BuildingSeconds = 2.2f, BlinkSeconds = 0.2f;
    const int Blinks = 5;

    /// <summary>The outlines, one for each robot.</summary>
    [Own] public List<Node> silvet = [];

    /// <summary>The outline that is shown, counted from 0.</summary>
    public int i;

    /// <summary>The robots, in the order of their outlines.</summary>
    public List<Template> robot = [];

    /// <summary>Where a robot is built and waits.</summary>
    [Own] public OutputSlot position = null!;

    /// <summary>Rests in the clip "anim0" and builds in "anim1"; left out, its own.</summary>
    [Own] public Animator? anim;

    /// <summary>Heard while it builds.</summary>
    [SoundKey] public string? sound;

    [Own] readonly List<bool> made = [];

    public override void Init()
    {
        base.Init();
        anim ??= Get<Animator>();
        made.AddRange(robot.Select(_ => false));
        ChangingState(i);
    }

    /// <summary>Shows this outline and no other.</summary>
    public void ChangingState(int index) => silvet.ShowOnly(index);

    public void Step(int by)
    {
        i = silvet.InRound(i + by);
        ChangingState(i);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (made[i])
        {
            ShowRefusal();
            return false;
        }
        if (!position.TryStart(Build(i))) return false;
        made[i] = true;
        iSystem.Audio.PlayOneShot(sound);
        anim?.Play("anim1");
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        anim?.Play("anim0");
        if (child is IObject built) this.HopOutIfOnlyTapped(built);
    }

    [Saved("shown")]
    int Shown
    {
        get => i;
        set
        {
            if (value >= 0 && value < silvet.Count) ChangingState(i = value);
        }
    }

    protected override void Check(SettingsCheck check)
    {
        if (robot.Count == 0 || robot.Count != silvet.Count)
            check.Mistake(nameof(robot), $"there are {silvet.Count} outlines, so name as many robots");
    }

    /// <summary>The one that was shown at the tap, even if an arrow has been pressed since.</summary>
    Steps Build(int index)
    {
        yield return position.Working(BuildingSeconds);
        Link<IObject> built = position.Give(robot[index]);
        try
        {
            for (int blink = 0; blink < Blinks * 2 && built.Value?.Node.Parent == position.Node; blink++)
            {
                built.Value.Node.Visible = blink % 2 == 1;
                yield return Wait.Seconds(BlinkSeconds);
            }
        }
        finally
        {
            built.Value?.Node.Visible = true;
        }
    }
}
