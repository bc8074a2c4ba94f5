using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Mall;

/// <summary>A picture that is another one for a moment after a tap.</summary>
public sealed class SpriteChange_MTF : IOTapTarget
{
    const float SecondsChanged = 0.9f;

    /// <summary>Whatever this shows at that moment.</summary>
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

/// <summary>Lights the button of the floor that the lift is on: the first node under each button is its light.</summary>
public sealed class LiftButtonHighlight_MTF : IOTapTarget
{
    /// <summary>The lift's buttons.</summary>
    public Links<Kit.Ways.IOLiftButton> liftButtons = new();

    public override void Init()
    {
        base.Init();
        foreach (var button in liftButtons)
        {
            // Only then it knows its floor.
            button.SetISystem(iSystem);
            button.Node.Children.Select(node => node.Get<SpriteRenderer>()).FirstOrDefault()?.Enabled = button.isSameFloor;
        }
    }
}

/// <summary>A microphone. Content says where it may be put, and what its singer does.</summary>
public sealed class Mike_MTF : IObject, IActsInHand
{
    /// <summary>The song of whoever takes it.</summary>
    [SoundKey] public string? songSound;

    public override void Init() { }

    void IActsInHand.OnTaken(CharacterHand hand)
    {
        if (!iSystem.IsRestoring) iSystem.Audio.PlayOneShot(songSound);
    }

    void IActsInHand.OnLeft(CharacterHand hand) { }
}
