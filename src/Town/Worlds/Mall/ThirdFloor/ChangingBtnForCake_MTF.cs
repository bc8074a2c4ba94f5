namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>An arrow of a <see cref="CakeMachiene_MTF"/>: to the cake before, to the next, or there and back.</summary>
public sealed class ChangingBtnForCake_MTF : IOTapTarget
{
    const float SecondsLit = 0.5f;

    /// <summary>To which cake it leads: the one before, or the next. With both set it goes there and back.</summary>
    public bool left, right;

    /// <summary>Lit for a moment after a tap.</summary>
    [Own] public Node? highlighter;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? leftTapSound, rightTapSound;

    [Own] CakeMachiene_MTF? machiene;
    TimedTask? lighting;

    public override void Init()
    {
        base.Init();
        machiene = Node.GetAbove<CakeMachiene_MTF>();
        highlighter?.Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        if (left)
        {
            iSystem.Audio.PlayOneShot(leftTapSound);
            machiene?.Decrease();
        }
        if (right)
        {
            iSystem.Audio.PlayOneShot(rightTapSound);
            machiene?.Increase();
        }
        RunAnew(ref lighting, Highlight());
        return base.OnTap(point, pointerId);
    }

    Steps Highlight()
    {
        highlighter?.Show(true);
        try
        {
            yield return Wait.Seconds(SecondsLit);
        }
        finally
        {
            highlighter?.Show(false);
        }
    }
}
