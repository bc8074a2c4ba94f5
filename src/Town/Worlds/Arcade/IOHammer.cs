using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Arcade;

/// <summary>
/// The strength tester. A coin makes its bar go up and down, a tap strikes and stops the bar, and the star above fills up as far as the bar
/// has got. Ten seconds later all is as before.
/// </summary>
public sealed class IOHammer : IOTapTarget, IStartsWithCoin, IStartsAnew
{
    const float SecondsToReset = 10, CountingSpeed = 0.5f, FullPower = 0.75f;

    /// <summary>The bar, and the display of the result. Both are filled from below.</summary>
    [Own] public SpriteRenderer powerbar = null!, powerDisplay = null!;

    /// <summary>What pays for a strike.</summary>
    [Own] public IOCoinSlot slot = null!;

    /// <summary>
    /// Plays "anim0" when it is ready, "anim1" for a strike, and for its result "full", when that was very good, or "good".
    /// </summary>
    [Own] public Animator animator = null!;

    /// <summary>Heard when the bar begins to move.</summary>
    [SoundKey] public string? strikingsound;

    TimedTask? reset, counting;

    /// <summary>A strike has stopped the bar.</summary>
    public bool powerFixed { get; private set; }

    /// <summary>The bar is moving.</summary>
    public bool isPowerOn { get; private set; }

    /// <summary>How far the bar is filled, 0 to 1. A strike keeps it.</summary>
    public float hammerPower { get; private set; }

    public override void Init()
    {
        base.Init();
        (powerbar.fill, powerDisplay.fill, powerbar.Node.Visible) = (0, 0, false);
    }

    /// <summary>Without a coin the slot shows what is missing, but not to whoever still looks at a result.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (powerFixed) return false;
        if (slot.coin == null)
        {
            slot.ShowRefusal();
            return false;
        }
        if (isPowerOn)
        {
            powerFixed = true;
            animator.Restart("anim1");
            slot.GameOver();
            reset = Run(GameOver());
        }
        else Run(RotatePowerBar());
        return true;
    }

    /// <summary>Full in a second and empty in the next. A new coin does not wait for the end of the last result.</summary>
    public Steps RotatePowerBar()
    {
        reset?.Stop();
        counting?.Stop();
        animator.Play("anim0");
        (isPowerOn, powerFixed, powerbar.Node.Visible) = (true, false, true);
        (powerbar.fill, powerDisplay.fill) = (0, 0);
        iSystem.Audio.PlayOneShot(strikingsound);
        for (float time = Stage.TickSeconds; !powerFixed; time += Stage.TickSeconds)
        {
            powerbar.fill = hammerPower = Level(time);
            yield return Wait.Frame;
        }
        isPowerOn = false;
    }

    public Steps GameOver()
    {
        yield return Wait.Seconds(SecondsToReset);
        (powerbar.fill, powerDisplay.fill) = (0, 0);
        powerbar.Node.Visible = false;
        powerFixed = false;
    }

    /// <summary>The hammer has come down: the clip "anim1" says when.</summary>
    public void ShowResult() => RunAnew(ref counting, SetDisplay());

    /// <summary>The display counts up to the result.</summary>
    public Steps SetDisplay()
    {
        float time = powerDisplay.fill = 0;
        while (powerDisplay.fill < hammerPower)
        {
            time += Stage.TickSeconds * CountingSpeed;
            powerDisplay.fill = Math.Min(time, hammerPower);
            Log.Info($"{powerDisplay.fill} power value");
            yield return Wait.Frame;
        }
        powerDisplay.fill = hammerPower;
        animator.Restart(hammerPower > FullPower ? "full" : "good");
    }

    /// <summary>Up from 0 to 1 in a second, and down in the next.</summary>
    static float Level(float time) => 1 - Math.Abs(time % 2 - 1);
}
