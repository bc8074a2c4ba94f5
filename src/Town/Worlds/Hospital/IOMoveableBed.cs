namespace Wuvi.Worlds.Hospital;

/// <summary>
/// A bed that stands still (the one on wheels is <see cref="Kit.Ways.IOHospitalBed"/>). Each tap raises its mattress by a step, with
/// whoever lies on it; from the top it goes down again, step by step.
/// </summary>
public sealed class IOMoveableBed : IOTapTarget
{
    const float Step = 0.2f, PartPerTick = 0.1f;

    /// <summary>What goes up and down.</summary>
    [Own] public IEBed parentBedObj = null!;

    /// <summary>Between its upper and its lower edge the mattress travels.</summary>
    public Shape area = null!;

    /// <summary>Heard at each step.</summary>
    [SoundKey] public string? sound;

    /// <summary>0 while it goes up; else how many steps it has come down.</summary>
    int i;

    float height;
    TimedTask? gliding;

    public override void Init()
    {
        base.Init();
        height = parentBedObj.Node.LocalPosition.Y;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isBelowTop = height < area.Bounds.Top - Collider.Slack;
        i = i == 0 && isBelowTop ? 0 : i + 1;
        height = Math.Clamp(height + (i == 0 ? Step : -Step), area.Bounds.Bottom, area.Bounds.Top);
        if (height <= area.Bounds.Bottom + Collider.Slack) i = 0;
        RunAnew(ref gliding, Glide());
        iSystem.Audio.PlayOneShot(sound);
        return true;
    }

    [Saved("height")]
    float BedHeight
    {
        get => height;
        set
        {
            height = Math.Clamp(value, area.Bounds.Bottom, area.Bounds.Top);
            parentBedObj.Node.LocalPosition = parentBedObj.Node.LocalPosition.SetY(height);
        }
    }

    Steps Glide()
    {
        float from = parentBedObj.Node.LocalPosition.Y;
        return Tween(PartPerTick, progress => parentBedObj.Node.LocalPosition =
            parentBedObj.Node.LocalPosition.SetY(float.Lerp(from, height, Easing.EaseInOutQuad(0, 1, progress))));
    }
}
