namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>A picture that is another one for a moment after a tap.</summary>
public sealed class SpriteChange_MTF : IOTapTarget
{
    const float SecondsChanged = 0.9f;

    /// <summary>After a tap it shows whatever picture this has at that moment.</summary>
    [Own] public SpriteRenderer spriteToChange = null!;

    [Own] SpriteRenderer thisSprite = null!;
    TimedTask? change;

    public override void Init()
    {
        base.Init();
        thisSprite = Get<SpriteRenderer>()!;
    }

    /// <summary>A second tap shows another one anew, and its own comes back all the same.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        RunAnew(ref change, Change());
        return base.OnTap(point, pointerId);
    }

    Steps Change()
    {
        var own = thisSprite.sprite;
        thisSprite.sprite = spriteToChange.sprite;
        try
        {
            yield return Wait.Seconds(SecondsChanged);
        }
        finally
        {
            thisSprite.sprite = own;
        }
    }
}
